#pragma once
#include "core/GameMode.h"
#include "core/config/GameConfig.h"
#include "core/storage/StoredValue.h"
#include "engine/Document.h"
#include "engine/TypeName.h"

// Songs and weeks that are unlocked, marked or pinned, and where the catalogue came from.
class SongKeys {
public:
    using Id = const std::string&;

    // ---- unlocked songs. In the character test, each singer has songs of their own: those of LevelContext::triedSinger are
    // meant.
    static bool IsSongUnlocked(GameMode mode, Id song, UnlockType unlockType = UnlockType::ALL);
    static void SetSongUnlocked(GameMode mode, Id song, bool isUnlocked);
    static int GetSongAdsWatched(GameMode mode, Id song); // ads watched to unlock this song
    static void SetSongAdsWatched(GameMode mode, Id song, int count);

    // ---- the songs that were unlocked last
    static std::vector<std::string> getListLastSongsUnlock();   // newest last
    static void setLastSongsUnlock(Id song);                    // adds a song; drops the oldest if the list is full
    static void setListLastSongsUnlock(const std::string& ids); // separated by commas

    // clang-format off
    STORED(int, getTotalNumberSongUnlock, setTotalNumberSongUnlock, "total_number_song_unlock", 0)
    static void countTotalNumberSongUnlock() { setTotalNumberSongUnlock(getTotalNumberSongUnlock() + 1); }

    // ---- other ways to play a song, and weeks
    STORED(bool, IsSongPlayedInStory, SetSongPlayedInStory, "unlock_song_by_story_" + song, false, Id song)
    // The player may sing the opponent's notes.
    STORED(bool, IsSwapCharacterUnlocked, SetSwapCharacterUnlocked, "IsUnlockChar2" + song, false, Id song)
    // The player may play the song with rising notes.
    STORED(bool, IsNoteUpUnlocked, SetNoteUpUnlocked,
           Join(mode == GameMode::FreePlay ? "" : Join(NameOf(mode), "-"), "unlock-note_up-", song),
           false, GameMode mode, Id song)
    STORED(bool, IsWeekUnlocked, SetWeekUnlocked, Join("WeekUnlock-", week, "-", NameOf(mode)), false, GameMode mode, Id week)
    STORED(bool, IsWeekCompleted, SetWeekCompleted, Join("WeekComplete-", week, "-", NameOf(mode)),
           false, GameMode mode, Id week)

    // ---- the list of songs
    STORED(bool, IsFavoriteSong, SetFavoriteSong, Join("favorite_song_", NameOf(mode), "_", song),
           false, GameMode mode, Id song)
    // The player may change the song's options.
    STORED(bool, IsSongOptionOn, SetSongOption, Join("SongOption-", NameOf(mode), "-", song),
           GameConfig::UNLOCK_CUSTOM_SONG_OPTION_DEFAULT > 0, GameMode mode, Id song)
    // A pinned mod's place among the pinned ones: higher numbers were pinned later, 0: not pinned.
    STORED(int, GetModPinStatus, SetModPinStatus, Join("ModPinStatus_", NameOf(mode), "_", mod), 0, GameMode mode, Id mod)
    // The highest number that GetModPinStatus has given.
    STORED(int, GetModPinnedIndex, SetModPinnedIndex, Join("ModPinnedIndex_", NameOf(mode)), 0, GameMode mode)
    // The tab and the scroll position at which the player has left the list, as JSON.
    STORED(std::string, GetFreePlayPlace, SetFreePlayPlace, Join("FreePlayPlace_", NameOf(mode)), "", GameMode mode)

    // ---- web addresses from which the catalogue, and the one of promoted songs, were downloaded
    STORED(std::string, GetSongDataUrlDownloaded, SetSongDataUrlDownloaded, "SongDataUrlDownloaded", "")
    STORED(std::string, GetSongDataAdsUrlDownloaded, SetSongDataAdsUrlDownloaded, "SongDataAdsUrlDownloaded", "")
    // clang-format on

    // ---- songs as the keys of older versions of the game name them
    static std::string MakeLegacySongKey(GameMode mode, Id song);
    static std::string MakeKeyForCharacterTestMode(Id song, Id character) { return "ctest-" + character + "-" + song; }
};
