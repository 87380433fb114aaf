#pragma once
#include "engine/Component.h"
#include "engine/draw/AnimatorController.h"

// Plays a controller's clips on the parts below its object. Clips hold distances from the pose in which the parts were made, so
// parts may be moved or redrawn without changing clips. An animator that is enabled again begins with the controller's first
// state, or with the one that Play has asked for meanwhile.
class Animator : public Component {
public:
    Asset<AnimatorController> controller;
    float speed = 1;
    bool isRealTime = false; // the parts also move while the game is paused

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;
    void OnDisabled() override;

    // Begins the trigger's state in this frame's StepAll, even if that state is playing already. The last trigger of a frame
    // wins.
    void SetTrigger(const std::string& name);
    void SetFloat(const std::string& name, float value);
    float GetFloat(const std::string& name) const; // 1 until SetFloat was called for this name
    // Whether there is a trigger, or a float used by a state, with exactly this name.
    bool HasParameter(const std::string& name) const;
    // Begins a state at once, without a fade if it is playing already. at: 0 to 1 of the state's length.
    void Play(const std::string& state, float at = 0);
    const std::string& State() const;
    float StateTime() const; // lengths of the state that have been played: 2.5 in the middle of a loop's third round
    void SetController(Asset<AnimatorController> other);

    static void StepAll(); // called after the frame's tweens

private:
    struct Channel { // a part's property that a track moves
        Ref<SceneObject> part;
        float made = 0;           // the property's value before any clip moved the part
        Asset<Sprite> madeSprite; // the part's sprite before any clip replaced it
        float change = 0;         // what clips add to `made` at present, or for scale and alpha, multiply it by
        float changeAtEntry = 0;  // value of `change` when the present state began
        void Describe(Fields& fields);
    };
    void Bind();
    void Begin();
    void Enter(int state);
    void SetTime(float seconds);
    void Step(float dt);
    bool FireEvents();
    void Pose();
    // share: 0 to 1, how far the part has come from the last state's pose to the curve.
    void Move(std::size_t channel, const AnimatorController::Curve& curve, float share);

    // One for each track of the controller. Describe names them, so that the clone of a moving puppet knows the original pose.
    std::vector<Channel> channels;
    std::map<std::string, float> floats;
    int state = 0;
    int triggeredState = -1;   // index of the state that the next StepAll begins; -1: the present one goes on
    std::size_t nextEvent = 0; // index in the present state's events
    float time = 0;            // seconds into the present state's clip
    float sinceEntry = 0;      // seconds since the present state began
    int finishedRounds = 0;    // how often the present state's loop has been played to its end
    std::uint32_t jumps = 0;   // number of calls of SetTime; shows whether an event or a woken component has begun another state
    bool isPlayedWhileOff = false; // Play was called while the animator was disabled
    bool isAtStart = true;         // the next StepAll shows the present state where it begins, without moving on
    bool isSettled = false;        // the fade from the last state is over
};
