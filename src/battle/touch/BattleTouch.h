#pragma once
#include "engine/Vec.h"
#include <vector>

// What a finger does in a battle, and when.
struct BattleTouch {
    enum Phase : int {
        BEGAN,
        MOVED,
        ENDED,
        RESTING // the finger came down while the song stood still: it can hold notes, but not press them
    };
    double time = 0; // seconds of the song
    int finger = 0;  // from 0 to FINGERS - 1
    Phase phase = BEGAN;
    Vec at; // place in the world of the notes, in units
};

class Battle;

// The source of touches in a battle: the player's fingers, a recording, or a bot.
class TouchSource {
public:
    static constexpr int FINGERS = 20; // numbered from 0

    virtual ~TouchSource() = default;
    // Adds the touches since the last call, up to the song time `until`, in their order.
    virtual void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) = 0;
    virtual void Wait() {} // called in frames in which the song stands still
};
