/*
 * Picks the stored values that belong in a backup, writes them as text, and later stores them
 * again or deletes them. TypeOf decides by the key alone which values take part and what type they
 * have, both in All and in Apply, so a new kind of key has to be added to its tables.
 */
#include "core/storage/BackupData.h"
#include "core/storage/InUseSlot.h"
#include "engine/data/Number.h"
#include "engine/platform/Device.h"
#include <algorithm>

static constexpr std::string_view ID = Device::ID_KEY; // the player's id on boards

// How the keys of a backup's values begin. This finds values of older versions, of past events and of other catalogues, too.
static constexpr std::pair<std::string_view, TypeCode> FAMILIES[] = {
    {"PlayerNameKey", TypeCode::String}, {"PlayerAvatarIdKey", TypeCode::String},
    {"PlayerCoin", TypeCode::Int32},     {"high_score_", TypeCode::Int32},
    {"unlock_song_", TypeCode::Int32},   {"WeekUnlock-", TypeCode::Int32},
    {"WeekComplete-", TypeCode::Int32},  {"NOTE-Color-", TypeCode::Single},
    {"listPlayerPP_", TypeCode::String}, {ID, TypeCode::String}};
static constexpr std::string_view WEEKS_CLEARED = "current-week-unlock"; // the key can begin with an event's id
static constexpr std::string_view SLOTS[] = {
    InUseSlot::BOYFRIEND.prefix, InUseSlot::GIRLFRIEND.prefix, InUseSlot::OPPONENT.prefix,     InUseSlot::NOTE.prefix,
    InUseSlot::MAP.prefix,       InUseSlot::HEALTH_BAR.prefix, InUseSlot::TOUCH_EFFECT.prefix, InUseSlot::COMBO_TEXT.prefix,
    InUseSlot::COUNTDOWN.prefix, InUseSlot::SONG.prefix};

std::optional<TypeCode> BackupData::TypeOf(std::string_view key) {
    for (auto& [start, type] : FAMILIES)
        if (key.starts_with(start)) return type;
    if (key.find(WEEKS_CLEARED) != key.npos) return TypeCode::Int32;
    // The prefix of BOYFRIEND is empty, so its turn tests the whole key. "OP-InUseCharacter" fails
    // there and matches at OPPONENT, where "InUseCharacter" is left.
    for (std::string_view prefix : SLOTS) {
        std::string_view item = key.starts_with(prefix) ? key.substr(prefix.size()) : "";
        if (item == "InUseCharacter") return TypeCode::String;
        if (item.starts_with("UnlockCharacter")) return TypeCode::Int32;
    }
    return std::nullopt;
}

// All and DeleteFromSettings both use this, so an unchanged value gives the same text again.
static std::string StoredText(const std::string& key, TypeCode type) {
    if (type == TypeCode::Int32) return Join(Settings::GetInt(key));
    return type == TypeCode::Single ? Join(Settings::GetFloat(key)) : Settings::GetText(key);
}

std::vector<BackupData> BackupData::All() {
    std::vector<BackupData> all;
    for (auto& key : Settings::Keys())
        if (auto type = TypeOf(key))
            all.push_back({StoredText(key, *type), key, *type, *type == TypeCode::Int32 && key != "PlayerCoin"});
    // The id and open weeks alone don't make a backup, but one other value, such as a score, is
    // enough.
    auto isOfNewPlayer = [](auto& entry) { return entry.key == ID || entry.key.starts_with("WeekUnlock-"); };
    if (std::ranges::all_of(all, isOfNewPlayer)) all.clear();
    return all;
}

void BackupData::Apply() const {
    auto type = TypeOf(key); // not typeCode, since the game reads no other type under this key
    // An empty text leaves the stored value as it is.
    if (!type || data.empty()) return;
    if (*type == TypeCode::Int32) {
        int number = ParseNumber<int>(data).value_or(0);
        // A stored 500 stays when the backup has 300. The test with Has lets a 0 in where the key
        // is missing, and text that isn't a number counts as 0.
        if (number > Settings::GetInt(key) || !Settings::Has(key)) Settings::SetInt(key, number);
    } else if (*type == TypeCode::Single) {
        std::string number = data; // older versions wrote "0,5" in some languages
        std::ranges::replace(number, ',', '.');
        Settings::SetFloat(key, ParseNumber<float>(number).value_or(0));
    } else
        Settings::SetText(key, data);
}

void BackupData::DeleteFromSettings() const {
    // A score that was backed up as 300 and is now 350 stays.
    if (StoredText(key, typeCode) == data) Settings::Delete(key);
}
