#pragma once
#include "engine/sound/AudioSource.h"

// Plays short sounds, at most `maxSources` at once. If all sources are busy, the first source breaks off its sound.
class SoundPool : public Component {
public:
    std::string group; // name of the volume that the sounds follow
    std::size_t maxSources = 6;

    // A `volume` above 0 replaces the group's.
    void Play(const Asset<AudioClip>& clip, float volume, float pitch = 1);

private:
    AudioSource* Take();
    std::vector<Ref<AudioSource>> sources;
};
