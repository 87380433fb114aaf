#pragma once
#include "engine/Asset.h"
#include <string>
#include <vector>

class AudioClip;
class Fields;

// A step of a dance: a clip of the singer's animator.
struct AnimationData {
    std::string animationName;
    float time = 0; // seconds since the start of the singer's loops

    void Describe(Fields& fields);
};

// What a singer of the beat-maker plays and dances: several loops, one after another in one sound, and steps in time with them.
struct MusicLoopData {
    Asset<AudioClip> musicLoops;
    std::vector<AnimationData> animationDatas; // steps of the dance, in order of time

    void Describe(Fields& fields);
};
