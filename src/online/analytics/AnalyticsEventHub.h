/*
 * Groups static functions by the part of the game they report on, so that callers need no object
 * and similar names, such as the two OnClick, don't collide. The functions take plain texts and
 * hold no state.
 */
#pragma once
#include <string>

// Analytics events that are reported from several places: AnalyticsEventHub::NavigationMenu::OnClick("FreePlay"). Other events go
// to Analytics directly.
struct AnalyticsEventHub {
    using Name = const std::string&;

    struct CustomGameEvents {
        static void OnCollectedAchievement(Name achievement);
        static void LogSongStart(Name name);
        static void LogSongComplete(Name name, int score);
        static void LogSongFail(Name name, int score);
        static void OnDownloadFromBackup(Name file);
    };
    struct BannerAdsEvents {
        static void OnClick(Name ad);
    };
    // Each function takes the challenge first and the achievement second. Both are texts, so the
    // compiler doesn't notice when they are swapped.
    struct ChallengeEvents {
        static void OnStartedChallenge(Name challenge, Name achievement);
        static void OnChallengeCollected(Name challenge, Name achievement);
        static void OnWatchAdsToGetOver(Name challenge, Name achievement);
        static void OnWatchAdsToPlay(Name challenge, Name achievement);
        static void OnBrokeChallengePlaying(Name challenge, Name achievement);
        static void OnBrokeChallengeEndGame(Name challenge, Name achievement);
    };
    struct NavigationMenu {
        static void OnClick(Name item);
    };
};
