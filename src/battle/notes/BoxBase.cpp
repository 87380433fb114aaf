#include "battle/notes/BoxBase.h"
#include "audio/MusicPlayer.h"
#include "battle/GameController.h"
#include "battle/MusicController.h"
#include "battle/PreGameOverController.h"
#include "battle/ground/StageCamera.h"
#include "battle/notes/TapAreaController.h"
#include "core/SettingController.h"
#include "engine/platform/Haptics.h"
#include "match/ActiveBoostState.h"
#include "songs/LevelController.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/TouchEffect.h"
#include "stage/events/EventHandler.h"

COMPONENT(BoxBase, Component);

void BoxBase::Describe(Fields& fields) {
    fields(FIELD(icon))(FIELD(line))(FIELD(lineEnd))(FIELD(iconSpriteList))(FIELD(lineSpriteList))(FIELD(lineEndSpriteList))(
        FIELD(iconSpriteListOpponent))(FIELD(lineSpriteListOpponent))(FIELD(lineEndSpriteListOpponent))(FIELD(customColors))(
        FIELD(whiteNote))(FIELD(priorityCheckTouch))(FIELD(isMustTouchExactly))(FIELD(isMustTouch))(FIELD(touchEffPrefab))(
        FIELD(textScoreBonusEffectPrefab))(FIELD(onInit))(FIELD(onPerfectLine))(FIELD(onMiss))(FIELD(onTap));
}

void BoxBase::initBox(GameController& battle, BoxBaseData& chartNote, int onSide, float length, bool isShown) {
    gameController = &battle;
    boxBaseData = &chartNote;
    lane = chartNote.Lane();
    side = onSide;
    isOpponent = battle.IsOpponentNote(chartNote);
    isShowNote = isShown;
    lengthNote = length > 0 ? std::max(length, GameConfig::DEFAULT_BOX_SIZE / battle.clock.boxSpeed) : 0;
    heldLength = lastHoldEffectLength = 0;
    isTouched = isTouchEnded = isTriggerPerfect = isTriggerMissed = isExited = playsItself = false;
    touchJudgement = Judgement::BAD;
    touchEffect = nullptr;
    ApplyLaneSprite();
    ApplyLaneColor();
    ApplySortingOrder();
    if (!isShowNote) chartNote.isMainNote = true; // who is heard and not seen sings it himself
    onInit.Raise();
}

// ---- what becomes of it
void BoxBase::Step(const BoxBase* before) {
    GameController& game = *gameController;
    ahead = game.clock.Ahead(boxBaseData->start_time);
    sizeY = IsLongNote() ? lengthNote * game.clock.boxSpeed : GameConfig::DEFAULT_BOX_SIZE;
    playsItself |= !isOpponent && game.IsAutoPlaying() &&
                   IsNearNote(0, ahead, sizeY, game.clock.TouchAreaScale(), game.rules.isNoteReachedUntilPassed);
    if (!isTriggerMissed && HasPassed(ahead, sizeY, game.clock.TouchAreaScale())) TriggerMissNote();
    if (!isTriggerPerfect && isMustTouch && ahead <= 0) {
        isTriggerPerfect = true;
        if (playsItself) ahead = 0; // also where the frame was long
        // Nobody sings what nobody plays. One late touch is no reason yet to fall silent.
        if (!isTouched && before && !before->isTouched) game.musicController->musicPlayer->SetVolume(true, 0);
        onPerfectLine.Raise();
        game.stageCamera->CheckFocusCharacterChange(*this);
    }
    if (isTriggerPerfect && (isOpponent || playsItself)) touchedBox();
    if (IsHeld() && (isOpponent || playsItself)) longTouchedBox(-ahead);
    if (IsHeld() && ahead + sizeY <= 0) {
        if (!isOpponent) longTouchedBox(sizeY);
        touchEnd();
    }
    isExited = isTriggerMissed && ahead + sizeY < -game.sides[std::size_t(side)].wayOut;
}

void BoxBase::TriggerMissNote() {
    isTriggerMissed = true;
    if (isTouched || isOpponent || !isMustTouch) return;
    if (EventHandler::Tell(NoteEventType::MISS_NOTE, boxBaseData->note_id, boxBaseData->note_tag, true)) return;
    ShowMissed();
    gameController->MissNote(*this, IsLongNote() ? calculateLength(sizeY) : 1);
    onMiss.Raise();
}

bool BoxBase::touchedBox() {
    if (isTouched) return false;
    GameController& game = *gameController;
    isTouched = true;
    HideInReceptor();
    game.TruePressButton(isOpponent);
    // After a revival the opponent sings some notes once more.
    if (!std::exchange(boxBaseData->isGenerate, true)) TakeEffect();
    if (!isOpponent) JudgeTouch();

    bool isLong = IsLongNote();
    for (auto& singer : game.mapData->GetPlayers(*boxBaseData))
        isLong ? singer->SingLongStart(boxBaseData->note_id) : singer->Sing(boxBaseData->note_id);
    if (!isOpponent)
        game.rows.Play(isLong ? &TapAreaController::StartLongTouchAnim : &TapAreaController::PlayTouchAnim, side, lane);
    if (!isLong) touchEnd();
    game.onTouchBox.Raise(this);
    onTap.Raise();
    return true;
}

void BoxBase::TakeEffect() {
    if (!EventHandler::Tell(NoteEventType::TOUCHED_NOTE, boxBaseData->note_id, boxBaseData->note_tag, !isOpponent))
        gameController->HandleTouchSuccessNote(*this);
    else
        PreGameOverController::Blame(PreGameOverController::HURT_NOTE, this); // by the stage
}
void BoxBase::JudgeTouch() {
    touchJudgement = gameController->PlayBoxTouchedEffectText(*this);
    TouchEffect* splash = touchJudgement == Judgement::PERFECT ? gameController->touchEffects.Add(*this) : nullptr;
    if (!splash || !IsLongNote() || !SettingController::IsTouchEffectRepeatingEnable()) return;
    splash->PlayLongStart();
    touchEffect = splash;
}

void BoxBase::longTouchedBox(float distance) {
    constexpr float SIZE_Y_SHOW_EFFECT = 3; // units from splash to splash
    if (isTouchEnded) return;
    heldLength = std::max(heldLength, std::min(distance, sizeY));
    if (isOpponent || touchJudgement != Judgement::PERFECT || heldLength < lastHoldEffectLength + SIZE_Y_SHOW_EFFECT) return;
    lastHoldEffectLength = heldLength;
    Haptics::MediumImpact();
    if (SettingController::IsTouchEffectRepeatingEnable()) gameController->touchEffects.Add(*this);
}

void BoxBase::touchEnd() {
    if (!IsHeld()) return;
    GameController& game = *gameController;
    isTouchEnded = true;
    if (!isOpponent) game.PayHit(*this);
    if (!IsLongNote()) return;
    for (auto& singer : game.mapData->GetPlayers(*boxBaseData)) singer->SingLongEnd(boxBaseData->note_id);
    if (line) line->object->SetActive(false);
    if (lineEnd) lineEnd->object->SetActive(false);
    if (isOpponent) return;
    if (touchEffect) touchEffect->PlayLongEnd();
    game.rows.Play(&TapAreaController::EndLongTouchAnim, side, lane);
    if (!game.rules.isHealedByHits) return;
    if (int healed = int(game.damage.hpBonusByLongNoteRatio * float(calculateLength(heldLength) - 1)); healed > 0)
        game.health.Decrease(float(-healed));
}

int BoxBase::calculateLength(float length) const {
    return std::clamp(int(std::ceil(length / GameConfig::DEFAULT_BOX_SIZE * 0.5f)), 1, GameConfig::MAX_HEALTH_LONG_NOTE_CHANGE);
}
int BoxBase::TotalTouchedNotes() const {
    constexpr float ROUNDING = 0.001f; // the same on every screen
    return IsLongNote() ? int(std::ceil(heldLength / GameConfig::DEFAULT_BOX_SIZE - ROUNDING)) : 1;
}
int BoxBase::calculateScore() const {
    int bonus = gameController->GetScoreTouchedBonus(touchJudgement, side) + int(LevelController::ins->gameDifficultMode());
    if (IsLongNote()) return TotalTouchedNotes() + bonus;
    return int(float(bonus + 1) * ActiveBoostState::GetSpeedMultiplier());
}
