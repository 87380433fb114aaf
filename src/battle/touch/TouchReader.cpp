#include "battle/touch/TouchReader.h"
#include "battle/Battle.h"
#include "battle/lucky/LuckyItemManager.h"
#include "battle/notes/TapAreaController.h"
#include "battle/touch/OnTapSprite.h"
#include "match/MatchRecord.h"
#include <algorithm>

TouchReader::TouchReader(Battle& battle) : battle(battle) {
    for (auto* notes : {&reached, &held, &heldBefore}) notes->reserve(TouchSource::FINGERS);
}

void TouchReader::Handle(const BattleTouch& touch) {
    if (touch.finger < 0 || touch.finger >= int(fingers.size())) return;
    Finger& finger = fingers[touch.finger];
    if (touch.phase == BattleTouch::ENDED) {
        Hold(); // holds count up to this moment
        finger.isDown = false;
        return Hold();
    }
    finger.at = PlaceMeantBy(touch.at);
    finger.isKeptAway = OnTapSprite::KeepsFromNotes(battle, touch.at, finger.isKeptAway || touch.phase != BattleTouch::MOVED);
    if (finger.isKeptAway) {
        finger.isDown = false;
        return Hold();
    }
    if (touch.phase == BattleTouch::BEGAN) Press(finger, false);
    if (touch.phase == BattleTouch::RESTING) finger.lastLane = LaneAt(finger.at);
    finger.isDown = true;
    Hold();
}

void TouchReader::Hold() {
    std::swap(held, heldBefore);
    held.clear();
    for (Finger& finger : fingers)
        if (finger.isDown) HoldNotes(finger);
    for (BoxBase* note : heldBefore) {
        if (note->playsItself || std::find(held.begin(), held.end(), note) != held.end()) continue;
        float reach = BodyReach(note->sizeY); // where the note ends for a finger; frames rarely end exactly there
        if (-note->ahead > reach) battle.hits->longTouchedBox(*note, reach);
        battle.hits->touchEnd(*note);
    }
}

void TouchReader::Clear() {
    held.clear();
    for (Hand& hand : hands) hand.lastHit = -1;
}

int TouchReader::LaneAt(Vec at) const { return battle.sides[SideAt(at)].LaneAt(at.x); }
bool TouchReader::IsPressLine(Vec at) const { return at.y <= 0 || battle.sides[SideAt(at)].lineY > 0; }

Vec TouchReader::PlaceOn(int on, int lane) const {
    const NoteSide& side = battle.sides[on];
    return {side.laneX[lane], std::min(side.lineY, -1.f)};
}

bool TouchReader::IsWanted(const BoxBase& note, Wanted wanted) {
    if (wanted == UNTOUCHED) return !note.isTouched;
    if (wanted == HELD) return note.IsHeld() && !note.playsItself;
    return note.isTouched && (note.IsLongNote() || note.playsItself);
}

void TouchReader::FindNotes(Vec at, Wanted wanted) {
    int side = SideAt(at);
    const NoteSide& lanes = battle.sides[side];
    auto isMeant = [&](const BoxBase& note) { return note.side == side && !note.isOpponent && IsWanted(note, wanted); };
    auto aside = [&](const BoxBase& note) { return (at.x - lanes.laneX[note.lane]) * (LANE_WIDTH / lanes.laneWidth); };
    reached.clear();
    for (BoxBase* note : battle.notes.live)
        if (isMeant(*note) && IsOnNote(aside(*note), note->ahead, note->sizeY)) reached.push_back(note);
    if (!reached.empty()) return;
    auto close = std::ranges::find_if(battle.notes.live, [&](BoxBase* note) {
        return isMeant(*note) && !note->isMustTouchExactly &&
               IsNearNote(aside(*note), note->ahead, note->sizeY, battle.clock.TouchAreaScale(),
                          battle.rules.isNoteReachedUntilPassed);
    });
    if (close != battle.notes.live.end()) reached.push_back(*close);
}

void TouchReader::Press(Finger& finger, bool isSlide) {
    finger.lastLane = LaneAt(finger.at);
    if (!IsPressLine(finger.at)) return;
    FindNotes(finger.at, UNTOUCHED);
    auto first =
        std::ranges::min_element(reached, {}, [](BoxBase* note) { return std::pair(note->priorityCheckTouch, note->ahead); });
    if (first != reached.end() && !(*first)->playsItself) {
        hands[(*first)->side] = {.lastHit = battle.clock.songTime};
        battle.matchRecord->AddPressedLane((*first)->lane);
        battle.hits->touchedBox(**first);
    }
    bool isItemCaught = CatchItem(finger);
    if (reached.empty() && !isItemCaught) PressNothing(finger, isSlide);
}

bool TouchReader::CatchItem(const Finger& finger) {
    int side = SideAt(finger.at);
    const NoteSide& lanes = battle.sides[side];
    auto items = LuckyItemManager::ins;
    if (!items || !items->HandleTouch({finger.at.x, lanes.lineY}, lanes.direction > 0)) return false;
    // A note that was hit with the item has shown the touch already.
    if (reached.empty()) battle.rows.Play(&TapAreaController::PlayTouchAnim, side, finger.lastLane);
    return true;
}

// A press without a note is only wrong if the player could have meant one. It isn't wrong beside a note that is hit or held, or
// on the rest of one that was let go or has played itself. A finger may slide over two lanes on its way to the next note. After a
// tap that comes too late, only the missed note counts.
void TouchReader::PressNothing(const Finger& finger, bool isSlide) {
    constexpr double TOGETHER = 1. / 60; // seconds between presses that count as one chord
    constexpr int ON_THE_WAY = 2;        // lanes that a finger may cross between two notes
    int lane = finger.lastLane, side = SideAt(finger.at);
    Hand& hand = hands[side];
    bool isHolding = std::ranges::find(held, side, &BoxBase::side) != held.end();
    if (lane < 0 || isHolding || battle.IsAutoPlaying() || battle.clock.songTime - hand.lastHit < TOGETHER) return;
    FindNotes(finger.at, PLAYED);
    if (!reached.empty()) return;
    bool isNoteMeant = battle.notes.HasPlayerNoteOnScreen(side);
    hand.crossed = isNoteMeant && isSlide ? hand.crossed + 1 : 0;
    bool isWrong = isNoteMeant && (!isSlide || hand.crossed > ON_THE_WAY);
    if (!isWrong) return battle.rows.Play(&TapAreaController::PlayMissAnim, side, lane);
    battle.matchRecord->AddPressedLane(lane);
    if (isSlide || !battle.notes.HasMissedPlayerNote(side)) battle.hits->MissPressButton(lane, side);
}

void TouchReader::HoldNotes(Finger& finger) {
    FindNotes(finger.at, HELD);
    for (BoxBase* note : reached) {
        battle.hits->longTouchedBox(*note, -note->ahead);
        held.push_back(note);
    }
    if (reached.empty() && AllowLaneSlide() && HasSlidIntoLane(finger)) Press(finger, true);
}

bool TouchReader::HasSlidIntoLane(const Finger& finger) const {
    constexpr float TREMBLE = 0.15f; // units by which a finger may tremble at the border of two lanes
    int lane = LaneAt(finger.at);
    if (lane == finger.lastLane) return false;
    if (finger.lastLane < 0) return true;
    auto& laneX = battle.sides[SideAt(finger.at)].laneX;
    auto away = [&](int from) { return std::abs(finger.at.x - laneX[from]); };
    return away(finger.lastLane) - away(lane) > 2 * TREMBLE;
}
