#pragma once
#include "engine/Component.h"
#include "engine/platform/Input.h"

class DoTrigger;

// Sets off its triggers by a key, for trying out a stage.
class ButtonTrigger : public Component {
public:
    std::vector<Ref<DoTrigger>> listTrigger;
    Input::Key key = Input::A;

    void Describe(Fields& fields) override;
    void Update() override;
};
