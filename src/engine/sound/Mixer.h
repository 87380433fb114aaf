#pragma once
#include <mutex>

// Mixes all sounds, into memory: as much as a sound card asks for or, in a silent run, as a frame lasts. So everything plays on
// without a card.
namespace Mixer {
bool Open(); // done by the first sound at the latest, and lasts until the program ends; false: no sound can be mixed
void Render(float* samples, int frames); // left and right in turn
// Stops rendering while the lock is held, so that all changes made meanwhile are heard at the same moment.
std::unique_lock<std::mutex> Lock();
} // namespace Mixer
