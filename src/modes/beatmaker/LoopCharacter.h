#pragma once
#include "stage/cast/Character.h"

struct MusicLoopData;

// A singer of the beat-maker. Singers dance to their own loops, and are dimmed while they are muted.
class LoopCharacter : public Character {
public:
    Asset<MusicLoopData> musicLoop;

    void Describe(Fields& fields) override;
    void PlayAnimationLoop(double from, double to); // dances the steps between these times of the singer's loops, in seconds
    void SetMute(bool isMute);
};
