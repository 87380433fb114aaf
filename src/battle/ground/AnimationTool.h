#pragma once
#include "engine/Component.h"

// The words by which clips and triggers of a stage change the battle on it: its view, speed and health, who sings, what is heard.
//     "events": [[0.5, "SetCameraZoom", "1.2:0.5:InOutSine"], [2, "ChangeBfHealth", -3]]
// A text holds several values with colons between them. Without a battle, as where a stage is only looked at, what would change
// it does nothing.
class AnimationTool : public Component {
public:
    void Describe(Fields& fields) override;

private:
    template <auto act, class A> void InBattle(A given);
    template <auto act> void InBattle();
    template <auto act, class A> void Anywhere(A given) { act(given); }

    void StopMusic();
    void RandomPosition(std::string corners); // of its object, in the world: "-2,1,0:2,1,0"
    void RandomRotation(std::string corners); // degrees
};
