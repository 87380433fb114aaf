#pragma once
#include "engine/Component.h"
#include "engine/draw/AnimatorController.h"

// Plays a controller's clips on the parts below its object. Clips hold distances from the pose in which the parts were made, so
// parts may be moved or redrawn without changing clips. Enabled again, it starts over, or with what was played meanwhile.
class Animator : public Component {
public:
    Asset<AnimatorController> controller;
    float speed = 1;
    bool isRealTime = false; // also moves while the game is paused

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // Also restarts its state. Of several triggers in a frame the last one wins.
    void SetTrigger(const std::string& name);
    void SetFloat(const std::string& name, float value);
    float GetFloat(const std::string& name) const; // 1 until it is set
    // Whether there is a trigger, or a float used by a state, with exactly this name.
    bool HasParameter(const std::string& name) const;
    // at: 0 to 1 of the state's length. Doesn't fade if the state is playing already.
    void Play(const std::string& state, float at = 0);
    const std::string& State() const;
    float StateTime() const; // 0 to 1, in later rounds of a loop above 1
    void SetController(Asset<AnimatorController> other);

    static void StepAll(); // called after the frame's tweens

private:
    struct Channel { // a part's property that a track moves
        Ref<SceneObject> part;
        float made = 0; // value before any clip moved it
        Asset<Sprite> madeSprite;
        float now = 0, before = 0; // distance from `made` now, and when the present state began
        void Describe(Fields& fields);
    };
    void Bind();
    void Begin();
    void Enter(int state);
    void MoveTo(float seconds);
    void Step(float dt);
    bool FireEvents();
    void Pose();
    void Move(std::size_t channel, const AnimatorController::Curve& curve, float share);

    std::vector<Channel> channels; // part of Describe, so that the clone of a moving puppet knows the original pose
    std::map<std::string, float> floats;
    int state = 0, next = -1;  // next: asked for by a trigger; -1: none
    std::size_t nextEvent = 0; // index in the state's events
    float time = 0, sinceEntry = 0;
    int rounds = 0;
    std::uint32_t changes = 0; // how often the state was changed, by anybody
    bool isAsked = false;      // Play was called while it was disabled
    bool isFresh = true;       // the first frame of a state shows its beginning
    bool isSettled = false;    // the fade from the last state is over
};
