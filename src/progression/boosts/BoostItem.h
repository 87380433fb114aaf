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
    Ref<Text> txtInfo;  // shows the boost's factor; may be missing
    Ref<Slider> slider; // chooses the factor of the speed boost, in a panel of its own; none for other boosts

    static bool IsAvailable(BoostType type); // false: the boost would have no effect in the current game mode

    void OnBtnClick();
    void OnSliderValueChange();

    void Describe(Fields& fields) override;
    void OnEnabled() override { ShowState(); }

private:
    void ShowState();
    void ToggleSlider();
};
