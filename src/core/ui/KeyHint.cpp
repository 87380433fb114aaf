#include "engine/Component.h"
#include "engine/platform/Input.h"

// What lies below it is there while the player uses keys.
class KeyHint : public Component {
public:
    void OnEnabled() override { Update(); }
    void Update() override {
        for (auto& child : object->Children()) child->SetActive(Input::IsAtKeyboard());
    }
};
COMPONENT(KeyHint, Component);
