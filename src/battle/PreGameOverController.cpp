/*
 * Plays the scene between a lost battle and what follows: the note at fault is shown, and the
 * singers react to it. Blame has to be called before PreGameOver, because Show reads the reason,
 * note and lane it stores. While Show waits between its steps, Update lets the player hurry it.
 * The two share shownSince, which is negative when no scene runs.
 */
#include "battle/PreGameOverController.h"
#include "battle/GameController.h"
#include "battle/display/HealthBar.h"
#include "core/util/SoundEffects.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/Tween.h"
#include "engine/platform/Input.h"
#include "engine/ui/Canvas.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include <algorithm>

COMPONENT(PreGameOverController, Component);

void PreGameOverController::Blame(GameOverReason reason, BoxBase* note, int lane) {
    if (!Instance) return;
    Instance->gameOverReason = reason;
    Instance->blamedNote = note;
    Instance->wrongTouchedLane = lane;
}

static void Pose(const Ref<Character>& singer, const char* name) {
    if (singer) singer->PlayAnimationByName(name);
}

static void Wince(const GameController& battle, int lane) {
    SoundEffects::Play("missnote1", 0.1f);
    if (battle.mapData->myPlayer) battle.mapData->myPlayer->MissNote(lane);
}

void PreGameOverController::Update() {
    constexpr double STILL_BUSY = 0.6; // seconds in which touches may still be meant for notes
    constexpr float HURRY = 8;         // time scale after a touch
    if (shownSince < 0 || GameController::THIS->gameState != GameController::GAME_OVER) return;
    // Measured in real time, since the scene itself changes the time scale. Once set, the hurry
    // lasts until the scene ends.
    isHurried |= Time::real - shownSince > STILL_BUSY && Input::IsContinuePressed();
    // Set anew on each update, so that the slow motion Show starts and ends can't undo the hurry.
    if (isHurried) Time::scale = HURRY;
}

Routine PreGameOverController::PreGameOver(GameController& battle) {
    shownSince = Time::real;
    isHurried = false;
    co_await Show(battle);
    // Cleared first, so that Update no longer raises the time scale after the slow motion is ended
    // again below.
    shownSince = -1;
    if (isHurried) battle.flow.FinishSlowMotion();
}

Routine PreGameOverController::Show(GameController& battle) {
    // A random lane from 0 to 3 serves if there is no cause; otherwise ShowCause replaces it.
    int lane = Random::Below(4);
    Ref<SceneObject> cause = ShowCause(battle, lane);
    battle.flow.StartSlowMotion();
    if (cause && gameOverReason == MISS_NOTE) { // the missed note moves back into view
        const NoteSide& side = battle.sides[blamedNote->side];
        // Keeps the note from sinking too low. With half a screen height of 5 this is -4, so a
        // line at -3 puts the note at -4 rather than -4.5.
        float lowest = 1 - Canvas::SizeInUnits().y / Canvas::UNITS / 2;
        MoveY(cause, side.direction > 0 ? side.lineY : std::max(lowest, side.lineY - 1.5f), 0.2f);
        co_yield Seconds(0.2);
    }
    Wince(battle, lane);
    if (cause) {
        Vec size = cause->scale;
        // Five pulses of 0.3 seconds fill the 1.5 seconds of the two waits below.
        Sequence(cause).Then(ScaleTo(cause, size * 1.3f, 0.15f)).Then(ScaleTo(cause, size, 0.15f)).Loops(5);
        co_yield Seconds(0.4);
        Pose(battle.mapData->myPlayer, "Scared");
        co_yield Seconds(1.1);
        // The pulse must be over before the next tween takes hold of the same scale.
        KillTweens(cause.Get(), true);
        ScaleTo(cause, size * 3, 0.2f);
        for (Graphic* part : cause->GetAllBelow<Graphic>()) Fade(part, 0, 0.2f);
        co_yield Seconds(0.2);
        cause->Destroy();
        Wince(battle, lane);
    } else
        co_yield Seconds(1);
    Pose(battle.mapData->myPlayer, "Lose");
    Pose(battle.mapData->opPlayer, "Hey");
    battle.healthBar->UpdateBar();
    battle.flow.FinishSlowMotion();
    co_yield Seconds(cause ? 1 : 0.5);
}

// Show destroys what it gets, so it is given a copy and the pooled note stays whole. The copy and
// its icon are switched on in case the note was hidden.
static SceneObject* Copy(const Ref<BoxBase>& note) {
    note->ApplyLaneColor();
    SceneObject* copy = note->object->Clone(note->object->Parent());
    copy->SetActive(true);
    copy->Get<BoxBase>()->icon->object->SetActive(true);
    note->object->SetActive(false);
    return copy;
}

SceneObject* PreGameOverController::ShowCause(GameController& battle, int& lane) const {
    SceneObject* shown = nullptr;
    // A wrong press has no note of its own, so a plain box is put on the line in the pressed lane.
    // A miss without a blamed note shows nothing, and Show then takes its shorter way.
    if (gameOverReason == WRONG_NOTE) {
        const NoteSide& side = battle.sides[0];
        lane = wrongTouchedLane;
        shown = battle.boxSquarePrefab->Clone(side.container.Get());
        shown->at = {side.laneX.at(std::size_t(lane)), side.lineY};
        shown->Get<BoxBase>()->ShowBesideBattle(*battle.boxSquarePrefab, lane);
    } else if (blamedNote) {
        lane = blamedNote->lane;
        shown = Copy(blamedNote);
    }
    if (shown)
        for (Graphic* part : shown->GetAllBelow<Graphic>()) part->order += 100;
    return shown;
}
