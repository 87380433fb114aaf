#include "engine/Component.h"

// Two groups of buttons beside the lanes. A stage shows them when it needs them.
class TapAreaGroupButton : public Component {
public:
    Ref<SceneObject> groupButtonLeft, groupButtonRight;

    void Describe(Fields& fields) override {
        fields(FIELD(groupButtonLeft))(FIELD(groupButtonRight));
        fields.Command("SetGroupLeftActive", &TapAreaGroupButton::SetGroupLeftActive);
        fields.Command("SetGroupRightActive", &TapAreaGroupButton::SetGroupRightActive);
    }

    void Wake() override {
        SetGroupLeftActive(false);
        SetGroupRightActive(false);
    }

    void SetGroupLeftActive(bool isActive) { SetShown(groupButtonLeft, isActive); }

    void SetGroupRightActive(bool isActive) { SetShown(groupButtonRight, isActive); }
};

COMPONENT(TapAreaGroupButton, Component);
