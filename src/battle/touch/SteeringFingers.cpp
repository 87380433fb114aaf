/*
 * Remembers the last x of each finger and returns the difference when it moves: down at 1, then
 * moved to 1.5, gives 0.5.
 */
#include "battle/touch/SteeringFingers.h"
#include <algorithm>

float SteeringFingers::Follow(const BattleTouch& touch) {
    if (touch.finger < 0 || touch.finger >= TouchSource::FINGERS) return 0;
    std::optional<float>& place = places[touch.finger];
    bool isMove = touch.phase == BattleTouch::MOVED;
    if (isMove && !place) return 0; // the finger came down for something else
    float way = isMove ? touch.at.x - *place : 0;
    // A finger that comes down or rests only sets a new starting point.
    place = touch.phase == BattleTouch::ENDED ? std::nullopt : std::optional(touch.at.x);
    return way;
}

bool SteeringFingers::IsAnyDown() const {
    return std::ranges::any_of(places, [](auto& place) { return place.has_value(); });
}
