#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"

// Keeps an object of the canvas at the height of the border between two players.
class OnBorder : public Component {
public:
    Ref<SceneObject> border;
    Ref<Camera> main; // the camera that shows the border

    void Describe(Fields& fields) override { fields(FIELD(border))(FIELD(main)); }

    void LateUpdate() override {
        Vec at = Canvas::ToPixels().Inverse() * (main->ToPixels() * border->WorldAt());
        object->SetWorldAt({object->WorldAt().x, at.y});
    }
};

COMPONENT(OnBorder, Component);
