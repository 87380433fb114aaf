#pragma once
#include "engine/Asset.h"

class AudioClip;
class SoundPool;

// The short sounds of menus and play: SoundEffects::Play("confirmMenu").
namespace SoundEffects {
constexpr char GROUP[] = "effects"; // name of the volume that the player sets for these sounds

// Plays a sound from the content's folder "Audio/". A `volume` above 0 replaces the one that the player has set.
void Play(const std::string& name, float volume = 0);
void Play(const Asset<AudioClip>& clip, float pitch = 1);
SoundPool& Pool();
} // namespace SoundEffects
