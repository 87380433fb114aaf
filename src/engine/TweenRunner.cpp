/*
 * Keeps the started tweens in one list and moves them on with each Step. StepTo turns a tween's
 * time into a round and a part of that round, Apply turns the part into a value, and a sequence
 * passes its time on to its parts the same way. Ending or killing a tween just sets isDead. The
 * state stays in the list until the next Step has gone through it, so callbacks may start and kill
 * tweens meanwhile.
 */
#include "engine/TweenRunner.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include <algorithm>

static std::vector<std::unique_ptr<Tween::State>> running;

// With 10 swings, a quarter of the way gives sin(2.5 pi) = 1 and left = 0.75, so the value stands
// three quarters of `end` away from `start`.
void Tween::State::Swing(float part) {
    float left = 1 - part, turn = part * swings * 3.1415927f;
    float x = std::sin(turn), y = swingsAllAround ? std::sin(turn * 1.37f + 1) : x; // y out of step with x leads all around
    value[0] = start[0] + (left > 0 ? end[0] * x * left : 0);
    value[1] = start[1] + (left > 0 ? end[1] * y * left : 0);
}

// The start value is read here, at the first call, so a delayed tween begins with what the value
// is by then.
void Tween::State::Apply(float part) {
    if (!hasBegun && value) std::copy(value, value + count, start.begin());
    hasBegun = true;
    for (auto& p : parts) p->StepTo(part * seconds);
    if (swings > 0) return Swing(part);
    float t = Eased(ease, part);
    // At part 1 the end value is copied, since start + (end - start) may miss it by a rounding
    // error.
    for (int i = 0; value && i < count; i++) value[i] = part == 1 ? end[i] : start[i] + (end[i] - start[i]) * t;
    if (set) set(part == 1 ? end[0] : start[0] + (end[0] - start[0]) * t);
}

void Tween::State::StepTo(double now) {
    now -= delay;
    if (now < 0) {
        if (hasBegun && value) Apply(0); // a sequence runs backwards, and has come to before this part's beginning
        return;
    }
    // Three rounds of 2 seconds are over at 6. At 5, rounds is 2.5: round 2, half done.
    bool isOver = loops >= 0 && now >= double(seconds) * loops - 1e-5; // tolerance, since sums of floats are never exact
    int presentRound = std::max(loops, 1) - 1;
    float part = 1;
    if (!isOver) {
        double rounds = seconds > 0 ? now / seconds : 0;
        presentRound = int(rounds);
        part = float(rounds - presentRound);
    }
    if (presentRound != round) {
        for (auto& p : parts) {
            p->StepTo(isBackAndForth && round % 2 ? 0 : seconds); // finishes the round before
            p->hasEnded = false;
        }
        round = presentRound;
    }
    Apply(isBackAndForth && round % 2 ? 1 - part : part);
    if (!isOver || hasEnded) return;
    // Set before the call, so that onEnd isn't called again when a sequence steps an ended part
    // once more.
    hasEnded = true;
    if (onEnd) onEnd();
}

// Moves a tween to this time. An exception is logged, and ends the tween.
static void Guard(Tween::State& tween, double now) {
    try {
        tween.StepTo(now);
    } catch (const std::exception& error) {
        LogError("a tween ended early: ", error.what());
        tween.isDead = true;
    }
    if (tween.hasEnded) tween.isDead = true;
}

void TweenRunner::Start(std::unique_ptr<Tween::State> tween) {
    tween->startFrame = Time::frame;
    Tween::State& t = *tween;
    // May move the list's pointers, but not the states they point to, so `t` stays valid.
    running.push_back(std::move(tween));
    if (t.seconds <= 0 && t.delay <= 0) Guard(t, 0);
}

void TweenRunner::Step() {
    // Goes by index up to the old count, because onEnd may append tweens to the list.
    for (std::size_t i = 0, count = running.size(); i < count; i++) {
        Tween::State& t = *running[i];
        if (t.hasTarget && !t.target) t.isDead = true;
        if (t.isDead || t.startFrame == Time::frame) continue; // the first frame shows the start value
        t.time += t.isRealTime ? Time::realDt : Time::dt;
        Guard(t, t.time);
    }
    std::erase_if(running, [](auto& t) { return t->isDead; });
}

void TweenRunner::KillAll() {
    for (auto& t : running) t->isDead = true;
}

void KillTweens(const Entity* who, bool complete) {
    // Null would match every tween that has no id.
    if (!who) return;
    for (std::size_t i = 0, count = running.size(); i < count; i++) {
        Tween::State& t = *running[i];
        bool isMeant = t.target == who || t.id == who ||
                       std::ranges::any_of(t.parts, [who](auto& p) { return p->target == who || p->id == who; });
        if (!isMeant || t.isDead) continue;
        // Marked first, so that a KillTweens within onEnd passes over this tween.
        t.isDead = true;
        if (complete) Guard(t, t.delay + double(t.seconds) * std::max(t.loops, 1));
    }
}
