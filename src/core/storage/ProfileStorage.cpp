#include "core/storage/ProfileStorage.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "core/storage/StoredTime.h"
#include "engine/data/Guid.h"

static const std::string NAME = "PlayerNameKey", AVATAR = "PlayerAvatarIdKey", BACKUP = "GetBackupDataIdKey",
                         SONG_DATA = "CachedSongDataKey", SONG_DATA_ADS = "CachedSongDataAdsKey", SONG_ASSET = "SongAssetKey_",
                         SONG_ASSET_ADDRESS = "SongAssetAddressKey_", VERSION = "Version";

// ---- the player
std::string ProfileStorage::GetPlayerName() { return GetValue(NAME, ANONYMOUS); }
bool ProfileStorage::HasPlayerName() { return GetPlayerName() != ANONYMOUS; }
void ProfileStorage::SetPlayerName(const std::string& name) { SetValue(NAME, name); }
std::string ProfileStorage::GetAvatarId() { return GetValue(AVATAR, ""); }
void ProfileStorage::SetAvatarId(const std::string& id) { SetValue(AVATAR, id); }

std::string ProfileStorage::GetBackupDataId() {
    if (GetValue(BACKUP, "").empty()) SetValue(BACKUP, MakeGuid());
    return GetValue(BACKUP, "");
}

static std::string WeekKey(const std::string& event) { return event + "current-week-unlock"; }
int ProfileStorage::GetCurrentWeekUnlock(const std::string& event) { return GetValue(WeekKey(event), 0); }
void ProfileStorage::SetCurrentWeekUnlock(int week, const std::string& event) { SetValue(WeekKey(event), week); }

// ---- downloads
bool ProfileStorage::IsCachedSongDataExpired() {
    return StoredTime::IsOlder(GetValue(SONG_DATA, ""), DateTime::Now(), GameConfig::NUM_HOUR_EXPIRE_SONGDATA);
}

bool ProfileStorage::IsCachedSongDataAdsExpired() {
    return StoredTime::IsOlder(GetValue(SONG_DATA_ADS, ""), DateTime::Now(), GameConfig::NUM_HOUR_EXPIRE_SONGDATA_ADS);
}

void ProfileStorage::SaveCachedSongDataTime(DateTime time) {
    SetValue(SONG_DATA, StoredTime::Text(time));
    SetValue(SONG_DATA + VERSION, GameConfig::GAME_VERSION_STR);
}

void ProfileStorage::SaveCachedSongDataAdsTime(DateTime time) {
    SetValue(SONG_DATA_ADS, StoredTime::Text(time));
    SetValue(SONG_DATA_ADS + VERSION, GameConfig::GAME_VERSION_STR);
}

bool ProfileStorage::IsCachedSongDataOfThisVersion() { return GetValue(SONG_DATA + VERSION, "") == GameConfig::GAME_VERSION_STR; }

bool ProfileStorage::IsCachedSongDataAdsOfThisVersion() {
    return GetValue(SONG_DATA_ADS + VERSION, "") == GameConfig::GAME_VERSION_STR;
}

bool ProfileStorage::IsSongAssetExpired(const std::string& song) {
    auto hours = StoredTime::HoursSince(GetValue(SONG_ASSET + song, ""), DateTime::Now());
    if (!hours) return false;
    GameLog::Log("IsSongAssetExpired  ", song, " : ", *hours, " - ", GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA);
    return *hours > GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA;
}

void ProfileStorage::SaveSongAssetTime(const std::string& song, DateTime time) {
    SetValue(SONG_ASSET + song, StoredTime::Text(time));
}

void ProfileStorage::DeleteSongAssetTime(const std::string& song) { DeleteValue(SONG_ASSET + song); }
std::string ProfileStorage::GetSongAssetAddress(const std::string& file) { return GetValue(SONG_ASSET_ADDRESS + file, ""); }

void ProfileStorage::SaveSongAssetAddress(const std::string& file, const std::string& address) {
    SetValue(SONG_ASSET_ADDRESS + file, address);
}
