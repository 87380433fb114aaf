#pragma once
#include "engine/Event.h"

// Tells the loading screen what to show during a download: a text in the player's language, and the progress from 0 to 1.
namespace LoadingText {
inline Event<const std::string&, float> onShow;
}
