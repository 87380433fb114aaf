#pragma once
#include "engine/Event.h"

// What the loading screen says while something is fetched, in the player's language. The screen lies in a higher room, and
// listens.
namespace LoadingText {
inline Event<const std::string&> onShow;
}
