/*
 * Turns hits, misses and wrong presses into changes of health, counts and reactions on stage.
 * MissNote and MissPressButton settle the damage and then share ApplyMiss, which lowers the health
 * through DecreaseHP, silences the voice and breaks the combo. The cause is always given to
 * PreGameOverController before the damage, since losing the last health raises onDie within that
 * same call. Health and accuracy are then passed on to the stage's handlers.
 */
#include "audio/MusicPlayer.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/PreGameOverController.h"
#include "battle/display/hits/ComboTextEffect.h"
#include "battle/ground/StageCamera.h"
#include "battle/lucky/LuckyItemManager.h"
#include "battle/notes/TapAreaController.h"
#include "engine/platform/Haptics.h"
#include "match/ActiveBoostState.h"
#include "songs/LevelController.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/events/GameValueChangeEventHandler.h"

// What hits and misses mean for the player's health.

// ---- hits
void GameController::TruePressButton(bool isOpponent) {
    // Brings back the voice that ApplyMiss silenced, unless this side's singer sings by itself.
    if (!mapData->SingsItself(isOpponent ? mapData->opPlayer : mapData->myPlayer))
        musicController->musicPlayer->SetVolume(true, 1);
    stageCamera->OnNoteHit();
    if (!isOpponent) Haptics::MediumImpact();
}
void GameController::HandleTouchSuccessNote(BoxBase& note) {
    if (!note.isOpponent) {
        // Remembered for each side, so that a later wrong press can tell whose singer should
        // react.
        if (note.boxBaseData->isMainNote) sides[std::size_t(note.side)].lastHit = note.boxBaseData;
        if (rules.isHealedByHits) health.Increase(1);
    } else if (damage.enemyDamage > 0) {
        PreGameOverController::Blame(PreGameOverController::OP_DAMAGE);
        // Goes straight to the health, so the exemptions in DecreaseHP don't apply. An enemyDamage
        // of 4 at a ratio of 0.5 costs 2, but not below the given minimum.
        health.Decrease(damage.enemyDamage * damage.bfDamageReceivedRatio, damage.minHPRemainWhenEnemyDamage);
    }
}

// ---- misses
void GameController::PlayTouchAnimMiss(int lane, int side) { rows.Play(&TapAreaController::PlayMissAnim, side, lane); }

void GameController::MissNote(BoxBase& note, int byLength) {
    float points = damage.damageReceivedWhenMissNote;
    PreGameOverController::Blame(PreGameOverController::MISS_NOTE, &note);
    // A positive fixed damage replaces the one by length and loses its fraction: 2.7 costs 2,
    // while 0 leaves `byLength` in force.
    ApplyMiss(note.side, note.lane, points > 0 ? int(points) : byLength, note.boxBaseData);
}
void GameController::MissPressButton(int lane, int side) {
    PlayTouchAnimMiss(lane, side);
    auto items = LuckyItemManager::ins;
    // The lane has already shown the miss by now; only the penalty is waived.
    if (ActiveBoostState::isInUse[ActiveBoostState::GhostTap] || (items && items->IsNotLoseHpWhenTouchWrong())) return;
    PreGameOverController::Blame(PreGameOverController::WRONG_NOTE, nullptr, lane);
    // lastHit may still be null early in a song; ApplyMiss then uses the side's own singer.
    ApplyMiss(side, lane, int(damage.damageReceivedWhenPressWrongNote), sides[std::size_t(side)].lastHit);
}
void GameController::ApplyMiss(int side, int lane, int points, const BoxBaseData* note) {
    DecreaseHP(float(points));
    // Whoever sings the note winces; at a wrong press, whoever sang last.
    if (note)
        for (auto& singer : mapData->GetPlayers(*note)) singer->MissNote(lane);
    else if (auto& own = side == 0 ? mapData->myPlayer : mapData->opPlayer)
        own->MissNote(lane);
    musicController->musicPlayer->SetVolume(true, 0);
    Score(side).missCount++;
    Score(side).combo = 0;
    if (comboTextEffectEachTurn && note) comboTextEffectEachTurn->brokenTurnIndex = note->turnIndex;
    touchEffects.EndText(side);
    onMissOrWrongTapBox.Raise();
    OnUpdateAccuracy();
}
void GameController::DecreaseHP(float amount, int floor) {
    auto items = LuckyItemManager::ins;
    if (notDie || IsUnDying() || (items && items->IsNotLoseHpWhenMissNote())) return;
    health.Decrease(amount, floor);
    // Only damage that wasn't waived above can bring a lucky item.
    if (items && amount > 0) items->GenerateLuckyItem(LuckyItemType::LuckyStar);
}

DamageRules GameController::UsualDamage() const { return {*mapData, LevelController::ins->gameDifficultMode()}; }
void GameController::ResetHealth() { health.Reset(damage.maxHealth); }
// A free revival gives half: 50 of 100.
float GameController::GetRevivalHealth(bool isFree) const { return health.MAX_HEALTH / (isFree ? 2 : 1); }
void GameController::RefillHealth(int percent) { health.RefillHealth(percent); }

// ---- what the stage hears of it
float GameController::GetHealth() const { return health.Part(); }
template <class Handler> static void Tell(const std::vector<Ref<Handler>>& handlers, float value) {
    for (auto& handler : handlers)
        if (handler && handler->object->IsActiveInScene()) handler->OnGameValueChange(value);
}
void GameController::OnUpdateHealthBar() {
    // Does nothing as long as there is no stage to tell.
    if (mapData) Tell(mapData->listGameHealthChangeHandlers, health.Part());
}
void GameController::OnUpdateAccuracy() { Tell(mapData->listGameAccuracyChangeHandlers, GetAccuracy()); }
