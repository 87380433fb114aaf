#pragma once
#include "engine/Event.h"

// What the loading screen says while something is fetched, in the player's language, and how far that is, 0 to 1. The screen lies
// in a higher room, and listens.
namespace LoadingText {
inline Event<const std::string&, float> onShow;
}
