#pragma once
#include "engine/Event.h"

// The strip of ads at the bottom of the screen.
namespace Banner {
void Show();
void Hide(bool isAlways = false); // isAlways: even if the configuration wants the banner during songs

inline Event<> onTouched; // the player leaves the game for the banner's page
} // namespace Banner
