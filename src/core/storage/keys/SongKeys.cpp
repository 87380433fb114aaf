/*
 * Remembers for each mode and song whether it is unlocked and how many ads were watched for it.
 * Both are numbers whose keys come from NumberOf, which pairs the present key with the legacy one,
 * so that reading and writing agree on the two. The songs unlocked last are one stored text, which
 * is split, changed and joined again for each new song.
 */
#include "core/storage/keys/SongKeys.h"
#include "core/LevelContext.h"
#include "core/PlayMode.h"
#include "core/storage/IdList.h"
#include "core/storage/keys/RenamedNumber.h"

// ---- unlocked songs
static RenamedNumber NumberOf(const char* kind, GameMode mode, const std::string& song) {
    const std::string& singer = LevelContext::triedSinger;
    // With singer "a", song "b" and the kind "ads_song_", the legacy key is "ads_song_ctest-a-b".
    // Without a singer, the character test uses the mode's plain keys.
    if (mode == GameMode::CharacterTest && !singer.empty())
        return {{Join(kind, NameOf(mode), "_", singer, "_", song), 0},
                {kind + SongKeys::MakeKeyForCharacterTestMode(song, singer), 0}};
    return {{Join(kind, NameOf(mode), "_", song), 0}, {kind + SongKeys::MakeLegacySongKey(mode, song), 0}};
}

std::string SongKeys::MakeLegacySongKey(GameMode mode, Id song) {
    const PlayMode& keys = PlayMode::Of(mode);
    return Join(keys.legacySongPrefix, song, keys.legacySongSuffix);
}

bool SongKeys::IsSongUnlocked(GameMode mode, Id song, UnlockType unlockType) {
    bool isForAds = unlockType == UnlockType::ALL || unlockType == UnlockType::BY_ADS;
    // If no ads are needed, a song counts as unlocked with nothing stored, but not when the caller
    // asks about another way of unlocking.
    bool isFree = isForAds && GameConfig::NUMBER_ADS_TO_UNLOCK_SONG <= 0;
    return isFree || NumberOf("unlock_song_", mode, song)() > 0;
}

void SongKeys::SetSongUnlocked(GameMode mode, Id song, bool isUnlocked) { NumberOf("unlock_song_", mode, song).Set(isUnlocked); }

int SongKeys::GetSongAdsWatched(GameMode mode, Id song) { return NumberOf("ads_song_", mode, song)(); }
void SongKeys::SetSongAdsWatched(GameMode mode, Id song, int count) { NumberOf("ads_song_", mode, song).Set(count); }

static const StoredValue<std::string> LAST_UNLOCKED{"last_songs_unlock", ""};

std::vector<std::string> SongKeys::getListLastSongsUnlock() { return IdList::Split(LAST_UNLOCKED()); }
void SongKeys::setListLastSongsUnlock(const std::string& ids) { LAST_UNLOCKED.Set(ids); }

void SongKeys::setLastSongsUnlock(Id song) {
    std::vector<std::string> songs = getListLastSongsUnlock();
    // With a limit of 3, adding d to a, b, c leaves b, c, d. The check for an empty list matters
    // when the limit is 0 or less. A song that is already listed is added again.
    if (!songs.empty() && int(songs.size()) >= GameConfig::NUMBER_SONG_LAST_UNLOCK) songs.erase(songs.begin());
    songs.push_back(song);
    setListLastSongsUnlock(IdList::Join(songs));
}
