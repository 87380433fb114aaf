#pragma once
#include "engine/Component.h"

class Text;

// The way to the event that is on. It disappears while there is none, or while promotion banners lead there.
class RegularEventButtonController : public Component {
public:
    Ref<Text> eventNameText, eventDescriptionText; // may be missing
    Ref<SceneObject> rewardMark;                   // while rewards of it can be collected

    void OnClick(); // the event is the current one; its scene comes next

    void Describe(Fields& fields) override;
    void Start() override;

private:
    void UpdateInfo();
};
