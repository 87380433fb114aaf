#include "engine/Component.h"
#include "engine/platform/Input.h"

// Shows its children while the player uses a keyboard.
class KeyHint : public Component {
public:
    void OnEnabled() override { Update(); }

    void Update() override {
        for (auto& child : object->Children()) child->SetActive(Input::IsAtKeyboard());
    }
};

COMPONENT(KeyHint, Component);
