#pragma once
#include "engine/sound/AudioSource.h"

// Plays short sounds on a few sources, so that however many are asked for, only so many are heard at once. While all are busy,
// the first one is cut off.
class SoundPool : public Component {
public:
    std::string group; // whose volume the sounds follow
    std::size_t maxSources = 6;

    // A volume above 0 counts in place of the group's.
    void Play(const Asset<AudioClip>& clip, float volume = 0, float pitch = 1);

private:
    AudioSource* Take();
    std::vector<Ref<AudioSource>> sources;
};
