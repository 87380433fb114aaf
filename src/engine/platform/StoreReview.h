#pragma once
#include "engine/PerRun.h"
#include <functional>

// Asks the player what he thinks of the game, in its store.
namespace StoreReview {
inline std::function<void()> ask = PerRun(ask); // of the device; none: it has no such thing
}
