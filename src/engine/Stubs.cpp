// Stands in until the parts exist.
#include "engine/data/Settings.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Graphic.h"
#include "engine/platform/Screen.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Sound.h"
void Sound::Step(double) {}
void Sound::SetPaused(bool) {}
void AudioSource::StepAll() {}
void Animator::StepAll() {}
void Settings::Step(double) {}
Result Settings::Save() { return {}; }
#include "engine/data/Files.h"
void Files::Open(const std::string&) {}
void Settings::Open(const std::string&) {}
bool Sound::Open(bool, std::string&) { return true; }
void Sound::Close() {}
