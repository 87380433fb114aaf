#pragma once
#include <string>

// The system's sound output: speakers or headphones. It asks for samples on a thread of its own, and may disappear at any time.
namespace SoundCard {
bool Open(void (*render)(float* samples, int frames), std::string& error); // render: gives left and right in turn, at Sound::RATE
void Close();
bool IsOpen();
void SetPaused(bool paused);
// Call it once a frame: looks for a new sound card if the last one is gone. True: the output has changed.
bool Watch(double dt);
} // namespace SoundCard
