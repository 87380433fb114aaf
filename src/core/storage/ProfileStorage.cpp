/*
 * Stores who the player is, their progress in events, and the times of downloads. Times go through
 * StoredTime as text without seconds, and their age is worked out against DateTime::Now() when
 * asked. A missing, unreadable or future time makes a catalogue count as expired, but leaves a
 * song's stage as not expired.
 */
#include "core/storage/ProfileStorage.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "core/storage/StoredTime.h"
#include "engine/data/Guid.h"

// ---- the player
bool ProfileStorage::HasPlayerName() { return GetPlayerName() != ANONYMOUS; }

// Makes the id at the first call and stores it, so later calls give the same one. Changing the key
// would give players a new id that no longer leads to their earlier backup.
std::string ProfileStorage::GetBackupDataId() {
    static const StoredValue<std::string> ID{"GetBackupDataIdKey", ""};
    if (ID().empty()) ID.Set(MakeGuid());
    return ID();
}

// Built for each call, because the key begins with the event.
static StoredValue<int> WeeksCleared(const std::string& event) { return {event + "current-week-unlock", 0}; }
int ProfileStorage::GetCurrentWeekUnlock(const std::string& event) { return WeeksCleared(event)(); }
void ProfileStorage::SetCurrentWeekUnlock(int week, const std::string& event) { WeeksCleared(event).Set(week); }

// ---- catalogues
namespace {
// When a catalogue of songs was downloaded, and by which version of the game.
struct CatalogueDownload {
    StoredValue<std::string> time, version;

    bool IsExpired(double hours) const { return StoredTime::IsOlder(time(), DateTime::Now(), hours); }

    // Any difference gives false, so a catalogue stored by a newer version doesn't match either.
    bool IsOfThisVersion() const { return version() == GameConfig::GAME_VERSION_STR; }

    // Writes time and version together, so that both describe the same download. Seconds are
    // dropped: a download at 10:30:40 is stored as 10:30, so its age comes out up to a minute too
    // high.
    void Save(DateTime now) const {
        time.Set(StoredTime::Text(now));
        version.Set(GameConfig::GAME_VERSION_STR);
    }
};
} // namespace

static const CatalogueDownload SONGS{{"CachedSongDataKey", ""}, {"CachedSongDataKeyVersion", ""}},
    PROMOTED_SONGS{{"CachedSongDataAdsKey", ""}, {"CachedSongDataAdsKeyVersion", ""}};

bool ProfileStorage::IsCachedSongDataExpired() { return SONGS.IsExpired(GameConfig::NUM_HOUR_EXPIRE_SONGDATA); }
void ProfileStorage::SaveCachedSongDataTime(DateTime time) { SONGS.Save(time); }
bool ProfileStorage::IsCachedSongDataOfThisVersion() { return SONGS.IsOfThisVersion(); }
bool ProfileStorage::IsCachedSongDataAdsExpired() { return PROMOTED_SONGS.IsExpired(GameConfig::NUM_HOUR_EXPIRE_SONGDATA_ADS); }
void ProfileStorage::SaveCachedSongDataAdsTime(DateTime time) { PROMOTED_SONGS.Save(time); }
bool ProfileStorage::IsCachedSongDataAdsOfThisVersion() { return PROMOTED_SONGS.IsOfThisVersion(); }

// ---- stages
static StoredValue<std::string> TimeOf(const std::string& song) { return {"SongAssetKey_" + song, ""}; }

bool ProfileStorage::IsSongAssetExpired(const std::string& song) {
    auto hours = StoredTime::HoursSince(TimeOf(song)(), DateTime::Now());
    // No usable time means no known age, which isn't treated as expired. The same holds after
    // DeleteSongAssetTime.
    if (!hours) return false;
    GameLog::Log("IsSongAssetExpired  ", song, " : ", *hours, " - ", GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA);
    // An age of exactly the limit still counts as fresh.
    return *hours > GameConfig::NUM_HOUR_EXPIRE_DOWNLOAD_DATA;
}

void ProfileStorage::SaveSongAssetTime(const std::string& song, DateTime time) { TimeOf(song).Set(StoredTime::Text(time)); }
void ProfileStorage::DeleteSongAssetTime(const std::string& song) { TimeOf(song).Delete(); }
