/*
 * Follows a note from its approach to its end and books what it brings to score, health and
 * singers. Step moves the note and calls touchedBox, longTouchedBox and touchEnd for notes that
 * need no finger, or MissNote for those that slipped by. Flags on the note let each stage take
 * effect once, so Step can ask again every time. A short note is paid as soon as it is touched, a
 * long one when its hold ends. Misses and wrong presses meet in ApplyMiss.
 */
#include "battle/Hits.h"
#include "audio/MusicPlayer.h"
#include "battle/Battle.h"
#include "battle/MusicController.h"
#include "battle/PreGameOverController.h"
#include "battle/display/hits/ComboTextEffect.h"
#include "battle/display/hits/TextScoreBonusEffect.h"
#include "battle/ground/StageCamera.h"
#include "battle/lucky/LuckyItemManager.h"
#include "battle/notes/TapAreaController.h"
#include "core/SettingController.h"
#include "core/util/TextUtility.h"
#include "engine/platform/Haptics.h"
#include "match/ActiveBoostState.h"
#include "songs/CurrentPlay.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/TouchEffect.h"
#include "stage/events/EventHandler.h"
#include "stage/events/GameValueChangeEventHandler.h"

// True if the stage itself reacts, in place of the usual effect.
static bool DoesStageTake(NoteEventType what, const BoxBase& note) {
    return EventHandler::Tell(what, note.boxBaseData->note_id, note.boxBaseData->note_tag, !note.isOpponent);
}

static int HealthByLength(float units) {
    // Half a point for each short note's size, rounded up: five sizes give 2.5 and so 3. Even a
    // length of 0 gives 1.
    return std::clamp(int(std::ceil(units / GameConfig::DEFAULT_BOX_SIZE * 0.5f)), 1, GameConfig::MAX_HEALTH_LONG_NOTE_CHANGE);
}

// ---- a note on its way
void Hits::Step(BoxBase& note, const BoxBase* before) {
    const BattleClock& clock = battle.clock;
    // Worked out anew from the clock, not added up, so errors don't gather. It is positive before
    // the line and negative behind it.
    note.ahead = clock.Ahead(note.boxBaseData->start_time);
    // The length in units follows boxSpeed, so a change of scroll speed stretches notes that are
    // already on their way.
    note.sizeY = note.IsLongNote() ? note.lengthNote * clock.boxSpeed : GameConfig::DEFAULT_BOX_SIZE;
    // Once set, this stays set, so a note that began to play itself goes on doing so after auto
    // play is switched off.
    note.playsItself |= !note.isOpponent && battle.IsAutoPlaying() &&
                        IsNearNote(0, note.ahead, note.sizeY, clock.TouchAreaScale(), battle.rules.isNoteReachedUntilPassed);
    if (!note.isTriggerMissed && HasPassed(note.ahead, note.sizeY, clock.TouchAreaScale())) {
        // Set for touched notes and the opponent's too, because isExited below depends on it; only
        // the player's untouched notes are punished.
        note.isTriggerMissed = true;
        if (!note.isTouched && !note.isOpponent && note.isMustTouch) MissNote(note);
    }
    if (!note.isTriggerPerfect && note.isMustTouch && note.ahead <= 0) {
        note.isTriggerPerfect = true;
        if (note.playsItself) note.ahead = 0; // exactly on the line, even after a long frame
        // The voice falls silent once two notes in a row weren't hit. A single one may still be touched late.
        if (!note.isTouched && before && !before->isTouched) battle.musicController->musicPlayer->SetVolume(true, 0);
        note.onPerfectLine.Raise();
        battle.stageCamera->CheckFocusCharacterChange(note);
    }
    bool needsNoFinger = note.isOpponent || note.playsItself;
    // Called again at each step after the line; touchedBox ignores a note that is already touched.
    if (needsNoFinger && note.isTriggerPerfect) touchedBox(note);
    // The distance behind the line is the length held so far: `ahead` at -3 means 3 units.
    if (needsNoFinger && note.IsHeld()) longTouchedBox(note, -note.ahead);
    if (note.IsHeld() && note.ahead + note.sizeY <= 0) {
        // Fills the hold up to the full size before touchEnd pays for it; otherwise the stretch
        // since the last step would be lost.
        if (!note.isOpponent) longTouchedBox(note, note.sizeY);
        touchEnd(note);
    }
    // The tail, not the head, must be beyond the exit: with a size of 2 and a distance of 4,
    // `ahead` has to fall below -6.
    note.isExited = note.isTriggerMissed && note.ahead + note.sizeY < -battle.sides[note.side].exitDistance;
}

// ---- a hit
void Hits::touchedBox(BoxBase& note) {
    if (note.isTouched) return;
    note.isTouched = true;
    note.HideInReceptor();
    TruePressButton(note.isOpponent);
    // The flag lives in the song's data, not in the note on screen, so it outlasts this note.
    // Healing, damage and the stage's reaction therefore come once for the same data.
    bool isFirstTime = !std::exchange(note.boxBaseData->isGenerate, true); // after a revival the opponent repeats notes
    // If the stage takes the hit, the usual healing or damage is left out, but judging, singing
    // and pay still follow.
    if (isFirstTime && DoesStageTake(NoteEventType::TOUCHED_NOTE, note))
        PreGameOverController::Blame(PreGameOverController::HURT_NOTE, &note);
    else if (isFirstTime)
        HandleTouchSuccessNote(note);
    // Must come before touchEnd, as the pay needs the judgement and the combo that are set here.
    if (!note.isOpponent) JudgeTouch(note);

    bool isLong = note.IsLongNote();
    for (auto& singer : battle.mapData->GetPlayers(*note.boxBaseData))
        isLong ? singer->SingLongStart(note.boxBaseData->note_id) : singer->Sing(note.boxBaseData->note_id);
    if (!note.isOpponent)
        battle.rows.Play(isLong ? &TapAreaController::StartLongTouchAnim : &TapAreaController::PlayTouchAnim, note.side,
                         note.lane);
    // A short note is over at once, so it is already paid when the listeners below hear of the
    // touch.
    if (!isLong) touchEnd(note);
    onTouchBox.Raise(&note);
    note.onTap.Raise();
}

void Hits::TruePressButton(bool isOpponent) {
    if (!battle.mapData->SingsItself(isOpponent ? battle.mapData->opPlayer : battle.mapData->myPlayer))
        battle.musicController->musicPlayer->SetVolume(true, 1);
    battle.stageCamera->OnNoteHit();
    if (!isOpponent) Haptics::MediumImpact();
}

void Hits::HandleTouchSuccessNote(const BoxBase& note) {
    const DamageRules& damage = battle.damage;
    if (!note.isOpponent) {
        // MissPressButton looks this up to find who winces at a wrong press.
        if (note.boxBaseData->isMainNote) battle.sides[note.side].lastHit = note.boxBaseData;
        if (battle.rules.isHealedByHits) battle.health.Increase(1);
    } else if (damage.enemyDamage > 0) {
        PreGameOverController::Blame(PreGameOverController::OP_DAMAGE);
        // Bypasses DecreaseHP, so notDie, the undying time and lucky items don't hold this damage
        // back.
        battle.health.Decrease(damage.enemyDamage * damage.bfDamageReceivedRatio, damage.minHPRemainWhenEnemyDamage);
    }
}

void Hits::JudgeTouch(BoxBase& note) {
    note.touchJudgement = Judge(note.ahead, battle.clock.TouchAreaScale());
    // The stage's shift of all notes, dataOffsetTime, isn't the player's delay.
    double late = -note.ahead / battle.clock.boxSpeed + battle.mapData->noteMappingData.dataOffsetTime / 1000; // seconds
    bool isTimingShown = battle.rules.isTimingJudged && battle.rules.isTimingShown;
    // Cut to hundredths of a millisecond: `ahead` at -0.5 and a boxSpeed of 10, without a shift,
    // are 0.05 seconds late, shown as 50.
    CountHit(note.touchJudgement, &note, isTimingShown ? TextUtility::FormatDecimal(int(late * 100000) / 100.) + "ms" : "");
    if (note.touchJudgement != Judgement::PERFECT) return;
    TouchEffect* splash = battle.touchEffects.Add(note);
    if (!splash || !note.IsLongNote() || !SettingController::IsTouchEffectRepeatingEnable()) return;
    splash->PlayLongStart();
    // Kept only for long notes, so that touchEnd can finish the effect.
    note.touchEffect = splash;
}

void Hits::CountHit(Judgement judgement, const BoxBase* note, const std::string& timing) {
    // The judgement's number picks the counter; a reordered Judgement would count into the wrong
    // one.
    static constexpr int PlayCounts::*COUNTS[] = {&PlayCounts::perfectCount, &PlayCounts::goodCount, &PlayCounts::coolCount,
                                                  &PlayCounts::badCount};
    PlayScore& own = battle.Score(note ? note->side : 0);
    (own.*COUNTS[int(judgement)])++;
    // Raised before it is compared: a combo of 12 that equals the record makes both 13. Any
    // judgement continues it, even a bad one.
    own.longestCombo = std::max(own.longestCombo, ++own.combo);
    if (auto* word = battle.touchEffects.SpawnTextEffect(note)) word->PlayEffectByState(judgement, own.combo, timing);
    // Comes after the counting, so that the handlers get the accuracy including this hit.
    OnUpdateAccuracy();
}

// ---- a hold, and the end of a hit
void Hits::longTouchedBox(BoxBase& note, float distance) {
    constexpr float SIZE_Y_SHOW_EFFECT = 3; // units of a held note between two splashes
    if (note.isTouchEnded) return;
    // The held length never shrinks and never exceeds the note.
    note.heldLength = std::max(note.heldLength, std::min(distance, note.sizeY));
    // Measured from the length at the last splash, not from fixed marks: after one at 3.5 the next
    // is due at 6.5. A jump from 0 to 10 gives a single splash.
    bool isSplashDue = note.heldLength >= note.lastHoldEffectLength + SIZE_Y_SHOW_EFFECT;
    if (note.isOpponent || note.touchJudgement != Judgement::PERFECT || !isSplashDue) return;
    note.lastHoldEffectLength = note.heldLength;
    Haptics::MediumImpact();
    if (SettingController::IsTouchEffectRepeatingEnable()) battle.touchEffects.Add(note);
}

void Hits::touchEnd(BoxBase& note) {
    // Keeps a note from being paid twice, for instance when the finger lifts after Step has ended
    // the hold.
    if (!note.IsHeld()) return;
    note.isTouchEnded = true;
    if (!note.isOpponent) PayHit(note);
    if (!note.IsLongNote()) return;
    for (auto& singer : battle.mapData->GetPlayers(*note.boxBaseData)) singer->SingLongEnd(note.boxBaseData->note_id);
    SetShown(note.line, false);
    SetShown(note.lineEnd, false);
    if (note.isOpponent) return;
    if (note.touchEffect) note.touchEffect->PlayLongEnd();
    battle.rows.Play(&TapAreaController::EndLongTouchAnim, note.side, note.lane);
    // Up to two sizes HealthByLength gives 1, so nothing is healed here. A length worth 4 at a
    // ratio of 0.5 heals int(1.5), which is 1.
    int healed = int(battle.damage.hpBonusByLongNoteRatio * float(HealthByLength(note.heldLength) - 1));
    // Set directly, because Increase would multiply the amount by the gain per hit.
    if (battle.rules.isHealedByHits && healed > 0) battle.health.SetPlayerHealth(battle.health.currentHealth + float(healed));
}

void Hits::PayHit(const BoxBase& note) {
    constexpr float ROUNDING = 0.001f; // so that rounding errors don't earn a point
    // The difficulty's number in its enum is added as points, so reordering that enum would change
    // scores.
    int bonus = GetScoreTouchedBonus(note.touchJudgement, note.side) + int(CurrentPlay::ins->gameDifficultMode());
    // A started size counts in full: 3.2 sizes pay as 4, but 2.0005 still as 2.
    int heldSizes = int(std::ceil(note.heldLength / GameConfig::DEFAULT_BOX_SIZE - ROUNDING)); // in sizes of a short note
    // With a bonus of 8, a note held for 4 sizes earns 12, and a short one 9 times the speed
    // multiplier, cut to a whole number. Long notes don't get that multiplier.
    AddScore(note.IsLongNote() ? heldSizes + bonus : int(float(1 + bonus) * ActiveBoostState::GetSpeedMultiplier()), note.side);
}

int Hits::GetScoreTouchedBonus(Judgement judgement, int side) const {
    switch (judgement) {
    // The combo already includes this hit, since JudgeTouch ran first. For a long note it is the
    // combo at the end of the hold.
    case Judgement::PERFECT: return battle.Score(side).combo + 2;
    case Judgement::GOOD: return 2;
    case Judgement::COOL: return 1;
    default: return 0;
    }
}

void Hits::AddScore(int points, int side) {
    // The boost applies to the new points only, not to the total.
    if (auto items = LuckyItemManager::ins) points = int(float(points) * items->GetScoreBoost());
    updateScore(battle.Score(side).points + points, side);
}

void Hits::updateScore(int points, int side) {
    // In a play that isn't scored the points stay put, while counts and combo still change.
    if (CurrentPlay::ins->IsPlayScored()) battle.Score(side).points = points;
}

// ---- a miss, and a wrong press
void Hits::MissNote(BoxBase& note) {
    // If the stage answers the miss itself, there is no damage, no counted miss and no broken
    // combo.
    if (DoesStageTake(NoteEventType::MISS_NOTE, note)) return;
    const NoteSide& side = battle.sides[note.side];
    side.row->PlayPassedAnim(note.lane, side.IsRising());
    note.ShowMissed();
    float damage = battle.damage.damageReceivedWhenMissNote;
    int byLength = note.IsLongNote() ? HealthByLength(note.sizeY) : 1;
    PreGameOverController::Blame(PreGameOverController::MISS_NOTE, &note);
    // A fixed damage above 0 takes precedence and is cut to a whole number; otherwise the length
    // decides, with 1 for a short note.
    ApplyMiss(note.side, note.lane, damage > 0 ? int(damage) : byLength, note.boxBaseData);
    note.onMiss.Raise();
}

void Hits::MissPressButton(int lane, int side) {
    battle.rows.Play(&TapAreaController::PlayMissAnim, side, lane);
    auto items = LuckyItemManager::ins;
    // The lane shows the wrong press in any case; the boost or the item only spares the player the
    // rest.
    if (ActiveBoostState::isInUse[ActiveBoostState::GhostTap] || (items && items->IsNotLoseHpWhenTouchWrong())) return;
    PreGameOverController::Blame(PreGameOverController::WRONG_NOTE, nullptr, lane);
    ApplyMiss(side, lane, int(battle.damage.damageReceivedWhenPressWrongNote), battle.sides[side].lastHit);
}

void Hits::ApplyMiss(int side, int lane, int damage, const BoxBaseData* note) {
    // Counted before the damage, because DecreaseHP may raise onDie, and whoever listens should
    // find this miss in the score.
    battle.Score(side).missCount++;
    battle.Score(side).combo = 0;
    DecreaseHP(float(damage));
    // The note's singer winces; after a wrong press, the one who sang last.
    if (note)
        for (auto& singer : battle.mapData->GetPlayers(*note)) singer->MissNote(lane);
    else if (auto& own = side == 0 ? battle.mapData->myPlayer : battle.mapData->opPlayer)
        own->MissNote(lane);
    // Stays silent until a hit turns it up again in TruePressButton.
    battle.musicController->musicPlayer->SetVolume(true, 0);
    // Marks the turn of this note as broken; without a note there is no turn to mark.
    if (battle.comboTextEffectEachTurn && note) battle.comboTextEffectEachTurn->brokenTurnIndex = note->turnIndex;
    battle.touchEffects.EndText(side);
    onMissOrWrongTapBox.Raise();
    OnUpdateAccuracy();
}

void Hits::DecreaseHP(float amount, int floor) {
    auto items = LuckyItemManager::ins;
    // Until the song reaches undyingEndTime, misses cost nothing.
    if (notDie || battle.clock.songTime < undyingEndTime || (items && items->IsNotLoseHpWhenMissNote())) return;
    battle.health.Decrease(amount, floor);
    if (items && amount > 0) items->GenerateLuckyItem(LuckyItemType::LuckyStar);
}

// ---- what the stage is told
template <class Handler> static void Tell(const std::vector<Ref<Handler>>& handlers, float value) {
    for (auto& handler : handlers)
        if (handler && handler->object->IsActiveInScene()) handler->OnGameValueChange(value);
}

void Hits::OnUpdateHealthBar() const {
    // Health can change before there is a stage to tell.
    if (battle.mapData) Tell(battle.mapData->listGameHealthChangeHandlers, battle.health.Fraction());
}

void Hits::OnUpdateAccuracy() const { Tell(battle.mapData->listGameAccuracyChangeHandlers, battle.Score().GetAccuracy()); }
