#pragma once
#include "engine/Tween.h"
#include <array>
#include <vector>

struct Tween::State : Pooled {
    State(Ref<Entity> target, float seconds) : target(target), hasTarget(bool(target)), seconds(seconds) {}

    Ref<Entity> target, id;
    bool hasTarget, isRealTime = false, isBackAndForth = false, hasBegun = false, hasEnded = false, isDead = false;
    float seconds, delay = 0;
    Ease ease = Ease::OUT_QUAD;
    int loops = 1;

    float* value = nullptr; // `count` numbers in a row within the target; null: `set` takes the value
    int count = 1;
    std::function<void(float)> set;
    std::array<float, 2> start{}, end{};
    int swings = 0;               // above 0: swings by `end` around `start`
    bool swingsAllAround = false; // false: along a line

    std::vector<std::unique_ptr<State>> parts; // the tweens of a sequence
    int round = 0;
    Callback onEnd;

    double time = 0;
    std::uint32_t startFrame = 0;

    void StepTo(double now); // now: seconds since it was started
    void Apply(float part);  // part: of a round, 0 to 1

private:
    void Swing(float part);
};

class TweenRunner {
public:
    static void Start(std::unique_ptr<Tween::State> tween);
    static void Step();
    static void Kill(const Entity* targetOrId, bool complete);
    static void KillAll();
};
