#include "engine/Component.h"
#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/Tween.h"

// Small movements for objects that need no clip of their own.

// Sways from side to side, or up and down, around its anchor.
class MovingLopUI : public Component {
public:
    float range = 3; // units to each side
    float speed = 2; // radians a second; a whole swing has 2 pi
    bool isHorizontal = true;

    void Describe(Fields& fields) override { fields(FIELD(range))(FIELD(speed))(FIELD(isHorizontal)); }

    void OnEnabled() override { phase = Random::Between(0, 1) / speed; }

    void Update() override {
        (isHorizontal ? object->at.x : object->at.y) = range * float(std::cos((Time::game + phase) * speed));
    }

private:
    float phase = 0; // seconds; random, so that neighbours don't sway alike
};

COMPONENT(MovingLopUI, Component);

// Turns a symbol while the player has to wait.
class Spinner : public Component {
public:
    Ref<SceneObject> Progress;
    float RotationSpeed = 100; // degrees a second, counter-clockwise

    void Describe(Fields& fields) override { fields(FIELD(Progress))(FIELD(RotationSpeed)); }

    void Update() override { Progress->angle += RotationSpeed * Time::realDt; }
};

COMPONENT(Spinner, Component);

// Turns its object round and round.
class RotationLoop : public Component {
public:
    float timePerLoop = 10; // seconds

    void Describe(Fields& fields) override { fields(FIELD(timePerLoop)); }

    void Start() override { Turn(object, object->angle + 360, timePerLoop).With(Ease::LINEAR).Loops(-1); }
};

COMPONENT(RotationLoop, Component);

// Shakes now and then, to be noticed.
class ShakeRandom : public Component {
public:
    float minTime = 3, maxTime = 6; // seconds between two shakes: one random time in this range, drawn at the start
    float timeShake = 1;
    float strengthRotate = 70; // degrees

    void Describe(Fields& fields) override { fields(FIELD(minTime))(FIELD(maxTime))(FIELD(timeShake))(FIELD(strengthRotate)); }

    void Start() override {
        Sequence(this).Pause(Random::Between(minTime, maxTime)).Then(ShakeAngle(object, strengthRotate, timeShake)).Loops(-1);
    }
};

COMPONENT(ShakeRandom, Component);

// Stays inactive once any object above it has been inactive.
class HideOnDisable : public Component {
public:
    void OnDisabled() override { object->SetActive(false); }
};

COMPONENT(HideOnDisable, Component);
