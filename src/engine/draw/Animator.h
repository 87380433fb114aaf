#pragma once
#include "engine/Component.h"

struct AnimatorController;

// Moves the parts below its object by the clips of a controller. Clips hold distances from the pose in which the parts were made, so a part
// may be drawn or placed anew without touching them. Triggers lead to a state from anywhere.
class Animator : public Component {
public:
    Asset<AnimatorController> controller;
    float speed = 1;

    void Describe(Fields& fields) override;
    void Wake() override;
    void OnEnabled() override;

    void SetTrigger(const std::string& name); // of several in one frame the last holds
    void ResetTrigger(const std::string& name);
    void SetFloat(const std::string& name, float value);
    float GetFloat(const std::string& name) const;
    bool HasParameter(const std::string& name) const; // exactly this name
    void Play(const std::string& state, float at = 0); // at: 0 to 1 of its length
    const std::string& State() const;
    float StateTime() const; // 0 to 1, above 1 after the first round
    void SetController(Asset<AnimatorController> other);

    static void StepAll(); // after the frame's tweens
};
