#pragma once
#include "engine/Component.h"

class Text;

// The button of the current event. Hidden while there is no event, or while promotion banners lead there.
class RegularEventButtonController : public Component {
public:
    Ref<Text> eventNameText, eventDescriptionText; // texts of the event; may be missing
    Ref<SceneObject> rewardMark;                   // shown while the event has rewards to collect

    void OnClick(); // selects the event; the button then opens its scene

    void Describe(Fields& fields) override;
    void Start() override;

private:
    void UpdateInfo();
};
