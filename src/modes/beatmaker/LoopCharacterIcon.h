#pragma once
#include "engine/Colour.h"
#include "engine/Component.h"

class Image;
class LoopCharacter;
class LoopCharacterSlot;

// The face of a singer. A touch brings the singer onto the stage, the next one takes them off.
class LoopCharacterIcon : public Component {
public:
    enum IconState : int { UnSelected, Selected };

    Ref<LoopCharacter> character, swapCharacter; // templates of this singer for the present theme and for the other one
    Ref<Image> icon;
    Ref<Image> on, off;            // the card behind the face
    Colour colour;                 // stands for the singer's kind of sound
    Ref<LoopCharacterSlot> inSlot; // the singer's place on the stage; none: not on the stage

    void Describe(Fields& fields) override;
    void Start() override { UpdateState(); }

    IconState State() const { return inSlot ? Selected : UnSelected; }
    void OnClick();
    void OnSelect();
    void OnUnSelect();
    void SwapCharacter(); // the theme has changed: the singer's counterpart takes the same place; without one, the singer leaves

private:
    void UpdateState();
};
