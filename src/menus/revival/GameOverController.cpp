/*
 * Runs the screen of a lost battle in one of two ways: with the stage's own animator, or by flying
 * charSprite from the singer's place on the stage to its own place here. Wake notes that resting
 * place, on which FlyIn relies, and OnEnabled sets up the rest for a new showing. The button then
 * leads to Leave, which hides the screen and hands over to the battle's flow.
 */
#include "menus/revival/GameOverController.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/display/GameUI.h"
#include "core/SettingController.h"
#include "core/text/TextTranslator.h"
#include "core/util/DelayedAction.h"
#include "engine/Tween.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Text.h"
#include "engine/ui/Canvas.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include <cmath>

COMPONENT(GameOverController, Component);

void GameOverController::Describe(Fields& fields) {
    fields(FIELD(listGameOverObject))(FIELD(charSprite))(FIELD(btnNext))(FIELD(title))(FIELD(next))(FIELD(flash));
    fields.Command("Hurry", &GameOverController::Hurry).Command("OnClickNextBtn", &GameOverController::OnClickNextBtn);
}

void GameOverController::Wake() {
    if (!charSprite) return;
    restAt = charSprite->at;
    restScale = charSprite->scale;
}

void GameOverController::OnEnabled() {
    GameController& battle = *GameController::THIS;
    battle.mapData->DisableAllInGameTextAnimation();
    isLeaving = false;
    animator = battle.mapData->animCustomGameOver;
    for (auto& part : listGameOverObject) SetShown(part, !animator);
    if (animator) animator->object->SetActive(true);
    const MusicController& song = *battle.musicController;
    // In a song of 120 seconds, this needs more than 90 seconds played.
    bool isNear = song.SecondsPlayed() > song.Length() * 0.75;
    if (title) title->text = Translated(isNear ? "Nearly there!" : "Rained off!");
    if (next) next->text = Translated(GameUI::IsRevivalOffered() ? "Go on" : "Result");
    SetShown(flash, SettingController::isFlashLightEnable());
    // An earlier flight may have left the button at scale zero. FlyIn shrinks it again if there is
    // a flight.
    if (btnNext) btnNext->scale = {1, 1};
    if (!animator && charSprite) FlyIn();
}

// ---- the usual show
void GameOverController::FlyIn() {
    constexpr float SECONDS = 1;
    KillTweens(charSprite.Get());
    // Place and scale go back to rest first, since the size below is measured against charSprite
    // at rest.
    charSprite->at = restAt;
    charSprite->scale = restScale;
    if (const Ref<Character> singer = GameController::THIS->mapData->CurrentMyPlayer()) { // starts from the singer on the stage
        // Goes from the stage to the screen's pixels by the camera, then from the pixels back to
        // the canvas.
        Matrix toCanvas = Canvas::ToPixels().Inverse() * Camera::Of(*singer->object).ToPixels();
        float size = (toCanvas * singer->object->World()).d / (charSprite->World().d * singer->characterSelectionScale);
        charPosStart = toCanvas * singer->GetFootPosition();
        // If the singer looks twice as tall as charSprite at rest, size is 2 and the flight starts
        // at double scale. Without abs, a negative ratio would flip the picture.
        charSprite->scale = restScale * std::abs(size);
        charSprite->SetWorldAt(charPosStart);
    }
    MoveTo(charSprite, restAt, SECONDS).With(Ease::IN_OUT_CUBIC).OnEnd(this, &GameOverController::ShowNextButton);
    ScaleTo(charSprite, restScale, SECONDS).With(Ease::IN_OUT_CUBIC);
    if (btnNext) btnNext->scale = {};
}

void GameOverController::ShowNextButton() {
    if (btnNext) ScaleTo(btnNext, {1, 1}, 0.5f).With(Ease::OUT_BACK);
}

void GameOverController::Hurry() {
    // The singer comes first: the end of the flight starts the button's growth, which the second
    // call then completes.
    KillTweens(charSprite.Get(), true);
    KillTweens(btnNext.Get(), true);
}

// ---- leaving
void GameOverController::OnClickNextBtn() {
    if (std::exchange(isLeaving, true)) return;
    if (!animator) return Leave();
    animator->SetTrigger("Confirm");
    StartRoutine(DelayedAction::WaitThenInvoke(1, [this] { Leave(); }));
}

void GameOverController::Leave() {
    // The animator belongs to the stage, so hiding this object alone would leave it visible.
    if (animator) animator->object->SetActive(false);
    object->SetActive(false);
    GameController::THIS->flow.CheckAndShowRevivalPopup();
}
