#pragma once
#include "core/GameMode.h"
#include "core/config/GameConfig.h"
#include "core/storage/StoredValue.h"
#include "engine/Document.h"
#include "engine/TypeName.h"

// Songs and weeks that are unlocked, marked or pinned, and where the catalogue came from.
class SongKeys {
public:
    using Text = const std::string&;

    // ---- unlocked songs. Keys of older versions of the game are read, too.
    static bool IsSongUnlocked(GameMode mode, Text song, UnlockType unlockType = UnlockType::ALL);
    static void SetSongUnlocked(GameMode mode, Text song, bool isUnlocked);
    static int GetSongAdsWatched(GameMode mode, Text song); // ads watched so far to unlock this song
    static void SetSongAdsWatched(GameMode mode, Text song, int count);

    static std::vector<std::string> getListLastSongsUnlock(); // newest last
    static void setLastSongsUnlock(Text song);                // adds a song; drops the oldest if the list is full
    static void setListLastSongsUnlock(Text ids);

    // clang-format off
    STORED(int, getTotalNumberSongUnlock, setTotalNumberSongUnlock, "total_number_song_unlock", 0)
    static void countTotalNumberSongUnlock() { setTotalNumberSongUnlock(getTotalNumberSongUnlock() + 1); }
    STORED(bool, IsSongPlayedInStory, SetSongPlayedInStory, "unlock_song_by_story_" + song, false, Text song)
    // The player may sing the opponent's notes.
    STORED(bool, IsSwapCharacterUnlocked, SetSwapCharacterUnlocked, "IsUnlockChar2" + song, false, Text song)
    STORED(bool, IsNoteUpUnlocked, SetNoteUpUnlocked,
           Join(mode == GameMode::FreePlay ? "" : Join(NameOf(mode), "-"), "unlock-note_up-", song),
           false, GameMode mode, Text song)
    STORED(bool, IsWeekUnlocked, SetWeekUnlocked, Join("WeekUnlock-", week, "-", NameOf(mode)), false, GameMode mode, Text week)
    STORED(bool, IsWeekCompleted, SetWeekCompleted, Join("WeekComplete-", week, "-", NameOf(mode)),
           false, GameMode mode, Text week)

    // ---- what the player has marked
    STORED(bool, IsFavoriteSong, SetFavoriteSong, Join("favorite_song_", NameOf(mode), "_", song),
           false, GameMode mode, Text song)
    // The player may change the song's options.
    STORED(bool, IsSongOptionOn, SetSongOption, Join("SongOption-", NameOf(mode), "-", song),
           GameConfig::UNLOCK_CUSTOM_SONG_OPTION_DEFAULT > 0, GameMode mode, Text song)
    STORED(int, GetModPinStatus, SetModPinStatus, Join("ModPinStatus_", NameOf(mode), "_", mod), 0, GameMode mode, Text mod)
    STORED(int, GetModPinnedIndex, SetModPinnedIndex, Join("ModPinnedIndex_", NameOf(mode)), 0, GameMode mode)
    // Where the player has left the list of songs.
    STORED(std::string, GetFreePlayPlace, SetFreePlayPlace, Join("FreePlayPlace_", NameOf(mode)), "", GameMode mode)

    // ---- the catalogue
    // Addresses from which the catalogue and that of promoted songs were downloaded.
    STORED(std::string, GetSongDataUrlDownloaded, SetSongDataUrlDownloaded, "SongDataUrlDownloaded", "")
    STORED(std::string, GetSongDataAdsUrlDownloaded, SetSongDataAdsUrlDownloaded, "SongDataAdsUrlDownloaded", "")
    // clang-format on

    // ---- how keys of older versions contain song ids
    static std::string MakeLegacySongKey(GameMode mode, Text song);
    static std::string MakeKeyForCharacterTestMode(Text song, Text character) { return "ctest-" + character + "-" + song; }
};
