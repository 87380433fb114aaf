#pragma once
#include "engine/PerRun.h"
#include <functional>

// Asks the player to rate the game in its store.
namespace StoreReview {
inline std::function<void()> ask = PerRun(ask); // function of the device; null: the device can't do this
}
