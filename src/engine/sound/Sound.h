#pragma once
#include "engine/Event.h"
#include "engine/sound/AudioClip.h"

// All that is heard. Without a sound card everything is rendered into memory, exactly as long as each frame lasts.
namespace Sound {
constexpr int RATE = 44100;

bool Open(bool isSilent, std::string& error); // without a sound card the run is silent too, with a warning
void Close();
void Step(double dt);
void SetPaused(bool paused); // the application is in the background

// What is heard of a sound is the product of its own volume, its group's and the master volume. 0 to 1.
void SetMasterVolume(float volume);
void SetGroupVolume(const std::string& group, float volume);
float GroupVolume(const std::string& group); // 1 until it is set

// At once and to its end, on top of all else.
void PlayOnce(Asset<AudioClip> clip, float volume = 1, const std::string& group = {});
void PlayOnce(const std::string& path, float volume = 1, const std::string& group = {}); // of the content: "Audio/clickText"

inline Event<> onDeviceChanged; // headphones were put in or pulled, a sound card has come or gone; what plays goes on

const std::vector<float>& LastFrame(); // left and right in turn; only in a silent run
bool IsSilent();
double LastStep(); // seconds that sounds have moved on in this frame; 0 while paused
} // namespace Sound
