#pragma once
#include <string>
#include <vector>

// The sound device. Without a sound card everything is rendered into memory, exactly as long as each frame lasts.
namespace Sound {
bool Open(bool isSilent, std::string& error);
void Close();
void Step(double dt);
void SetPaused(bool paused); // the application is in the background
void SetMasterVolume(float volume);
void SetGroupVolume(const std::string& group, float volume);
float GroupVolume(const std::string& group);
const std::vector<float>& LastFrame(); // left and right in turn; only in a silent run
constexpr int RATE = 44100;
} // namespace Sound
