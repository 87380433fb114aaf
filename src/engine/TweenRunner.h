#pragma once
#include "engine/Tween.h"
#include <array>
#include <vector>

// What a tween or a sequence of tweens does, and how far it has come.
struct Tween::State : Pooled {
    State(Ref<Entity> target, float seconds) : target(target), hasTarget(bool(target)), seconds(seconds) {}

    Ref<Entity> target, id;
    bool hasTarget;              // false: the tween was made without a target, and needs none
    bool isRealTime = false;     // whether the tween goes on while game time stands still
    bool isBackAndForth = false; // every second round runs backwards
    bool hasBegun = false;       // `start` has been read from the value
    bool hasEnded = false;       // the end value is reached, and `onEnd` was called
    bool isDead = false;         // the next Step deletes this state
    float seconds;               // length of a round
    float delay = 0;             // seconds before the first round
    Ease ease = Ease::OUT_QUAD;
    int loops = 1; // number of rounds; -1: endless

    float* value = nullptr;         // the first of `count` numbers in a row within the target; null: `set` takes the value
    int count = 1;                  // 1 for a float, 2 for a Vec
    std::function<void(float)> set; // takes the value if `value` is null
    std::array<float, 2> start{}, end{};
    int swings = 0;               // above 0: the value swings around `start`, by `end` at most
    bool swingsAllAround = false; // false: the value swings along a line

    std::vector<std::unique_ptr<State>> parts; // the tweens of a sequence
    int round = 0;                             // number of the present round, from 0
    Callback onEnd;

    double time = 0;              // seconds since the tween was started
    std::uint32_t startFrame = 0; // frame in which the tween was started

    void StepTo(double now); // now: seconds since the tween was started
    void Apply(float part);  // part: how much of the present round is over, 0 to 1

private:
    void Swing(float part);
};

// Moves the started tweens on, frame by frame.
class TweenRunner {
public:
    static void Start(std::unique_ptr<Tween::State> tween);
    static void Step();
    static void KillAll();
};
