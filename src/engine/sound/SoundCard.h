#pragma once
#include <string>

// What the system plays on: speakers, headphones. It asks for samples on a thread of its own, and may go at any time.
namespace SoundCard {
bool Open(void (*render)(float* samples, int frames), std::string& error); // left and right in turn, at Sound::RATE
void Close();
bool IsOpen();
void SetPaused(bool paused);
bool Watch(double dt); // once a frame; looks for another one when it is gone. True: sound comes out elsewhere now
} // namespace SoundCard
