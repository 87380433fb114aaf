#pragma once
#include "stage/cast/Character.h"

struct MusicLoopData;

// A singer of the beat-maker. He dances to his own loop, and is dimmed for as long as he isn't heard.
class LoopCharacter : public Character {
public:
    Asset<MusicLoopData> musicLoop;

    void Describe(Fields& fields) override;
    void PlayAnimationLoop(double from, double to); // the steps of this stretch of his loops, in seconds
    void SetMute(bool isMute);
};
