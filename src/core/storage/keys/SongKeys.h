#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/keys/StoredKeys.h"
#include "engine/Document.h"
#include "engine/TypeName.h"

// Songs and weeks: which are open, marked and pinned, and what is noted of their catalogue.
class SongKeys : public StoredKeys {
public:
    // ---- open songs, by mode and id. What older versions of the game stored under other keys counts as well.
    static bool IsSongUnlocked(GameMode mode, Text song, UnlockType unlockType = UnlockType::ALL);
    static void SetSongUnlocked(GameMode mode, Text song, bool isUnlocked);
    static int GetSongAdsWatched(GameMode mode, Text song); // towards unlocking it
    static void SetSongAdsWatched(GameMode mode, Text song, int count);

    static int getTotalNumberSongUnlock();
    static void setTotalNumberSongUnlock(int count);
    static void countTotalNumberSongUnlock();                 // one more
    static std::vector<std::string> getListLastSongsUnlock(); // the newest at the end
    static void setLastSongsUnlock(Text song);                // adds it; the oldest goes when there are enough
    static void setListLastSongsUnlock(Text ids);

    // clang-format off
    KEY_FLAG(IsSongPlayedInStory, SetSongPlayedInStory, "unlock_song_by_story_" + song, 0, Text song)
    KEY_FLAG(IsSwapCharacterUnlocked, SetSwapCharacterUnlocked, "IsUnlockChar2" + song, 0, Text song) // the opponent can be played
    KEY_FLAG(IsNoteUpUnlocked, SetNoteUpUnlocked,
             Join(mode == GameMode::FreePlay ? "" : Join(NameOf(mode), "-"), "unlock-note_up-", song), 0, GameMode mode, Text song)
    KEY_FLAG(IsWeekUnlocked, SetWeekUnlocked, Join("WeekUnlock-", week, "-", NameOf(mode)), 0, GameMode mode, Text week)
    KEY_FLAG(IsWeekCompleted, SetWeekCompleted, Join("WeekComplete-", week, "-", NameOf(mode)), 0, GameMode mode, Text week)

    // ---- what the player has marked
    KEY_FLAG(IsFavoriteSong, SetFavoriteSong, Join("favorite_song_", NameOf(mode), "_", song), 0, GameMode mode, Text song)
    KEY_FLAG(IsSongOptionOn, SetSongOption, Join("SongOption-", NameOf(mode), "-", song),
             GameConfig::UNLOCK_CUSTOM_SONG_OPTION_DEFAULT, GameMode mode, Text song) // its options can be changed
    KEY_INT(GetModPinStatus, SetModPinStatus, Join("ModPinStatus_", NameOf(mode), "_", mod), 0, GameMode mode, Text mod)
    KEY_INT(GetModPinnedIndex, SetModPinnedIndex, Join("ModPinnedIndex_", NameOf(mode)), 0, GameMode mode)
    KEY_TEXT(GetFreePlayPlace, SetFreePlayPlace, Join("FreePlayPlace_", NameOf(mode)), "", GameMode mode) // in the list of songs

    // ---- the catalogue
    KEY_TEXT(GetSongDataUrlDownloaded, SetSongDataUrlDownloaded, "SongDataUrlDownloaded", "") // where it came from
    KEY_TEXT(GetSongDataAdsUrlDownloaded, SetSongDataAdsUrlDownloaded, "SongDataAdsUrlDownloaded", "") // that of promoted songs
    // clang-format on

    // ---- the forms that song ids had in the keys of older versions
    static std::string MakeLegacySongKey(GameMode mode, Text song);
    static std::string MakeKeyForCharacterTestMode(Text song, Text character) { return "ctest-" + character + "-" + song; }
};
