/*
 * Chooses and opens the screens that follow the end of a song. After a defeat, going on is
 * possible if it is free or an ad is available; this is asked when deciding on an offer and again
 * when its screen is due, as the answer may have changed by then. Both buttons of the game over
 * screen run one routine, which plays the closing and then calls the BattleFlow method it was
 * given.
 */
#include "audio/AudioManager2.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/display/GameUI.h"
#include "battle/notes/TapAreaController.h"
#include "core/PlayMode.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/FadeAway.h"
#include "core/util/SoundEffects.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Text.h"
#include "flow/RewardedAd.h"
#include "songs/CurrentPlay.h"
#include <algorithm>
#include <array>

// The screens at the end of a song.

// ---- a defeat
void GameUI::ShowGameOverScreen() {
    // Without a screen of its own for this, the flow takes over.
    if (!gGameOver) return GameController::THIS->flow.CheckAndShowRevivalPopup();
    SetShown(gReplayScreen, false);
    SetShown(gReplayAutoScreen, false);
    SetShown(gGameOver, true);
    // textInfo stays: with gGameOver open IsLost is true, so a scored song gets the line for a
    // defeat.
    for (auto& item : listStartGame)
        if (!textInfo || item != textInfo->object) SetShown(item, false);
}

bool GameUI::IsLost() const {
    return std::ranges::any_of(std::array{gGameOver, gReplayScreen, gReplayAutoScreen},
                               [](auto& s) { return s && s->IsActive(); });
}

void GameUI::OnBtnHomeClick() { StartRoutine(LeaveGameOver(&BattleFlow::GoToHome)); }
void GameUI::OnBtnReplayClick() { StartRoutine(LeaveGameOver(&BattleFlow::ReplayLevel)); }

Routine GameUI::LeaveGameOver(void (BattleFlow::*leave)()) {
    AudioManager2::Instance()->StopBGM();
    SoundEffects::Play("gameOverEnd");
    if (auto* animator = gGameOver->GetBelow<Animator>()) animator->SetTrigger("Confirm");
    // Leaves the sound and the animation time to play before the scene is left.
    co_yield Seconds(GameConfig::ANIM_TIME);
    (GameController::THIS->flow.*leave)();
}

// ---- going on after a defeat
// A new player's first defeat since the game was started, and defeats in the first seconds of a song.
static bool IsForgiven() {
    using P = PlayerDataKeys;
    // The first favour needs both an unused flag and a low play count. The second has no such
    // limit and holds for any defeat early in a song.
    return (!P::isFreeReplayUsed && P::GetGamePlayCount() <= GameConfig::TIME_PLAY_GAME_FREE_REVIVAL) || GameUI::HasJustBegun();
}

bool GameUI::HasJustBegun() {
    return GameController::THIS->musicController->SecondsPlayed() <= GameConfig::TIME_PLAY_SONG_FREE_REVIVAL;
}

bool GameUI::IsRevivalFree() {
    const CurrentPlay& play = *CurrentPlay::ins;
    // Practice is free in every mode, but a forgiven defeat is free only in modes that have free
    // revivals.
    return play.IsPracticeMode() || (IsForgiven() && PlayMode::Of(play.gameMode()).hasFreeRevival);
}

static bool CanGoOn() { return GameUI::IsRevivalFree() || RewardedAd::IsAvailable(); }
bool GameUI::IsRevivalOffered() { return GameController::THIS->flow.MayRevive() && CanGoOn(); }

void GameUI::ShowReplayScreen() {
    if (!CanGoOn()) return GameController::THIS->flow.gameOver();
    // Practice never counts as forgiven here, so going on in it doesn't use up the free revival
    // noted below.
    bool isPractice = CurrentPlay::ins->IsPracticeMode(), isForgiven = !isPractice && IsForgiven();
    bool isAuto = gReplayAutoScreen && !isPractice && !isForgiven && GameConfig::REPLAY_DIALOG_TYPE == 0 &&
                  RewardedAd::IsInterstitialReady();
    SetShown(isAuto ? gReplayAutoScreen : gReplayScreen, true);
    PlayerDataKeys::isFreeReplayUsed |= isForgiven; // set last, since the screen above reads it
}

// ---- the result
void GameUI::ShowResultScreen() {
    GameController& battle = *GameController::THIS;
    SetShown(gGameResult, true);
    SetShown(gButtonSkip, false);
    ClearScreen();
    // The notes lie in the containers of the sides, which ClearScreen doesn't touch.
    for (NoteSide& side : battle.sides) FadeAway::Hide(*side.container);
}
