#pragma once
#include "engine/sound/AudioSource.h"

// Sounds that play to their end by themselves, even if the object that started them is gone.
namespace OneShots {
void Play(Asset<AudioClip> clip, float volume, float pitch, const std::string& group, Ref<AudioSource> starter);
bool IsAnyFrom(const AudioSource* starter); // a sound that this source has started is still playing
void StopAllFrom(const AudioSource* starter);
void Step();  // once a frame: updates volumes, removes sounds that have ended
void Close(); // ends all sounds
} // namespace OneShots
