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
Ease EaseByName(std::string_view name); // "OutQuad" is OUT_QUAD; empty and unknown names are LINEAR, and unknown ones are logged

// Changes a value over time: MoveY(toast, 50, 2.5f).OnEnd(this, &Toast::OnComplete). A tween begins at the end of the statement,
// with the value of that moment, and ends early when its target is destroyed. A tween of 0 seconds ends at once.
class Tween {
public:
    Tween(Ref<Entity> target, float& value, float end, float seconds); // value: a member of the target
    Tween(Ref<Entity> target, Vec& value, Vec end, float seconds);
    Tween(Ref<Entity> target, std::function<void(float)> set, float start, float end, float seconds);
    Tween(Tween&&) noexcept;
    ~Tween(); // starts the tween, unless a sequence has taken it

    Tween&& With(Ease ease) &&;                             // the default is OUT_QUAD
    Tween&& After(float seconds) &&;                        // lets the tween begin so much later
    Tween&& Loops(int times, bool backAndForth = false) &&; // times: -1 for ever
    Tween&& InRealTime() &&;
    Tween&& Id(Ref<Entity> id) &&; // another entity by which KillTweens finds the tween
    Tween&& OnEnd(Callback call) &&;
    template <class C> Tween&& OnEnd(C* who, void (C::*call)()) && {
        return std::move(*this).OnEnd([who = Ref<C>(who), call] {
            if (who) (who.Get()->*call)();
        });
    }

    struct State;

private:
    friend class Sequence;
    friend Tween Swing(Ref<Entity>, Vec&, Vec, float, int, bool);
    std::unique_ptr<State> state;
};

Tween MoveX(Ref<SceneObject> object, float x, float seconds);
Tween MoveY(Ref<SceneObject> object, float y, float seconds);
Tween MoveTo(Ref<SceneObject> object, Vec at, float seconds);
Tween MoveWorldTo(Ref<SceneObject> object, Vec at, float seconds);
Tween ScaleTo(Ref<SceneObject> object, Vec scale, float seconds);
Tween Turn(Ref<SceneObject> object, float angle, float seconds); // angle: degrees at the end, counter-clockwise
Tween Fade(Ref<Graphic> graphic, float alpha, float seconds);
// Punch and Shake swing a value around its present one, ever less, and end there. strength: how far it swings at first.
Tween Punch(Ref<Entity> target, Vec& value, Vec strength, float seconds, int swings = 10); // swings along a line
Tween Shake(Ref<Entity> target, Vec& value, Vec strength, float seconds, int swings = 10); // swings in all directions
Tween ShakeAngle(Ref<SceneObject> object, float degrees, float seconds, int swings = 10);
Tween CallAfter(Ref<Entity> owner, float seconds, Callback call); // not called if the owner is destroyed before

// Tweens one after another, which can be repeated as a whole. A sequence begins at the end of the statement, as a tween does.
class Sequence {
public:
    explicit Sequence(Ref<Entity> target);
    Sequence(Sequence&&) noexcept;
    ~Sequence();
    Sequence&& Then(Tween tween) &&; // begins once all that was added before has ended
    Sequence&& Pause(float seconds) &&;
    Sequence&& Loops(int times, bool backAndForth = false) &&;

private:
    std::unique_ptr<Tween::State> state;
};

// Ends all tweens with this target or id. complete: they first reach their end value and call OnEnd.
void KillTweens(const Entity* targetOrId, bool complete = false);
