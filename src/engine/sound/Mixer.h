#pragma once
#include <mutex>

// Adds up all that sounds. It always renders into memory: what a sound card asks for, or what a frame of a silent run lasts. So
// everything plays on when the card goes.
namespace Mixer {
bool Open();                             // at the first sound at the latest; ends with the program
void Render(float* samples, int frames); // left and right in turn
std::unique_lock<std::mutex> Hold(); // while it is held nothing is rendered: what changes meanwhile is heard in the same moment
} // namespace Mixer
