/*
 * Describes animations and hands them to TweenRunner. A Tween is a builder: its constructor makes
 * a State, chained calls adjust it, and the destructor passes it on, so a tween starts when the
 * last builder holding it ends. The free functions are ready-made tweens. A Sequence takes over
 * the States of its parts and shifts their delays so that they follow one another, then starts as
 * a whole in the same way.
 */
#include "engine/Tween.h"
#include "engine/Log.h"
#include "engine/TweenRunner.h"
#include "engine/draw/Graphic.h"
#include <algorithm>

// ---- easings
static float Bounce(float t) {
    // Four parabolas that meet at 1, since N is D squared: at t = 1 / D the first gives 1, and the
    // second gives 0.25 + 0.75. The lowest points rise from 0 to 0.984375, so each bounce is
    // smaller.
    constexpr float N = 7.5625f, D = 2.75f;
    auto arc = [](float t, float lowest) { return N * t * t + lowest; };
    if (t < 1 / D) return arc(t, 0);
    if (t < 2 / D) return arc(t - 1.5f / D, 0.75f);
    if (t < 2.5f / D) return arc(t - 2.25f / D, 0.9375f);
    return arc(t - 2.625f / D, 0.984375f);
}

static float EasedIn(Ease in, float t) { // in: one of the IN members
    constexpr float BACK = 1.70158f;
    switch (in) {
    case Ease::IN_SINE: return 1 - std::cos(t * 1.5707963f);
    case Ease::IN_QUAD: return t * t;
    case Ease::IN_CUBIC: return t * t * t;
    case Ease::IN_QUART: return t * t * t * t;
    case Ease::IN_QUINT: return t * t * t * t * t;
    // The power is still about 0.001 at t = 0, so the start is set to 0 to avoid a jump.
    case Ease::IN_EXPO: return t > 0 ? std::exp2(10 * t - 10) : 0;
    // max keeps the root defined if t is rounded to slightly above 1.
    case Ease::IN_CIRC: return 1 - std::sqrt(std::max(0.f, 1 - t * t));
    case Ease::IN_ELASTIC: return t > 0 && t < 1 ? -std::exp2(10 * t - 10) * std::sin((t * 10 - 10.75f) * 2.0943951f) : t;
    // Runs backwards first: about -0.088 at t = 0.5.
    case Ease::IN_BACK: return t * t * ((BACK + 1) * t - BACK);
    // Bounce is written as an OUT curve, so it is turned round here, and Eased turns it back for
    // OUT.
    default: return 1 - Bounce(1 - t);
    }
}

// The members OUT and IN_OUT are made of the IN before them.
float Eased(Ease ease, float t) {
    if (ease == Ease::LINEAR) return t;
    // Relies on the order of Ease: from 1 on, members come in threes. Value 5 gives form 1, and
    // the IN before it is 4.
    int form = (int(ease) - 1) % 3; // 0: IN, 1: OUT, 2: IN_OUT
    Ease in = Ease(int(ease) - form);
    if (form == 0) return EasedIn(in, t);
    if (form == 1) return 1 - EasedIn(in, 1 - t);
    // Each half runs the IN curve at double speed and half height, the second one mirrored. With
    // IN_QUAD, 0.25 gives 0.125 and 0.75 gives 0.875.
    return t < 0.5f ? EasedIn(in, t * 2) / 2 : 1 - EasedIn(in, 2 - t * 2) / 2;
}

Ease EaseByName(std::string_view name) {
    // Case doesn't matter, but underscores are skipped only in the member, so "IN_OUT_SINE" as a
    // name finds nothing.
    auto isSame = [&](std::string_view member) { // compares OUT_QUAD with "OutQuad"
        std::size_t i = 0;
        for (char c : member) {
            if (c == '_') continue;
            if (i == name.size() || std::toupper(name[i++]) != c) return false;
        }
        return i == name.size() && i > 0;
    };
    for (std::size_t i = 0; i < NAMES_OF<Ease>.size(); i++)
        if (isSame(NAMES_OF<Ease>[i])) return Ease(i);
    // An empty name gives LINEAR without a warning.
    if (!name.empty()) LogWarning("there is no easing \"", name, "\"; expected one like \"InOutSine\"");
    return Ease::LINEAR;
}

// ---- making tweens
static std::unique_ptr<Tween::State> Values(Ref<Entity> target, float* value, const float* end, int count, float seconds) {
    auto made = std::make_unique<Tween::State>(target, seconds);
    // Only the pointer is kept, so the value has to live as long as the tween may use it, as a
    // member of `target` does.
    made->value = value;
    made->count = count;
    std::copy(end, end + count, made->end.begin());
    return made;
}

Tween::Tween(Ref<Entity> target, float& value, float end, float seconds) : state(Values(target, &value, &end, 1, seconds)) {}
// Takes a Vec as two floats in a row, so y must lie directly behind x.
Tween::Tween(Ref<Entity> target, Vec& value, Vec end, float seconds) : state(Values(target, &value.x, &end.x, 2, seconds)) {}

Tween::Tween(Ref<Entity> target, std::function<void(float)> set, float start, float end, float seconds)
    : state(std::make_unique<State>(target, seconds)) {
    state->set = std::move(set);
    state->start[0] = start;
    state->end[0] = end;
    // There is no value to read a start from, so it is given here and the tween counts as begun.
    state->hasBegun = true;
}

Tween::Tween(Tween&&) noexcept = default;

// A move leaves `state` null, so of all the builders a tween passes through, only the last one
// starts it.
Tween::~Tween() {
    if (state) TweenRunner::Start(std::move(state));
}

// Returns the same temporary by reference, so use the result within the expression or move it into
// a Tween.
Tween&& Tween::With(Ease ease) && {
    state->ease = ease;
    return std::move(*this);
}

Tween&& Tween::After(float seconds) && {
    state->delay = seconds;
    return std::move(*this);
}

Tween&& Tween::Loops(int times, bool backAndForth) && {
    state->loops = times;
    state->isBackAndForth = backAndForth;
    return std::move(*this);
}

Tween&& Tween::InRealTime() && {
    state->isRealTime = true;
    return std::move(*this);
}

Tween&& Tween::Id(Ref<Entity> id) && {
    state->id = id;
    return std::move(*this);
}

Tween&& Tween::OnEnd(Callback call) && {
    state->onEnd = std::move(call);
    return std::move(*this);
}

Tween MoveX(Ref<SceneObject> o, float x, float seconds) { return {o, o->at.x, x, seconds}; }
Tween MoveY(Ref<SceneObject> o, float y, float seconds) { return {o, o->at.y, y, seconds}; }
Tween MoveTo(Ref<SceneObject> o, Vec at, float seconds) { return {o, o->at, at, seconds}; }

Tween MoveWorldTo(Ref<SceneObject> o, Vec at, float seconds) {
    // The start is taken when this is called, so even after a delay the object sets out from where
    // it was then.
    return {o, [o, at, start = o->WorldAt()](float t) { o->SetWorldAt(start + (at - start) * t); }, 0, 1, seconds};
}

Tween ScaleTo(Ref<SceneObject> o, Vec scale, float seconds) { return {o, o->scale, scale, seconds}; }
Tween Turn(Ref<SceneObject> o, float angle, float seconds) { return {o, o->angle, angle, seconds}; }
Tween Fade(Ref<Graphic> g, float alpha, float seconds) { return {g, g->colour.a, alpha, seconds}; }

Tween Swing(Ref<Entity> target, Vec& value, Vec strength, float seconds, int swings, bool isAllAround) {
    // `strength` goes where other tweens have their end value: it tells how far to swing, not
    // where to arrive.
    Tween made(target, value, strength, seconds);
    made.state->swings = swings;
    made.state->swingsAllAround = isAllAround;
    made.state->ease = Ease::LINEAR;
    return made;
}

Tween Punch(Ref<Entity> target, Vec& value, Vec strength, float seconds, int swings) {
    return Swing(target, value, strength, seconds, swings, false);
}

Tween Shake(Ref<Entity> target, Vec& value, Vec strength, float seconds, int swings) {
    return Swing(target, value, strength, seconds, swings, true);
}

Tween ShakeAngle(Ref<SceneObject> o, float degrees, float seconds, int swings) {
    auto turn = [o, start = o->angle, degrees, swings](float part) {
        // Each swing is half a sine wave, and the width shrinks to 0, so the angle returns to
        // `start`. With 10 degrees and 4 swings, an eighth of the way gives 10 * 0.875 = 8.75
        // degrees.
        o->angle = start + degrees * (1 - part) * std::sin(part * swings * 3.1415927f);
    };
    return Tween(o, turn, 0, 1, seconds).With(Ease::LINEAR);
}

Tween CallAfter(Ref<Entity> owner, float seconds, Callback call) {
    // The setter is empty, so the tween only lets its time pass before the call.
    return Tween(owner, nullptr, 0, 1, seconds).OnEnd(std::move(call));
}

// ---- sequences
Sequence::Sequence(Ref<Entity> target) : state(std::make_unique<Tween::State>(target, 0.f)) { state->ease = Ease::LINEAR; }

Sequence::Sequence(Sequence&&) noexcept = default;

Sequence::~Sequence() {
    if (state) TweenRunner::Start(std::move(state));
}

Sequence&& Sequence::Then(Tween tween) && {
    Tween::State& part = *tween.state;
    part.delay += state->seconds;
    // After 2 seconds, a tween with delay 0.5 that runs 1 second 3 times begins at 2.5 and ends at
    // 5.5. Fewer than one loop counts as one, and max keeps the length if the part ends earlier
    // than those before it.
    state->seconds = std::max(state->seconds, part.delay + part.seconds * std::max(1, part.loops));
    // Taking the state keeps the tween's destructor from starting this part on its own.
    state->parts.push_back(std::move(tween.state));
    return std::move(*this);
}

Sequence&& Sequence::Pause(float seconds) && {
    // Adds no part: the next Then just begins later, and a pause at the end makes the sequence, or
    // each of its loops, last longer.
    state->seconds += seconds;
    return std::move(*this);
}

Sequence&& Sequence::Loops(int times, bool backAndForth) && {
    state->loops = times;
    state->isBackAndForth = backAndForth;
    return std::move(*this);
}
