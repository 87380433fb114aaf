#pragma once
#include "engine/Asset.h"

class AudioClip;
class SoundPool;

// The short sounds of menus and play: SoundEffects::Play("confirmMenu"). They follow the player's volume setting, unless the call
// gives a volume.
namespace SoundEffects {
constexpr char GROUP[] = "effects";

void Play(const std::string& name, float volume = 0); // a sound in the content's "Audio/"
void Play(const Asset<AudioClip>& clip, float pitch = 1);
SoundPool& Pool();
} // namespace SoundEffects
