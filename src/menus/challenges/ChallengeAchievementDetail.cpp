/*
 * Fills a sheet with one achievement of a challenge and starts its song. Show has to come first,
 * as it stores the challenge and the achievement on which the other methods rely, and chooses the
 * first mode. The play button starts the song directly, or after a rewarded ad if the achievement
 * was passed by an ad. Both ways lead to Play, which loads the game scene and marks the challenge
 * as being played once that scene has loaded.
 */
#include "menus/challenges/ChallengeAchievementDetail.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/Sheet.h"
#include "core/ui/TabController.h"
#include "engine/Scenes.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "flow/RewardedAd.h"
#include "flow/SceneController.h"
#include "flow/SongLaunch.h"
#include "online/analytics/AnalyticsEventHub.h"
#include <algorithm>

COMPONENT(ChallengeAchievementDetail, Component);

using Events = AnalyticsEventHub::ChallengeEvents;

void ChallengeAchievementDetail::Describe(Fields& fields) {
    fields(FIELD(txtTitle))(FIELD(txtContent))(FIELD(txtSong))(FIELD(txtDescription))(FIELD(txtCoins))(FIELD(rewardIcon))(
        FIELD(imgIcon))(FIELD(adsIcon))(FIELD(btnPlay))(FIELD(modes))(FIELD(difficulties));
    fields.Command("SelectMode", &ChallengeAchievementDetail::SelectMode);
    fields.Command("OnPlayButtonClicked", &ChallengeAchievementDetail::OnPlayButtonClicked);
}

void ChallengeAchievementDetail::Show(const ChallengeRef& shown, const ChallengeAchievement& itsAchievement) {
    challenge = shown;
    achievement = &itsAchievement;
    SongRef song = achievement->GetSong();
    txtTitle->text = achievement->Title();
    txtContent->text = achievement->Content();
    txtDescription->text = achievement->Description();
    txtSong->text = song ? song->songName : achievement->songFilter.songId;
    imgIcon->sprite = song ? song->opCharacterIcon.sprite : nullptr;
    // Passing by an ad is no victory, so the reward stays on show for a player who did that.
    bool isWon = achievement->IsGotOverIn(challenge->id) && !achievement->IsGotOverByAdsIn(challenge->id);
    SetShown(rewardIcon, !achievement->rewards.empty() && !isWon);
    SetShown(adsIcon, achievement->IsGotOverByAdsIn(challenge->id));
    SetShown(btnPlay, bool(song)); // the catalogue may have lost the song
    // Badge i stands for DifficultMode(i), so the list has to keep the order of that enum.
    for (std::size_t i = 0; i < difficulties.size(); i++)
        SetShown(difficulties[i], DifficultMode(i) == achievement->difficultMode);

    object->GetAbove<Sheet>()->Open();
    std::vector<GameMode> asked = achievement->GameModes();
    for (auto& mode : modes) SetShown(mode.tab, std::ranges::count(asked, mode.gameMode) > 0);
    // The achievement must name at least one mode, as front() needs an element. That mode must
    // also have a tab: otherwise the search ends at modes.size(), and at() throws in SelectMode.
    SelectMode(int(std::ranges::find(modes, asked.front(), &ChallengeModeTab::gameMode) - modes.begin()));
}

void ChallengeAchievementDetail::SelectMode(int place) {
    const ChallengeModeTab& mode = modes.at(std::size_t(place));
    chosenMode = mode.gameMode;
    mode.tab->setActive(true);
    // Coins differ by mode, so they are filled in with each change of tab and not in Show.
    int coins = achievement->GetCoins(mode.gameMode);
    txtCoins->text = Join("+", coins);
    SetShown(txtCoins, coins > 0);
}

void ChallengeAchievementDetail::OnPlayButtonClicked() {
    if (!achievement->IsGotOverByAdsIn(challenge->id)) return Play();
    // The panel may be gone by the time the ad closes. The Ref lets the callback notice that and
    // do nothing.
    auto play = [panel = Ref<ChallengeAchievementDetail>(this)] {
        if (panel) panel->Play();
    };
    // Earning the reward only registers the start, so that the scene doesn't change while the ad
    // is still open.
    RewardedAd::Earn([play] { RewardedAd::OnceClosed(play); });
    Events::OnWatchAdsToPlay(challenge->id, achievement->id);
}

void ChallengeAchievementDetail::Play() {
    // Copies the two members instead of capturing this, since the callback runs after the change
    // of scene, when the panel may no longer exist.
    auto begin = [challenge = challenge, achievement = achievement] {
        BaseChallenge::SetAsPlaying(challenge, *achievement);
        Events::OnStartedChallenge(challenge->id, achievement->id);
    };
    auto* scene = Scenes::Find<SceneController>();
    // The routine belongs to the scene controller, so it doesn't depend on this panel staying
    // active. A player who has to watch an ad to play gets no other one at the change of scene.
    scene->StartRoutine(scene->LoadSongGameScene(
        {.song = achievement->GetSong(),
         .choices = {.mode = GameMode::Challenge, .difficulty = achievement->difficultMode, .gameModeChallenge = chosenMode},
         .onLoadedSceneCb = begin,
         .isShowChangeScreenAds = !achievement->IsGotOverByAdsIn(challenge->id),
         .isShowPercentage = true}));
}
