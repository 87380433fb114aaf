#pragma once
#include "engine/Component.h"
#include "engine/draw/AnimatorController.h"

// Moves the parts below its object by the clips of a controller. Clips hold distances from the pose in which the parts were made,
// so a part may be drawn or placed anew without touching them. Triggers lead to a state from anywhere. Enabled anew, it starts
// over, or with what has been played meanwhile.
class Animator : public Component {
public:
    Asset<AnimatorController> controller;
    float speed = 1;
    bool isRealTime = false; // moves on while the game stands still

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override;

    void SetTrigger(const std::string& name); // of several in one frame the last holds; also starts the present state again
    void ResetTrigger(const std::string& name);
    void SetFloat(const std::string& name, float value);
    float GetFloat(const std::string& name) const;     // 1 until it is set
    bool HasParameter(const std::string& name) const;  // a trigger, or a float that a state uses; exactly this name
    void Play(const std::string& state, float at = 0); // at: 0 to 1 of its length; within the present state it doesn't fade
    const std::string& State() const;
    float StateTime() const; // 0 to 1, above 1 after the first round
    void SetController(Asset<AnimatorController> other);

    static void StepAll(); // after the frame's tweens

private:
    struct Channel { // what a track of the controller moves
        Ref<SceneObject> part;
        float made = 0; // as the part was before any clip
        Asset<Sprite> madeSprite;
        float now = 0, before = 0; // distance from that, and the one at which the state began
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

    std::vector<Channel> channels; // described, so that the clone of a moving puppet knows how it was made
    std::map<std::string, float> floats;
    int state = 0, next = -1; // next: by trigger
    std::size_t event = 0;    // the next one of the state
    float time = 0, sinceEntry = 0;
    int rounds = 0;
    std::uint32_t changes = 0; // of the state, from wherever
    bool isAsked = false;      // something was played while it was off
    bool isFresh = true;       // the state's first frame shows where it begins
    bool isSettled = false;    // nothing is left of earlier states
};
