#pragma once
#include "engine/Component.h"
#include "match/ActiveBoostState.h"

class Slider;
class Text;

// A button for one boost, which makes the next song easier in return for an ad.
class BoostItem : public Component {
public:
    using BoostType = ActiveBoostState::Boost;

    BoostType boostType = ActiveBoostState::Health;
    Ref<SceneObject> gInUse;
    Ref<Text> txtInfo;  // the boost's factor; optional
    Ref<Slider> slider; // only of the speed boost, to choose its factor; its parent object is its panel

    static bool IsAvailable(BoostType type); // in the current game mode

    void OnBtnClick();
    void OnSliderValueChange();

    void Describe(Fields& fields) override;
    void OnEnabled() override { ShowState(); }

private:
    void ShowState();
    void ToggleSlider();
};
