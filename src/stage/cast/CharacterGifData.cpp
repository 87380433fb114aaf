/*
 * Stores the records of GIF singers as JSON files and tells which of their pictures are already on
 * the device. Save and Load build the same path from the id and refuse ids that IsId rejects.
 * Downloads lie under a hash of their address, so that checking, loading and deleting find the
 * same file.
 */
#include "stage/cast/CharacterGifData.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "core/storage/CacheTimeStorage.h"
#include "engine/data/Files.h"
#include "engine/data/Hash.h"
#include "engine/data/Json.h"
#include <algorithm>

void GifAnimation::Describe(Fields& fields) {
    fields(FIELD(name))(FIELD(url))(FIELD(bytes))(FIELD(speed))(FIELD(scale))(FIELD(xOffset))(FIELD(yOffset))(FIELD(sprites));
}

void CharacterGifData::Describe(Fields& fields) {
    fields(FIELD(id))(FIELD(animations))(FIELD(footPosition))(FIELD(health_icon_url))(FIELD(health_icon_die_url));
    fields(FIELD(is_boyfriend))(FIELD(healthbar_colors))(FIELD(miss_colors))(FIELD(camera_position));
    fields(FIELD(sing_duration))(FIELD(scale))(FIELD(speed))(FIELD(danceEveryNumBeats));
}

// Only lane 0 counts: a singer with "Sing1" but no "Sing0" is a companion.
bool CharacterGifData::isGFOnly() const { return std::ranges::count(animations, "Sing0", &GifAnimation::name) == 0; }

// ---- its file
bool CharacterGifData::IsId(const std::string& text) {
    constexpr std::size_t LONGEST = 60;
    // The length is in bytes, not letters. With unsigned char, bytes above 127, as in UTF-8 text,
    // aren't mistaken for control characters.
    return !text.empty() && text.size() <= LONGEST && Files::IsFileName(text) &&
           std::ranges::none_of(text, [](unsigned char c) { return c < ' ' || c == ','; });
}

static std::string FileOf(const std::string& id) { return Join("characters/gif/", id, ".json"); }

std::string CharacterGifData::ToJson() const { return ToPrettyJson(*this); }

Result CharacterGifData::Save() const {
    return IsId(id) ? Files::Write(FileOf(id), ToJson()) : Result::Failed(Join("\"", id, "\" can't be the name of a singer"));
}

std::optional<CharacterGifData> CharacterGifData::Load(const std::string& id) {
    if (!IsId(id) || !Files::Exists(FileOf(id))) {
        GameLog::LogWarning("CharacterGifData not found at ", FileOf(id));
        return {};
    }
    std::string text;
    CharacterGifData data;
    Result read = Files::Read(FileOf(id), text);
    // Parsed only if reading succeeded; either error ends up in the same message.
    if (read) read = FromJson(text, data);
    if (!read) return LogError(FileOf(id), ": ", read.error), std::nullopt;
    // The file's name wins over the id in the text, so a renamed file is saved back to its own
    // place.
    data.id = id;
    return data;
}

// ---- its pictures
bool GifAddress::IsOnWeb(const std::string& address) { return address.starts_with("http://") || address.starts_with("https://"); }

// Servers may use one name for different pictures, so the whole address counts.
std::string GifAddress::FileOf(const std::string& address) { return Join("characters/pictures/", HashOf(address)); }

bool GifAddress::IsKept(const std::string& address) {
    return Files::Exists(FileOf(address)) && !CacheTimeStorage::IsExpired(address, GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA);
}

bool CharacterGifData::IsResourceAvailable() const {
    auto isMissing = [](auto& a) { return GifAddress::IsOnWeb(a.url) && !GifAddress::IsKept(a.url); };
    auto isNamed = [](auto& a) { return !a.url.empty(); };
    // One GIF is enough, since others may be gone from the web for good.
    auto isHere = [&](auto& a) { return isNamed(a) && !isMissing(a); };
    // True without any named GIF, as nothing has to be downloaded. Paths in the content don't
    // count as missing.
    return std::ranges::none_of(animations, isNamed) || std::ranges::any_of(animations, isHere);
}

void CharacterGifData::DeleteDownloadedFiles() const {
    std::vector<std::string> addresses{health_icon_url, health_icon_die_url};
    for (auto& animation : animations) addresses.push_back(animation.url);
    // A failed deletion is logged and the others still go on. Content files stay, since FileOf
    // leads to the download folder even for their paths.
    for (auto& address : addresses)
        if (Result deleted = Files::Delete(GifAddress::FileOf(address)); !deleted) LogError(deleted.error);
}
