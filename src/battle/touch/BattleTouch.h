#pragma once
#include "engine/Vec.h"
#include <vector>

// What a finger does in a battle, with the moment of the song at which it does it.
struct BattleTouch {
    enum Phase : int {
        BEGAN,
        MOVED,
        ENDED,
        RESTING // it has come down while the song stood still: it holds, but presses nothing
    };
    double time = 0; // seconds of the song
    int finger = 0;  // a small number
    Phase phase = BEGAN;
    Vec at; // on the stage
};

class GameController;

// Where the touches of a battle come from: the player's fingers, a recording, or a bot.
class TouchSource {
public:
    static constexpr int FINGERS = 20; // numbered from 0

    virtual ~TouchSource() = default;
    virtual void Read(const GameController& battle, double until,
                      std::vector<BattleTouch>& touches) = 0; // in order of their time
    virtual void Wait() {}                                    // a frame in which the song stands still
};
