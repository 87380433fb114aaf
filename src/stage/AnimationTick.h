#pragma once
#include "stage/AnimationTrigger.h"
#include "stage/IBeatTickReceiver.h"

// Sets off its animators on each beat: loudspeakers, lamps, whatever else moves with the music.
class AnimationTick : public AnimationTrigger, public IBeatTickReceiver {
public:
    void Tick(int) override { Trigger(); }
};
