/*
 * A touch on a banner during a song is remembered here and settled when the player comes back.
 * SetTimeClickBanner stores the time of the touch, and OnPaused(false) leads to the check that
 * uses it up, pauses the song and shows the popup. An empty stored time means that no touch is
 * pending. The flag isGetReward limits the star to one until a scene is unloaded.
 */
#include "progression/ads/AdBannerRewardController.h"
#include "ads/Banner.h"
#include "battle/GameController.h"
#include "core/GameClock.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "core/util/TextUtility.h"
#include "flow/SceneController.h"

COMPONENT(AdBannerRewardController, Component);

void AdBannerRewardController::OnInstanceCreated() {
    PlayerDataKeys::SetLastTimeOutGame({}); // may be left from a run in which the player never returned
    Banner::onTouched.Add(this, &AdBannerRewardController::SetTimeClickBanner);
    Scenes::onUnloaded.Add(this, [this](const std::string&) { isGetReward = false; });
}

void AdBannerRewardController::OnPaused(bool isAway) {
    if (!isAway) CheckAndShowPopupAfterClickBanner();
}

// Null means that a touch or return doesn't count in the active scene.
static GameController* SongThatCounts() {
    return SceneController::IsSceneCanGetRewardFromBannerAd(Scenes::ActiveName()) ? GameController::THIS.Get() : nullptr;
}

void AdBannerRewardController::SetTimeClickBanner() {
    GameController* battle = SongThatCounts();
    bool isPlaying = battle && (battle->gameState.IsOn() || battle->flow.IsHeldByAbsence());
    // A touch that doesn't count also clears the time of an earlier one.
    PlayerDataKeys::SetLastTimeOutGame(isPlaying ? GameClock::GetNow() : DateTime());
}

void AdBannerRewardController::CheckAndShowPopupAfterClickBanner() {
    DateTime touched = PlayerDataKeys::GetLastTimeOutGame();
    GameController* battle = SongThatCounts();
    bool isWanted = PlayerDataKeys::GetGamePlayCount() >= GameConfig::NUMBER_TIME_PLAY_GAME_TO_SHOW_BANNER_REWARD;
    if (!battle || !isWanted || touched == DateTime()) return;
    // Cleared before anything is shown, so that one touch is answered only once.
    PlayerDataKeys::SetLastTimeOutGame({});
    // Once the star was given, later returns in this scene bring no popup and no forced pause.
    if (isGetReward || !battle->flow.IsHeldByAbsence()) return;

    // Fractions of a second are cut off: if 30 seconds are wanted, 29.9 count as 29 and bring no
    // star.
    int away = int(GameClock::GetNow().SecondsSince(touched)), wanted = GameConfig::TIME_OUT_GAME_AFTER_CLICK_BANNER;
    isGetReward = away >= wanted;
    battle->PauseGame(); // otherwise the song would resume by itself
    // The button may be pressed much later. The flag is copied because unloading a scene resets
    // the member, and the Ref is tested because the song may be gone.
    auto goOn = [game = Ref<GameController>(battle), hasStar = isGetReward] {
        CommonPopup::ins()->Hide();
        if (game) hasStar ? game->flow.ResumeGameAndGetReward() : game->ResumeGame();
    };
    std::string message =
        Translated(isGetReward ? "\nYou are out game {0}\nYou are received a lucky star item!" : "\nYou are out game {0}\n");
    CommonPopup::ins()->Show(Translated("PAUSE TIME"),
                             TextUtility::FillIn(message, {Join("<color=#FF0000>", away, "/", wanted, "s</color>")}),
                             {{Translated("OK"), goOn}}, false);
}
