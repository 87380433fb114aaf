#pragma once
#include "stage/IBeatTickReceiver.h"
#include "stage/triggers/AnimationTrigger.h"

// Sets off its animators on each beat: loudspeakers, lamps, whatever else moves with the music.
class AnimationTick : public AnimationTrigger, public IBeatTickReceiver {
public:
    void Tick(int) override { Trigger(); }
};
