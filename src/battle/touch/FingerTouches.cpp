#include "battle/touch/FingerTouches.h"
#include "battle/Battle.h"
#include "engine/Time.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Input.h"
#include "engine/ui/Control.h"
#include <algorithm>

FingerTouches::~FingerTouches() { Input::fingerKeys.clear(); }

static void PlaceKeys(const Battle& battle) {
    static constexpr Input::Key KEYS[][2] = {
        {Input::D, Input::LEFT}, {Input::F, Input::DOWN}, {Input::J, Input::UP}, {Input::K, Input::RIGHT}};
    Input::fingerKeys.clear();
    for (std::size_t lane = 0; lane < std::size(KEYS) && lane < battle.sides[0].laneX.size(); lane++)
        for (int key : {0, 1}) {
            Vec at = battle.touchReader->PlaceOn(key == 0 ? 0 : battle.touchReader->SideOfArrowKeys(), int(lane));
            Input::fingerKeys.push_back({KEYS[lane][key], battle.mainCamera->ToPixels() * at});
        }
}

void FingerTouches::Wait() {
    for (const Touch& touch : Input::Touches())
        if (touch.phase == Touch::BEGAN && touch.finger < FINGERS && !Control::IsTaken(touch.finger))
            early[touch.finger] = {Time::real - double(touch.age), touch.at};
}

// A finger that came down for a note just before the song went on still counts, even if it was lifted again.
void FingerTouches::PressEarly(const Battle& battle, double until, std::vector<BattleTouch>& touches) {
    double window = GameConfig::OFFSET_BOX_TOUCHED * battle.clock.TouchAreaScale() / battle.clock.boxSpeed; // seconds
    for (std::size_t finger = 0; finger < early.size(); finger++) {
        auto [time, at] = std::exchange(early[finger], {});
        double ago = Time::real - time;
        if (time < 0 || ago > window) continue;
        touches.push_back({until - ago, int(finger), BattleTouch::BEGAN, battle.mainCamera->ToWorld(at)});
        isDown[finger] = true;
    }
}

void FingerTouches::Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) {
    PlaceKeys(battle);
    bool wasAway = Time::frame != lastReadFrame + 1; // the song stood still, and fingers may have come and gone
    lastReadFrame = Time::frame;
    if (wasAway) PressEarly(battle, until, touches);
    std::array<bool, FINGERS> gone = std::exchange(isDown, {});
    for (const Touch& touch : Input::Touches()) {
        if (touch.finger >= FINGERS || Control::IsTaken(touch.finger)) continue; // a finger on a button plays no notes
        std::size_t finger = std::size_t(touch.finger);
        isDown[finger] = touch.phase != Touch::ENDED && touch.phase != Touch::CANCELLED;
        gone[finger] = false;
        BattleTouch::Phase phase = !isDown[finger]               ? BattleTouch::ENDED
                                   : touch.phase == Touch::BEGAN ? BattleTouch::BEGAN
                                   : wasAway                     ? BattleTouch::RESTING
                                                                 : BattleTouch::MOVED;
        if (touch.phase != Touch::STATIONARY || wasAway)
            touches.push_back({until - touch.age * Time::scale, touch.finger, phase, battle.mainCamera->ToWorld(touch.at)});
    }
    for (int finger = 0; finger < FINGERS; finger++)
        if (gone[finger]) touches.push_back({until, finger, BattleTouch::ENDED, {}});
    std::ranges::sort(touches, {}, &BattleTouch::time);
}
