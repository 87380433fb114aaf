#pragma once
#include "engine/Event.h"

// The strip of ads at the bottom of the screen.
namespace Banner {
void Show();
void Hide(bool isAlways = false); // isAlways: hides the banner even if the configuration keeps it during songs

inline Event<> onTouched; // raised when the player leaves the game for the banner's page
} // namespace Banner
