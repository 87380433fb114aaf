#pragma once
#include "engine/sound/AudioSource.h"
#include "engine/sound/Voice.h"

// Sounds that are started and forgotten: they end by themselves, also when what started them is gone.
namespace OneShots {
void Play(Asset<AudioClip> clip, float volume, float pitch, const std::string& group, Ref<AudioSource> starter = nullptr);
bool IsAnyOf(const AudioSource* starter);
void StopAllOf(const AudioSource* starter);
void Step(); // volumes may have changed; what has ended goes
void Close();
} // namespace OneShots
