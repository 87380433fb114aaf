#pragma once
#include "engine/Asset.h"

class AudioClip;
class SoundPool;

// The short sounds of menus and play: SoundEffects::Play("confirmMenu"). They are as loud as the player wants them, unless they
// are given a volume of their own.
namespace SoundEffects {
constexpr char GROUP[] = "effects";

void Play(const std::string& name, float volume = 0); // of the content's "Audio/"
void Play(const Asset<AudioClip>& clip, float pitch = 1);
SoundPool& Pool(); // they are played by
} // namespace SoundEffects
