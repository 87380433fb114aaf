#pragma once
#include "engine/Callback.h"
#include "engine/Ref.h"
#include "engine/Vec.h"
#include <functional>

class Graphic;
class SceneObject;

enum class Ease : int {
    LINEAR,
    IN_SINE,
    OUT_SINE,
    IN_OUT_SINE,
    IN_QUAD,
    OUT_QUAD,
    IN_OUT_QUAD,
    IN_CUBIC,
    OUT_CUBIC,
    IN_OUT_CUBIC,
    IN_QUART,
    OUT_QUART,
    IN_OUT_QUART,
    IN_QUINT,
    OUT_QUINT,
    IN_OUT_QUINT,
    IN_EXPO,
    OUT_EXPO,
    IN_OUT_EXPO,
    IN_CIRC,
    OUT_CIRC,
    IN_OUT_CIRC,
    IN_ELASTIC,
    OUT_ELASTIC,
    IN_OUT_ELASTIC,
    IN_BACK,
    OUT_BACK,
    IN_OUT_BACK,
    IN_BOUNCE,
    OUT_BOUNCE,
    IN_OUT_BOUNCE
};
float Eased(Ease ease, float t);
Ease EaseByName(std::string_view name); // "OutQuad". No name is LINEAR, and so is an unknown one, which is told

// A value that changes over time: MoveY(toast, 50, 2.5f).OnEnd(this, &Toast::OnComplete). It starts at the end of the statement,
// goes with its target, and takes the value that it finds then. One of 0 seconds applies and ends at once.
class Tween {
public:
    Tween(Ref<Entity> target, float& value, float end, float seconds); // the value lies in the target
    Tween(Ref<Entity> target, Vec& value, Vec end, float seconds);
    Tween(Ref<Entity> target, std::function<void(float)> set, float start, float end, float seconds);
    Tween(Tween&&) noexcept;
    ~Tween(); // starts it, unless a sequence has taken it

    Tween&& With(Ease ease) &&; // else OUT_QUAD
    Tween&& After(float seconds) &&;
    Tween&& Loops(int times, bool backAndForth = false) &&; // -1: endless
    Tween&& InRealTime() &&;
    Tween&& Id(Ref<Entity> id) &&; // to kill it by, besides the target
    Tween&& OnEnd(Callback call) &&;
    template <class C> Tween&& OnEnd(C* who, void (C::*call)()) && {
        return std::move(*this).OnEnd([who = Ref<C>(who), call] {
            if (who) (who.Get()->*call)();
        });
    }

    struct State;

private:
    friend class Sequence;
    friend Tween Swing(Ref<Entity>, Vec&, Vec, float, int, float);
    std::unique_ptr<State> state;
};

Tween MoveX(Ref<SceneObject> object, float x, float seconds);
Tween MoveY(Ref<SceneObject> object, float y, float seconds);
Tween MoveTo(Ref<SceneObject> object, Vec at, float seconds);
Tween MoveWorldTo(Ref<SceneObject> object, Vec at, float seconds);
Tween ScaleTo(Ref<SceneObject> object, Vec scale, float seconds);
Tween Turn(Ref<SceneObject> object, float angle, float seconds); // to any angle: 360 is a full turn
Tween Fade(Ref<Graphic> graphic, float alpha, float seconds);
// These swing around the present value and come back to it. Strength in the value's own units.
Tween Punch(Ref<Entity> target, Vec& value, Vec strength, float seconds, int swings = 10, float elasticity = 1); // there and back
Tween Shake(Ref<Entity> target, Vec& value, Vec strength, float seconds, int swings = 10);                       // all around
Tween ShakeAngle(Ref<SceneObject> object, float degrees, float seconds, int swings = 10);
Tween CallAfter(Ref<Entity> owner, float seconds, Callback call); // with its owner gone it isn't called

// Tweens in a fixed order, which can be repeated as a whole. Starts like a tween.
class Sequence {
public:
    explicit Sequence(Ref<Entity> target);
    Sequence(Sequence&&) noexcept;
    ~Sequence();
    Sequence&& Then(Tween tween) &&; // after all so far
    Sequence&& Pause(float seconds) &&;
    Sequence&& Loops(int times, bool backAndForth = false) &&;

private:
    std::unique_ptr<Tween::State> state;
};

// Ends all tweens with this target or id; with `complete` they first take their end value and call what waits for their end.
void KillTweens(const Entity* targetOrId, bool complete = false);
