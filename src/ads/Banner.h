#pragma once
#include "engine/Event.h"

// The strip of ads at the bottom of the screen.
namespace Banner {
void Show();
void Hide(bool isAlways = false); // else it stays where the configuration wants it in songs as well

inline Event<> onTouched; // the player leaves the game for the page behind it
} // namespace Banner
