/*
 * Works out the start speed and writes all changes to the battle's clock, either at once or by a
 * tween. Both ways cap the speed at `highest` and end a glide that is still running, so two tweens
 * never compete for boxSpeed.
 */
#include "battle/notes/NoteSpeed.h"
#include "battle/Battle.h"
#include "battle/MusicController.h"
#include "core/GameLog.h"
#include "engine/Tween.h"
#include "match/ActiveBoostState.h"
#include "songs/CurrentPlay.h"
#include "songs/chart/NoteRules.h"
#include "stage/MapData.h"
#include <algorithm>
#include <cmath>

float NoteSpeed::GetStartSpeed() const {
    DifficultMode difficulty = CurrentPlay::ins->gameDifficultMode();
    float usual = battle.clock.baseBoxSpeed;
    float speed = (usual + battle.musicController->levelData.offsetSpeed) * battle.song->GetSpeedMultiple(difficulty);
    speed *= ActiveBoostState::GetSpeedMultiplier();
    // The minimum is applied after the boosts: usual 10, offset 2, multiple 1.5 and boost 0.5 give
    // 9, which a minSpeed of 1 lifts to 10.
    return std::max(speed, battle.mapData->mapDataConfigV2.GetConfig(difficulty).minSpeed * usual);
}

void NoteSpeed::resetSpeed() {
    const BattleClock& clock = battle.clock;
    // The sorting offsets below are computed from clock.boxSpeed, so the speed has to be set
    // first.
    ChangeSpeed(GetStartSpeed());
    CalculateOffsetSortingOrderForEachNote(battle.musicController->levelData.boxes, clock.boxSpeed);
    GameLog::Log("resetSpeed :: ", clock.boxSpeed, " - timeMoving :: ", clock.TimeMoving(),
                 " - distanceMoving :: ", clock.distanceMoving,
                 "--- speed multiple : ", battle.song->GetSpeedMultiple(CurrentPlay::ins->gameDifficultMode()));
}

void NoteSpeed::ChangeSpeed(float speed) {
    KillTweens(this); // the speed may still be gliding, even since the song before
    if (speed > 0) battle.clock.boxSpeed = std::min(speed, highest);
}

void NoteSpeed::Glide(float speed, float seconds) {
    GameLog::Log("Change scroll speed from ", battle.clock.boxSpeed, " to ", speed, "in ", seconds);
    if (speed <= 0) return;
    KillTweens(this);
    Tween(this, battle.clock.boxSpeed, std::min(speed, highest), seconds).With(Ease::LINEAR);
}

void NoteSpeed::ChangeScrollSpeed(float multiplier, float seconds) { Glide(GetStartSpeed() * multiplier, seconds); }
// Builds on the present speed, even in the middle of a glide, so repeated calls add up.
void NoteSpeed::AddScrollSpeed(float speed, float seconds) { Glide(battle.clock.boxSpeed + speed, seconds); }
// 12.9 on a base of 10 gives 1.2, not 1.3.
float NoteSpeed::GetSpeedRate() const { return std::trunc(battle.clock.boxSpeed / battle.clock.baseBoxSpeed * 10) / 10; }
