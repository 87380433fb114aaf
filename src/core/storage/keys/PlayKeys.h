#pragma once
#include "core/storage/StoredValue.h"

// How often the game was started and songs were played, the player's country, hints and questions that come once, the options of
// the music player, and what testers have set.
class PlayKeys {
public:
    // clang-format off
    STORED(int, GetGamePlayCount, SetGamePlayCount, "number_time_play_game", 0) // how often the game was started
    static void IncrementGamePlayCount() { SetGamePlayCount(GetGamePlayCount() + 1); }
    STORED(int, GetSongPlayCount, SetSongPlayCount, "number_time_play_song", 0)
    static void IncrementSongPlayCount() { SetSongPlayCount(GetSongPlayCount() + 1); }
    static bool IsAppVersionLogged(); // false at the first start of each new version

    STORED(std::string, GetCountryCode, SetCountryCode, "country_code", "") // such as "DE"; empty: unknown
    // The number that is part of the file name of the next picture of the player to be uploaded.
    STORED(int, GetCurrentLocalAvatarId, SetCurrentLocalAvatarId, "CurrentLocalAvatarId", 0)

    // ---- what comes once
    STORED(bool, IsNameAsked, SetNameAsked, "IsNameAsked", false) // the result screen has asked for the player's name
    STORED(bool, IsAdjustLatencyDialogShown, SetAdjustLatencyDialogShown, "is-show-dialog-adjust-latency-audio", false)
    // When the player was last asked for a review.
    STORED(DateTime, GetLastTimeShowRateGame, SetLastTimeShowRateGame, "last_time_show_rate_game", DateTime())

    // ---- the music player
    STORED(bool, IsPlayRandomMusic, SetPlayRandomMusic, "IsPlayRandomMusic", false) // the music player shuffles songs
    // The music player repeats 0: nothing, 1: the song, 2: all songs.
    STORED(int, GetRepeatMusicType, SetRepeatMusicType, "PlayRepeatMusicType", 2)
    // clang-format on

    // ---- for testers
    static std::int64_t GetDebugOffsetTime(); // ticks (DateTime) by which testers have moved the game's clock
    static void SetDebugOffsetTime(std::int64_t ticks);
};
