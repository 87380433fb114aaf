#pragma once
#include "battle/touch/BattleTouch.h"
#include <array>
#include <optional>

// Fingers that steer one object sideways. Each finger adds its own movement, so a resting thumb or a second hand disturbs
// nothing.
class SteeringFingers {
public:
    float Follow(const BattleTouch& touch); // returns how far the finger has moved since its last touch
    bool IsAnyDown() const;

private:
    std::array<std::optional<float>, TouchSource::FINGERS> places; // positions of fingers that are down
};
