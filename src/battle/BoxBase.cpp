/*
 * Carries one note of the chart from initBox until it has left the screen. Step works out how far
 * the note is from the line, notices a miss, lets the opponent's notes hit themselves and ends
 * holds that ran to their end; Place only draws what Step has computed, so it must come after it.
 * A hit goes through touchedBox, grows in longTouchedBox and is paid in touchEnd. The flags that
 * initBox clears keep each of these stages from happening twice.
 */
#include "battle/BoxBase.h"
#include "audio/MusicPlayer.h"
#include "audio/SettingController.h"
#include "battle/GameController.h"
#include "battle/HealthBar.h"
#include "battle/MusicController.h"
#include "battle/StageCamera.h"
#include "battle/TapAreaController.h"
#include "engine/platform/Haptics.h"
#include "songs/LevelController.h"
#include "stage/Character.h"
#include "stage/EventHandler.h"
#include "stage/MapData.h"
#include "stage/TouchEffect.h"

COMPONENT(BoxBase, Component);

void BoxBase::Describe(Fields& fields) {
    fields(FIELD(icon))(FIELD(line))(FIELD(lineEnd))(FIELD(iconSpriteList))(FIELD(lineSpriteList))(FIELD(lineEndSpriteList))(
        FIELD(iconSpriteListOpponent))(FIELD(lineSpriteListOpponent))(FIELD(lineEndSpriteListOpponent))(
        FIELD(priorityCheckTouch))(FIELD(isMustTouchExactly))(FIELD(touchEffPrefab))(FIELD(onInit))(FIELD(onPerfectLine))(
        FIELD(onMiss))(FIELD(onTap));
}

// Resets the state of the last play, so the same object can serve another chart note. The
// distances ahead and sizeY are first set by Step.
void BoxBase::initBox(GameController& battle, BoxBaseData& chartNote, int onSide, bool isShown) {
    gameController = &battle;
    boxBaseData = &chartNote;
    lane = chartNote.Lane();
    side = onSide;
    isOpponent = !chartNote.mustHitSection;
    isShowNote = isShown;
    // A long note is at least one box size long on screen, as Step multiplies by boxSpeed again:
    // with a box size of 1 and a boxSpeed of 10, the shortest length is 0.1 seconds.
    length = IsLongNote() ? std::max(chartNote.length, GameConfig::DEFAULT_BOX_SIZE / battle.clock.boxSpeed) : 0;
    heldLength = lastHoldEffectLength = 0;
    isTouched = isTouchEnded = isTriggerPerfect = isTriggerMissed = isExited = false;
    touchJudgement = Judgement::BAD;
    touchEffect = nullptr;
    ShowSprites();
    onInit.Raise();
}

// ---- what is seen
using Sprites = std::vector<Asset<Sprite>>;
static void Show(const Ref<SpriteRenderer>& part, const Sprites& sprites, int lane, int order, bool isShown) {
    if (!part) return;
    // A lane without a sprite in the list keeps the sprite that the part already has.
    if (std::size_t(lane) < sprites.size()) part->sprite = sprites[std::size_t(lane)];
    part->order = order;
    part->object->SetActive(isShown);
}
void BoxBase::ShowSprites() {
    int order = boxBaseData->offsetSortingOrder * 3 + (isOpponent ? 0 : 1000); // the player's notes lie on top
    auto of = [this](const Sprites& player, const Sprites& opponent) -> const Sprites& {
        return isOpponent && !opponent.empty() ? opponent : player;
    };
    Show(line, of(lineSpriteList, lineSpriteListOpponent), lane, order, isShowNote);
    Show(lineEnd, of(lineEndSpriteList, lineEndSpriteListOpponent), lane, order, isShowNote);
    Show(icon, of(iconSpriteList, iconSpriteListOpponent), lane, order + 1, isShowNote);
}
void BoxBase::EndAt(float time) { length = time - boxBaseData->start_time; }

// What has been held disappears into the receptor.
void BoxBase::Place(const NoteSide& on) {
    float away = -on.direction; // from the line, to where notes come from
    // With direction -1, lineY -4 and ahead 3 the note stands at -1, and it reaches -4 when ahead
    // is 0.
    object->at = {on.laneX[std::size_t(lane)], on.lineY + away * ahead};
    if (!line) return;
    // The parts are children of the note, so dividing by its scale turns world units into local
    // ones. With sizeY 5 and ahead -2, a touched note has held 2: its line starts at the receptor
    // and is 3 long. An untouched note isn't shortened.
    float held = isTouched ? std::max(0.f, -ahead) : 0, unit = away / object->scale.y;
    line->object->at.y = unit * held;
    line->object->scale.y = unit * std::max(0.f, sizeY - held);
    lineEnd->object->at.y = unit * std::max(held, sizeY);
    lineEnd->object->scale.y = -away;
}

// ---- what becomes of it
void BoxBase::Step(const BoxBase* before) {
    GameController& game = *gameController;
    ahead = game.clock.Ahead(boxBaseData->start_time);
    sizeY = IsLongNote() ? length * game.clock.boxSpeed : GameConfig::DEFAULT_BOX_SIZE;
    // This is reached by notes that were hit, too, because isExited below depends on the flag;
    // TriggerMissNote decides whether the miss has a cost.
    if (!isTriggerMissed && HasPassed(ahead, sizeY, game.clock.TouchAreaScale())) TriggerMissNote();
    if (!isTriggerPerfect && ahead <= 0) {
        isTriggerPerfect = true;
        // Nobody sings what nobody plays. One late touch is no reason yet to fall silent.
        if (!isTouched && before && !before->isTouched) game.musicController->musicPlayer->SetVolume(true, 0);
        onPerfectLine.Raise();
        game.stageCamera->CheckFocusCharacterChange(*this);
        if (isOpponent) touchedBox();
    }
    if (IsHeld() && isOpponent) longTouchedBox(-ahead);
    if (IsHeld() && ahead + sizeY <= 0) {
        // Credits the full length, even if the last distance reported for this hold fell a little
        // short of it.
        if (!isOpponent) longTouchedBox(sizeY);
        touchEnd();
    }
    isExited = isTriggerMissed && ahead + sizeY < -game.sides[std::size_t(side)].wayOut;
}

void BoxBase::TriggerMissNote() {
    isTriggerMissed = true;
    if (isTouched || isOpponent) return;
    // If an event of the stage takes over the miss, it costs no health and onMiss stays silent.
    if (EventHandler::Tell(NoteEventType::MISS_NOTE, boxBaseData->note_id, boxBaseData->note_tag, true)) return;
    gameController->MissNote(*this, IsLongNote() ? calculateLength(sizeY) : 1);
    onMiss.Raise();
}

// Returns false if the note was hit before, so one note can't be scored twice. For a short note
// the whole life of the hit, score included, passes within this call.
bool BoxBase::touchedBox() {
    if (isTouched) return false;
    GameController& game = *gameController;
    isTouched = true;
    if (icon) icon->object->SetActive(false);
    if (line) line->order = lineEnd->order = 0; // disappears behind the receptor
    game.TruePressButton(isOpponent);
    if (!EventHandler::Tell(NoteEventType::TOUCHED_NOTE, boxBaseData->note_id, boxBaseData->note_tag, !isOpponent))
        game.HandleTouchSuccessNote(*this);
    // Must precede touchEnd, since calculateScore reads the judgement, which is BAD until now.
    if (!isOpponent) JudgeTouch();

    bool isLong = IsLongNote(), isUp = game.sides[std::size_t(side)].direction > 0;
    for (auto& singer : game.mapData->GetPlayers(*boxBaseData))
        isLong ? singer->SingLongStart(boxBaseData->note_id) : singer->Sing(boxBaseData->note_id);
    if (auto& row = game.sides[std::size_t(side)].row; !isOpponent)
        isLong ? row->StartLongTouchAnim(lane, isUp) : row->PlayTouchAnim(lane, isUp);
    if (!isLong) touchEnd();
    game.onTouchBox.Raise(this);
    onTap.Raise();
    return true;
}

// Only a perfect hit gets a splash. The splash of a long note is kept in touchEffect so that
// touchEnd can finish it; a null from Add means there is nothing to keep.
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
    // The held length never shrinks and never exceeds the note. Splashes are counted from the last
    // one: after one at 6.5 units, the next comes at 9.5 or later.
    heldLength = std::max(heldLength, std::min(distance, sizeY));
    if (isOpponent || touchJudgement != Judgement::PERFECT || heldLength < lastHoldEffectLength + SIZE_Y_SHOW_EFFECT) return;
    lastHoldEffectLength = heldLength;
    Haptics::MediumImpact();
    if (SettingController::IsTouchEffectRepeatingEnable()) gameController->touchEffects.Add(*this);
}

// Ends a short note right after its hit, and a long one on release or when its tail passes the
// line. Calls for a note that isn't held do nothing, so both may happen.
void BoxBase::touchEnd() {
    if (!IsHeld()) return;
    GameController& game = *gameController;
    isTouchEnded = true;
    if (!isOpponent) game.AddScore(calculateScore());
    if (!IsLongNote()) return;
    for (auto& singer : game.mapData->GetPlayers(*boxBaseData)) singer->SingLongEnd(boxBaseData->note_id);
    if (line) line->object->SetActive(false);
    if (lineEnd) lineEnd->object->SetActive(false);
    if (isOpponent) return;
    if (touchEffect) touchEffect->PlayLongEnd();
    game.sides[std::size_t(side)].row->EndLongTouchAnim(lane, game.sides[std::size_t(side)].direction > 0);
    // The first unit heals nothing: at a ratio of 1, a hold of 10 box sizes counts as 5 units and
    // restores 4, if the cap allows. A negative decrease raises the health.
    if (int healed = int(game.damage.hpBonusByLongNoteRatio * float(calculateLength(heldLength) - 1)); healed > 0)
        game.healthBar->Decrease(float(-healed));
}

// Counts one unit for every two box sizes begun, at least 1 and at most the cap: 5 box sizes give
// 2.5, rounded up to 3.
int BoxBase::calculateLength(float length) const {
    return std::clamp(int(std::ceil(length / GameConfig::DEFAULT_BOX_SIZE * 0.5f)), 1, GameConfig::MAX_HEALTH_LONG_NOTE_CHANGE);
}
int BoxBase::calculateScore() const {
    // Only what was held is paid: 3.2 box sizes give 4 points, and a long note released at once
    // gives 0, before judgement and difficulty add theirs.
    int units = IsLongNote() ? int(std::ceil(heldLength / GameConfig::DEFAULT_BOX_SIZE)) : 1;
    return units + gameController->GetScoreTouchedBonus(touchJudgement) + int(LevelController::ins->gameDifficultMode);
}
