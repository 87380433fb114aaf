#include "modes/shooting/Sight.h"
#include "battle/PreGameOverController.h"
#include "battle/lucky/LuckyItemManager.h"
#include "battle/notes/BoxBase.h"
#include "battle/notes/TapAreaController.h"
#include "battle/touch/OnTapSprite.h"
#include "engine/draw/Camera.h"
#include "modes/shooting/ShottingGameController.h"

Sight::Sight(ShottingGameController& battle) : TouchReader(battle), owner(battle) {}

// Keys and bots touch below the screen, where no finger can be.
Vec Sight::PlaceOn(int side, int on) const { return {battle.sides[side].laneX[on], -2 * battle.baseMainCameraSize}; }

bool Sight::IsKey(Vec at) const { return at.y < -1.5f * battle.baseMainCameraSize; }

void Sight::Handle(const BattleTouch& touch) {
    bool isEnded = touch.phase == BattleTouch::ENDED, isNew = !isEnded && touch.phase != BattleTouch::MOVED;
    if (isEnded) Hold(); // holds count up to this moment
    if (isNew && OnTapSprite::KeepsFromNotes(battle, touch.at, true)) return;
    float way = fingers.Follow(touch), width = Camera::Aspect() * 2 * battle.baseMainCameraSize;
    if (isNew || isEnded) wanted = isNew && IsKey(touch.at) ? touch.at.x : x;
    wanted += way / width * 4 * owner.SightReach(); // half the screen's width moves the sight over its whole range
    MoveTo(wanted);
    Hold();
}

// Each lane that the sight enters without a hit costs health, so swinging to and fro doesn't pay. The first ones after a hit are
// free.
void Sight::MoveTo(float place) {
    constexpr int FREE = 3;
    x = std::clamp(place, -owner.SightReach(), owner.SightReach());
    int before = lane;
    lane = battle.sides[0].LaneAt(x);
    if (before == lane || before == NONE || !battle.notes.HasPlayerNoteOnScreen(0)) return;
    for (int passed = std::abs(lane - before); passed > 0; passed--) {
        if (++lanesPassed <= FREE) continue;
        PreGameOverController::Blame(PreGameOverController::WRONG_NOTE, nullptr, lane);
        battle.rows.Play(&TapAreaController::PlayMissAnim, 0, lane);
        battle.hits->DecreaseHP(1);
    }
}

// A note is shot as soon as the hit is perfect. Late shots count until the end of its picture.
bool Sight::IsAimedAt(const BoxBase& note) const {
    float early = 0.4f * battle.clock.TouchAreaScale();
    float late = note.isMustTouchExactly ? early : std::max(GameConfig::DEFAULT_BOX_SIZE / 2, note.sizeY);
    return note.lane == lane && note.ahead <= early && -note.ahead <= late;
}

void Sight::Shoot(BoxBase& note) {
    lanesPassed = 0;
    battle.matchRecord->AddPressedLane(note.lane);
    battle.hits->touchedBox(note);
    if (owner.gun) owner.gun->PlayShot();
}

void Sight::Hold() {
    if (lane == NONE) lane = battle.sides[0].LaneAt(x);
    bool isHolding = false;
    for (BoxBase* note : battle.notes.live) {
        if (note->isOpponent || note->playsItself) continue;
        bool isAimed = fingers.IsAnyDown() && IsAimedAt(*note);
        if (isAimed && !note->isTouched && !note->isTriggerMissed) Shoot(*note);
        if (!note->IsHeld()) continue;
        battle.hits->longTouchedBox(*note, -note->ahead);
        if (isAimed)
            isHolding = true;
        else
            battle.hits->touchEnd(*note);
    }
    if (owner.gun) owner.gun->isHolding = isHolding;
    auto items = LuckyItemManager::ins;
    if (fingers.IsAnyDown() && items) items->HandleTouch({x, battle.sides[0].lineY}, false);
}
