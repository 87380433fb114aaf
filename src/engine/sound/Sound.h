#pragma once
#include "engine/Event.h"
#include <string>
#include <vector>

// All sound. Without a sound card it is rendered into memory, exactly as much as each frame lasts.
namespace Sound {
constexpr int RATE = 44100;

bool Open(bool isSilent, std::string& error); // without a sound card the run is silent, too, with a warning
void Close();
void Step(double dt);
void SetPaused(bool paused); // call it when the application goes to the background or comes back

// A sound is played at its own volume times that of its group times the master volume. All are 0 to 1.
void SetMasterVolume(float volume);
void SetGroupVolume(const std::string& group, float volume);
float GroupVolume(const std::string& group); // 1 by default

// Headphones were plugged in or out, or a sound card has appeared or gone. Sounds play on.
inline Event<> onDeviceChanged;

const std::vector<float>& LastFrame(); // samples of the last frame, left and right in turn; only filled in silent runs
bool IsSilent();
double LastStep(); // seconds by which sounds have advanced in this frame; 0 while paused
} // namespace Sound
