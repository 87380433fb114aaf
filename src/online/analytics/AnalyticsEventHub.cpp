/*
 * Turns the hub's calls into analytics events. Starts and ends of songs go out as progression
 * events, and the ends carry a score. Everything else becomes a design event, whose name is put
 * together from fixed words and the caller's text. Nothing is stored here, so the calls need no
 * order. The texts are the names under which events are counted, so a changed text makes a
 * different event.
 */
#include "online/analytics/AnalyticsEventHub.h"
#include "engine/Log.h"
#include "engine/platform/Analytics.h"

using Hub = AnalyticsEventHub;
using Analytics::LogDesignEvent;

void Hub::CustomGameEvents::OnCollectedAchievement(Name achievement) {
    LogDesignEvent("ICustomGameEvent:OnCollectedAchievement:" + achievement);
}

void Hub::CustomGameEvents::LogSongStart(Name name) { Analytics::LogProgression(Analytics::START, name); }
void Hub::CustomGameEvents::LogSongComplete(Name name, int score) { Analytics::LogProgression(Analytics::COMPLETE, name, score); }
void Hub::CustomGameEvents::LogSongFail(Name name, int score) { Analytics::LogProgression(Analytics::FAIL, name, score); }
void Hub::CustomGameEvents::OnDownloadFromBackup(Name file) { LogDesignEvent("Download:SongData:FromBackup:" + file); }

void Hub::BannerAdsEvents::OnClick(Name ad) { LogDesignEvent("BannerAds:Click-" + ad); }

// Gives challenge events a common form, such as "IChallengeEvent:OnBrokeChallenge:c1:a1:playing".
// `when` brings its own colon, so that events without it don't end in one.
static void LogChallenge(const char* what, const std::string& challenge, const std::string& achievement, const char* when = "") {
    LogDesignEvent(Join("IChallengeEvent:", what, ":", challenge, ":", achievement, when));
}

void Hub::ChallengeEvents::OnStartedChallenge(Name challenge, Name achievement) {
    LogChallenge("OnStartedChallenge", challenge, achievement);
}

void Hub::ChallengeEvents::OnChallengeCollected(Name challenge, Name achievement) {
    LogChallenge("OnChallengeCollected", challenge, achievement);
}

void Hub::ChallengeEvents::OnWatchAdsToGetOver(Name challenge, Name achievement) {
    LogChallenge("OnWatchAdsToGetOver", challenge, achievement);
}

void Hub::ChallengeEvents::OnWatchAdsToPlay(Name challenge, Name achievement) {
    LogChallenge("OnWatchAdsToPlay", challenge, achievement);
}

void Hub::ChallengeEvents::OnBrokeChallengePlaying(Name challenge, Name achievement) {
    // Shares its event name with OnBrokeChallengeEndGame; the ending tells the two apart.
    LogChallenge("OnBrokeChallenge", challenge, achievement, ":playing");
}

void Hub::ChallengeEvents::OnBrokeChallengeEndGame(Name challenge, Name achievement) {
    LogChallenge("OnBrokeChallenge", challenge, achievement, ":endGame");
}

void Hub::NavigationMenu::OnClick(Name item) { LogDesignEvent("INavigationMenu:click:" + item); }
