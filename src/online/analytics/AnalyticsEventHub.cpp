#include "online/analytics/AnalyticsEventHub.h"
#include "engine/Log.h"
#include "engine/platform/Analytics.h"

using Hub = AnalyticsEventHub;
using Analytics::LogDesignEvent;

void Hub::CustomGameEvents::OnCollectedAchievement(Text achievement) {
    LogDesignEvent("ICustomGameEvent:OnCollectedAchievement:" + achievement);
}

void Hub::CustomGameEvents::LogSongStart(Text name) { Analytics::LogProgression(Analytics::START, name); }
void Hub::CustomGameEvents::LogSongComplete(Text name, int score) { Analytics::LogProgression(Analytics::COMPLETE, name, score); }
void Hub::CustomGameEvents::LogSongFail(Text name, int score) { Analytics::LogProgression(Analytics::FAIL, name, score); }
void Hub::CustomGameEvents::OnDownloadFromBackup(Text file) { LogDesignEvent("Download:SongData:FromBackup:" + file); }

void Hub::BannerAdsEvents::OnClick(Text ad) { LogDesignEvent("BannerAds:Click-" + ad); }

static void LogChallenge(const char* what, const std::string& challenge, const std::string& achievement, const char* when = "") {
    LogDesignEvent(Join("IChallengeEvent:", what, ":", challenge, ":", achievement, when));
}

void Hub::ChallengeEvents::OnStartedChallenge(Text challenge, Text achievement) {
    LogChallenge("OnStartedChallenge", challenge, achievement);
}

void Hub::ChallengeEvents::OnChallengeCollected(Text challenge, Text achievement) {
    LogChallenge("OnChallengeCollected", challenge, achievement);
}

void Hub::ChallengeEvents::OnWatchAdsToGetOver(Text challenge, Text achievement) {
    LogChallenge("OnWatchAdsToGetOver", challenge, achievement);
}

void Hub::ChallengeEvents::OnWatchAdsToPlay(Text challenge, Text achievement) {
    LogChallenge("OnWatchAdsToPlay", challenge, achievement);
}

void Hub::ChallengeEvents::OnBrokeChallengePlaying(Text challenge, Text achievement) {
    LogChallenge("OnBrokeChallenge", challenge, achievement, ":playing");
}

void Hub::ChallengeEvents::OnBrokeChallengeEndGame(Text challenge, Text achievement) {
    LogChallenge("OnBrokeChallenge", challenge, achievement, ":endGame");
}

void Hub::NavigationMenu::OnClick(Text item) { LogDesignEvent("INavigationMenu:click:" + item); }
