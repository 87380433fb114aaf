#pragma once
#include "core/storage/StoredValue.h"

// How often the game was started and songs were played, the player's country, what was shown once, and what testers have set.
class PlayKeys {
public:
    // clang-format off
    STORED(int, GetGamePlayCount, SetGamePlayCount, "number_time_play_game", 0) // how often the game was started
    static void IncrementGamePlayCount() { SetGamePlayCount(GetGamePlayCount() + 1); }
    STORED(int, GetSongPlayCount, SetSongPlayCount, "number_time_play_song", 0)
    static void IncrementSongPlayCount() { SetSongPlayCount(GetSongPlayCount() + 1); }
    STORED(std::string, GetCountryCode, SetCountryCode, "country_code", "")
    STORED(bool, IsNameAsked, SetNameAsked, "IsNameAsked", false) // the result screen has asked for the player's name
    // Number of the next picture to upload.
    STORED(int, GetCurrentLocalAvatarId, SetCurrentLocalAvatarId, "CurrentLocalAvatarId", 0)
    STORED(bool, IsPlayRandomMusic, SetPlayRandomMusic, "IsPlayRandomMusic", false) // the music player shuffles songs
    STORED(int, GetRepeatMusicType, SetRepeatMusicType, "PlayRepeatMusicType", 2)   // how the music player repeats songs
    STORED(bool, IsAdjustLatencyDialogShown, SetAdjustLatencyDialogShown, "is-show-dialog-adjust-latency-audio", false)
    // When the player was asked for a review.
    STORED(DateTime, GetLastTimeShowRateGame, SetLastTimeShowRateGame, "last_time_show_rate_game", DateTime())
    static bool IsAppVersionLogged(); // false at the first start of each new version

    // ---- for testers
    static std::int64_t GetDebugOffsetTime(); // ticks by which testers have moved the game's clock
    static void SetDebugOffsetTime(std::int64_t ticks);
    // clang-format on
};
