#pragma once
#include "engine/Asset.h"
#include <string>
#include <vector>

class AudioClip;
class Fields;

// A step of a dance, by the name of a clip.
struct AnimationData {
    std::string animationName;
    float time = 0; // seconds from the start of the music

    void Describe(Fields& fields);
};

// What a singer of the beat-maker plays: his loops, which follow one another in one sound, and the steps that he dances to them.
struct MusicLoopData {
    Asset<AudioClip> musicLoops;
    std::vector<AnimationData> animationDatas; // in order of time

    void Describe(Fields& fields);
};
