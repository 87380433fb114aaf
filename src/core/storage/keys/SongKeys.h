#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/keys/StoredKeys.h"
#include "engine/Document.h"
#include "engine/TypeName.h"

// Songs and weeks that are unlocked, marked or pinned, and where the catalogue came from.
class SongKeys : public StoredKeys {
public:
    // ---- unlocked songs. Keys of older versions of the game are read, too.
    static bool IsSongUnlocked(GameMode mode, Text song, UnlockType unlockType = UnlockType::ALL);
    static void SetSongUnlocked(GameMode mode, Text song, bool isUnlocked);
    static int GetSongAdsWatched(GameMode mode, Text song); // ads watched so far to unlock this song
    static void SetSongAdsWatched(GameMode mode, Text song, int count);

    static int getTotalNumberSongUnlock();
    static void setTotalNumberSongUnlock(int count);
    static void countTotalNumberSongUnlock();                 // adds 1
    static std::vector<std::string> getListLastSongsUnlock(); // newest last
    static void setLastSongsUnlock(Text song);                // adds a song; drops the oldest if the list is full
    static void setListLastSongsUnlock(Text ids);

    // clang-format off
    KEY_FLAG(IsSongPlayedInStory, SetSongPlayedInStory, "unlock_song_by_story_" + song, 0, Text song)
    // The player may sing the opponent's notes.
    KEY_FLAG(IsSwapCharacterUnlocked, SetSwapCharacterUnlocked, "IsUnlockChar2" + song, 0, Text song)
    KEY_FLAG(IsNoteUpUnlocked, SetNoteUpUnlocked,
             Join(mode == GameMode::FreePlay ? "" : Join(NameOf(mode), "-"), "unlock-note_up-", song), 0, GameMode mode, Text song)
    KEY_FLAG(IsWeekUnlocked, SetWeekUnlocked, Join("WeekUnlock-", week, "-", NameOf(mode)), 0, GameMode mode, Text week)
    KEY_FLAG(IsWeekCompleted, SetWeekCompleted, Join("WeekComplete-", week, "-", NameOf(mode)), 0, GameMode mode, Text week)

    // ---- what the player has marked
    KEY_FLAG(IsFavoriteSong, SetFavoriteSong, Join("favorite_song_", NameOf(mode), "_", song), 0, GameMode mode, Text song)
    KEY_FLAG(IsSongOptionOn, SetSongOption, Join("SongOption-", NameOf(mode), "-", song),
             GameConfig::UNLOCK_CUSTOM_SONG_OPTION_DEFAULT, GameMode mode, Text song) // the player may change the song's options
    KEY_INT(GetModPinStatus, SetModPinStatus, Join("ModPinStatus_", NameOf(mode), "_", mod), 0, GameMode mode, Text mod)
    KEY_INT(GetModPinnedIndex, SetModPinnedIndex, Join("ModPinnedIndex_", NameOf(mode)), 0, GameMode mode)
    // Where the player has left the list of songs.
    KEY_TEXT(GetFreePlayPlace, SetFreePlayPlace, Join("FreePlayPlace_", NameOf(mode)), "", GameMode mode)

    // ---- the catalogue
    // Addresses from which the catalogue and that of promoted songs were downloaded.
    KEY_TEXT(GetSongDataUrlDownloaded, SetSongDataUrlDownloaded, "SongDataUrlDownloaded", "")
    KEY_TEXT(GetSongDataAdsUrlDownloaded, SetSongDataAdsUrlDownloaded, "SongDataAdsUrlDownloaded", "")
    // clang-format on

    // ---- how keys of older versions contain song ids
    static std::string MakeLegacySongKey(GameMode mode, Text song);
    static std::string MakeKeyForCharacterTestMode(Text song, Text character) { return "ctest-" + character + "-" + song; }
};
