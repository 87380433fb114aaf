#pragma once
#include "engine/sound/Sound.h"

// The short sounds of menus and play. They follow the volume of their group, which the player sets.
namespace SoundEffects {
constexpr char GROUP[] = "effects";

inline void Play(const std::string& name) { Sound::PlayOnce("Audio/" + name, 1, GROUP); }
inline void Play(const Asset<AudioClip>& clip) { Sound::PlayOnce(clip, 1, GROUP); }
} // namespace SoundEffects
