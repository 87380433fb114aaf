#pragma once
#include "battle/touch/BattleTouch.h"
#include <array>
#include <optional>

// Fingers that steer one thing to the side, anywhere on the screen. Each moves it by its own way, so none takes it from another:
// a thumb may rest, a palm may brush the glass, and two hands may take turns.
class SteeringFingers {
public:
    float Follow(const BattleTouch& touch); // how far the finger has moved since its last touch
    bool IsAnyDown() const;

private:
    std::array<std::optional<float>, TouchSource::FINGERS> places; // of those that are down
};
