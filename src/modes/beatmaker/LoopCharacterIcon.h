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

    Ref<LoopCharacter> character, swapCharacter; // templates of the singer for the present theme and for the other one
    Ref<Image> icon;
    Ref<Image> on, off;            // cards behind the face, for singers on the stage and for others
    Colour colour;                 // colour of the card, which stands for the singer's kind of sound
    Ref<LoopCharacterSlot> inSlot; // the singer's place on the stage; none: the singer isn't there

    void Describe(Fields& fields) override;
    void Start() override { UpdateState(); }

    IconState State() const { return inSlot ? Selected : UnSelected; }
    void OnClick();
    void OnSelect();
    void OnUnSelect();
    // Follows a change of theme: the singer's counterpart takes the same place. Without one, the singer leaves.
    void SwapCharacter();

private:
    void UpdateState();
};
