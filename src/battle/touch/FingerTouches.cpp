/*
 * Translates the engine's touches, which have pixels and ages, into touches with song times and
 * places among the notes. Wait stores presses while the song stands still, and the next Read hands
 * on those that are recent enough. Read also compares the fingers it sees with those of the call
 * before, so that a finger that vanishes without a last report is still lifted.
 */
#include "battle/touch/FingerTouches.h"
#include "battle/Battle.h"
#include "engine/Time.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Input.h"
#include "engine/ui/Control.h"
#include <algorithm>

// The list of keys is static and outlives this object, so keys would otherwise go on acting as
// fingers.
FingerTouches::~FingerTouches() { Input::fingerKeys.clear(); }

// Keys act as fingers that touch the lanes.
static void PlaceKeys(const Battle& battle) {
    static constexpr Input::Key LETTERS[] = {Input::D, Input::F, Input::J, Input::K},
                                ARROWS[] = {Input::LEFT, Input::DOWN, Input::UP, Input::RIGHT};
    auto place = [&](Input::Key key, int side, int lane) {
        Input::fingerKeys.push_back({key, battle.mainCamera->ToPixels() * battle.touchReader->PlaceOn(side, lane)});
    };
    Input::fingerKeys.clear();
    // Side 0 sets the number of lanes for both rows of keys, so the side of the arrow keys needs
    // at least as many.
    for (std::size_t lane = 0; lane < std::size(LETTERS) && lane < battle.sides[0].laneX.size(); lane++) {
        place(LETTERS[lane], 0, int(lane));
        place(ARROWS[lane], battle.touchReader->SideOfArrowKeys(), int(lane));
    }
}

void FingerTouches::Wait() {
    for (const Touch& touch : Input::Touches())
        if (touch.phase == Touch::BEGAN && touch.finger < FINGERS && !Control::IsTaken(touch.finger))
            earlyPresses[touch.finger] = {Time::real - double(touch.age), touch.at};
}

// A finger that came down for a note just before the song went on still counts, even if it was lifted again.
void FingerTouches::AddEarlyPresses(const Battle& battle, double until, std::vector<BattleTouch>& touches) {
    // A distance divided by the speed of the notes: 3 units at 10 units per second would give 0.3
    // seconds.
    double window = GameConfig::OFFSET_BOX_TOUCHED * battle.clock.TouchAreaScale() / battle.clock.boxSpeed; // seconds
    for (std::size_t finger = 0; finger < earlyPresses.size(); finger++) {
        // Emptying the slot puts its time back to -1, so a press counts once at most, and one that
        // is too old is dropped.
        auto [time, at] = std::exchange(earlyPresses[finger], {});
        double ago = Time::real - time;
        if (time < 0 || ago > window) continue;
        touches.push_back({until - ago, int(finger), BattleTouch::BEGAN, battle.mainCamera->ToWorld(at)});
        // Read takes over this mark right after. If the finger was lifted in the meantime, Read
        // finds it missing and adds the end of the touch.
        isDown[finger] = true;
    }
}

static BattleTouch::Phase PhaseOf(const Touch& touch, bool hasStoodStill) {
    if (touch.phase == Touch::ENDED || touch.phase == Touch::CANCELLED) return BattleTouch::ENDED;
    if (touch.phase == Touch::BEGAN) return BattleTouch::BEGAN;
    return hasStoodStill ? BattleTouch::RESTING : BattleTouch::MOVED;
}

void FingerTouches::Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) {
    PlaceKeys(battle);
    // Between two calls the song may have stood still, while fingers came and went.
    bool hasStoodStill = Time::frame != lastReadFrame + 1;
    lastReadFrame = Time::frame;
    if (hasStoodStill) AddEarlyPresses(battle, until, touches);
    std::array<bool, FINGERS> isGone = std::exchange(isDown, {}); // fingers that are no longer reported
    for (const Touch& touch : Input::Touches()) {
        // Skipping leaves isGone as it was, so a finger that held a note and is now taken by a
        // control gets an ENDED below.
        if (touch.finger >= FINGERS || Control::IsTaken(touch.finger)) continue; // a finger on a button plays no notes
        BattleTouch::Phase phase = PhaseOf(touch, hasStoodStill);
        isDown[touch.finger] = phase != BattleTouch::ENDED;
        isGone[touch.finger] = false;
        // A finger that lies still is normally left out. After a standstill it is reported once as
        // RESTING, so that it can hold notes again.
        if (touch.phase != Touch::STATIONARY || hasStoodStill)
            touches.push_back({until - touch.age * Time::scale, touch.finger, phase, battle.mainCamera->ToWorld(touch.at)});
    }
    for (int finger = 0; finger < FINGERS; finger++)
        if (isGone[finger]) touches.push_back({until, finger, BattleTouch::ENDED, {}});
    std::ranges::sort(touches, {}, &BattleTouch::time);
}
