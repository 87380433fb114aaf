/*
 * Reads and writes the packed keys in which boards carry several values in one text. A row's
 * getters cut out the part they need on each call, so nothing unpacked is stored. Rows of this
 * device's player are recognised by their id and take name and avatar from the local profile
 * instead. UserKey and PartOf must agree on the order of the parts.
 */
#include "online/board/LeaderboardPlayer.h"
#include "core/config/GameConfig.h"
#include "core/storage/ProfileStorage.h"
#include "engine/Log.h"
#include "engine/data/Number.h"
#include "engine/platform/Device.h"
#include <algorithm>

// The part of a packed key at this place, from 0 on. Only the last part may contain "_".
static std::string PartOf(const std::string& key, int place, bool isLast = false) {
    // Skips one "_" per place. For place 1 of "7_Ann_custom_1", start moves to 2 and the next "_"
    // is at 5, which gives "Ann".
    std::size_t start = 0;
    for (; place > 0; place--) {
        std::size_t end = key.find('_', start);
        // A key with too few parts gives an empty text, which the callers turn into their
        // defaults.
        if (end == key.npos) return {};
        start = end + 1;
    }
    // Without another "_", the length comes out larger than what is left, and substr then stops at
    // the end of the key.
    return key.substr(start, isLast ? key.npos : key.find('_', start) - start);
}

static bool IsPacked(const std::string& key) { return key.find('_') != key.npos; }

std::string LeaderboardPlayer::PlayerId() const { return PartOf(playerId, 0); }
bool LeaderboardPlayer::IsMainPlayer() const { return PlayerId() == Device::Id(); }

std::string LeaderboardPlayer::Name() const {
    if (IsMainPlayer()) return ProfileStorage::GetPlayerName();
    return IsPacked(playerId) ? PartOf(playerId, 1) : name;
}

std::string LeaderboardPlayer::AvatarId() const {
    if (IsMainPlayer()) return ProfileStorage::GetAvatarId();
    // Read as the last part, since ids of avatars may contain "_": the key above gives "custom_1",
    // not "custom".
    return IsPacked(playerId) ? PartOf(playerId, 2, true) : avatarId;
}

LeaderboardPlayer LeaderboardPlayer::Current() {
    return {ProfileStorage::GetPlayerName(), Device::Id(), GameConfig::APPLICATION_ID, ProfileStorage::GetAvatarId()};
}

std::string LeaderboardPlayer::UserKey() const { return Join(playerId, "_", name, "_", avatarId); }

std::string LeaderboardSongPP::SongId() const {
    std::string song = PartOf(playerId, 0);
    std::ranges::replace(song, '+', '_');
    return song;
}

int LeaderboardSongPP::GameDifficult() const { return ParseNumber<int>(PartOf(playerId, 1)).value_or(0); }
int LeaderboardSongPP::MaxScore() const { return ParseNumber<int>(PartOf(playerId, 2)).value_or(0); }

std::string LeaderboardSongPP::Speed() const {
    std::string speed = PartOf(playerId, 3);
    std::ranges::replace(speed, ',', '.'); // some devices write a comma
    return speed.empty() ? "1" : speed;
}
