#pragma once
#include <string>

// Analytics events that are reported from several places: AnalyticsEventHub::NavigationMenu::OnClick("FreePlay"). Other events go
// to Analytics directly.
struct AnalyticsEventHub {
    using Text = const std::string&;

    struct CustomGameEvents {
        static void OnCollectedAchievement(Text achievement);
        static void LogSongStart(Text name);
        static void LogSongComplete(Text name, int score);
        static void LogSongFail(Text name, int score);
        static void OnDownloadFromBackup(Text file);
    };
    struct BannerAdsEvents {
        static void OnClick(Text ad);
    };
    struct ChallengeEvents {
        static void OnStartedChallenge(Text challenge, Text achievement);
        static void OnChallengeCollected(Text challenge, Text achievement);
        static void OnWatchAdsToGetOver(Text challenge, Text achievement);
        static void OnWatchAdsToPlay(Text challenge, Text achievement);
        static void OnBrokeChallengePlaying(Text challenge, Text achievement);
        static void OnBrokeChallengeEndGame(Text challenge, Text achievement);
    };
    struct NavigationMenu {
        static void OnClick(Text item);
    };
};
