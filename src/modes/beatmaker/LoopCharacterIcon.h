#pragma once
#include "engine/Colour.h"
#include "engine/Component.h"

class Image;
class LoopCharacter;
class LoopCharacterSlot;

// The face of a singer, who comes onto the stage at a touch and leaves it at the next one.
class LoopCharacterIcon : public Component {
public:
    enum IconState : int { UnSelected, Selected };

    Ref<LoopCharacter> character, swapCharacter; // templates: of the present theme, and of the other one
    Ref<Image> icon;                             // his face
    Ref<Image> on, off;                          // the card behind it
    Colour colour;                               // of his kind of sound
    Ref<LoopCharacterSlot> inSlot;               // where he stands

    void Describe(Fields& fields) override;
    void Start() override { UpdateState(); }

    IconState State() const { return inSlot ? Selected : UnSelected; }
    void OnClick();
    void OnSelect();
    void OnUnSelect();
    void SwapCharacter(); // the theme has changed: his counterpart takes over, in the same place. Without one he leaves

private:
    void UpdateState();
};
