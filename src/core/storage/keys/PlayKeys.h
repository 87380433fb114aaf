#pragma once
#include "core/storage/keys/StoredKeys.h"

// How often the game was started and songs were played, the player's country, what was shown once, and what testers have set.
class PlayKeys : public StoredKeys {
public:
    // clang-format off
    KEY_INT(GetGamePlayCount, SetGamePlayCount, "number_time_play_game", 0) // how often the game was started
    static void IncrementGamePlayCount() { SetGamePlayCount(GetGamePlayCount() + 1); }
    KEY_INT(GetSongPlayCount, SetSongPlayCount, "number_time_play_song", 0)
    static void IncrementSongPlayCount() { SetSongPlayCount(GetSongPlayCount() + 1); }
    KEY_TEXT(GetCountryCode, SetCountryCode, "country_code", "")
    KEY_FLAG(IsNameAsked, SetNameAsked, "IsNameAsked", 0) // the result screen has asked for the player's name
    KEY_INT(GetCurrentLocalAvatarId, SetCurrentLocalAvatarId, "CurrentLocalAvatarId", 0) // number of the next picture to upload
    KEY_FLAG(IsPlayRandomMusic, SetPlayRandomMusic, "IsPlayRandomMusic", 0)              // the music player shuffles songs
    KEY_INT(GetRepeatMusicType, SetRepeatMusicType, "PlayRepeatMusicType", 2)            // how the music player repeats songs
    KEY_FLAG(IsAdjustLatencyDialogShown, SetAdjustLatencyDialogShown, "is-show-dialog-adjust-latency-audio", 0)
    KEY_DATE(GetLastTimeShowRateGame, SetLastTimeShowRateGame, "last_time_show_rate_game") // when the player was asked for a review
    static bool IsAppVersionLogged(); // false at the first start of each new version

    // ---- for testers
    static std::int64_t GetDebugOffsetTime(); // ticks by which testers have moved the game's clock
    static void SetDebugOffsetTime(std::int64_t ticks);
    // clang-format on
};
