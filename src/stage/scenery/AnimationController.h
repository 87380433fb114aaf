#pragma once
#include "engine/Component.h"

class Animator;

// Plays clips of its object's animator on command, by name or by chance.
class AnimationController : public Component {
public:
    std::vector<std::string> animationClips; // for PlayRandomAnimation

    void Describe(Fields& fields) override;
    void Wake() override;
    void PlayAnimation(std::string clip);
    void PlayRandomAnimation();

private:
    Ref<Animator> animator;
};
