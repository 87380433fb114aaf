#pragma once
#include "engine/Component.h"

// Commands by which clips and triggers of a stage change the battle: its view, speed, health, singers and sounds.
//     "events": [[0.5, "SetCameraZoom", "1.2:0.5:InOutSine"], [2, "ChangeBfHealth", -3]]
// A text can hold several values, separated by colons. Without a battle, as in previews of a stage, most commands do nothing.
class AnimationTool : public Component {
public:
    void Describe(Fields& fields) override;

private:
    // ---- commands. They call `act`, the ones of InBattle only while a battle has a stage
    template <auto act, class A> void InBattle(A given);
    template <auto act> void InBattle();
    template <auto act, class A> void Anywhere(A given) { act(given); }

    void StopMusic();
    void RandomPosition(std::string corners); // moves this object between two corners in the world: "-2,1,0:2,1,0"
    void RandomRotation(std::string corners); // degrees around x, y and z; only z turns a flat object
};
