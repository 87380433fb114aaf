#pragma once
#include "engine/Component.h"
#include "match/ActiveBoostState.h"

class Slider;
class Text;

// A button that makes the next song easier in one way, for an ad.
class BoostItem : public Component {
public:
    using BoostType = ActiveBoostState::Boost;

    BoostType boostType = ActiveBoostState::Health;
    Ref<SceneObject> gInUse;
    Ref<Text> txtInfo;  // how much it changes; may be missing
    Ref<Slider> slider; // of the speed boost: its factor. Its parent is shown once it is in use

    static bool IsAvailable(BoostType type); // in the present mode of play

    void OnBtnClick();
    void OnSliderValueChange();

    void Describe(Fields& fields) override;
    void OnEnabled() override { ShowState(); }

private:
    void ShowState();
    void ToggleSlider();
};
