#pragma once
#include "engine/Component.h"

class Graphic;

// Fades an object out. Afterwards the object is inactive, and has its own colours again.
class FadeAway : public Component {
public:
    static void Hide(SceneObject& thing);
    static void Show(SceneObject& thing); // activates the object, and ends its fade

    void LateUpdate() override; // the fade comes after everything else that sets colours
    void OnDisabled() override { End(); }

private:
    struct Part {
        Ref<Graphic> graphic;
        float alpha; // the graphic's own alpha, without the fade
        float shown; // the graphic's alpha at this moment of the fade
    };
    void End();

    std::vector<Part> parts; // empty while nothing fades
    float opacity = 0;       // from 1 to 0 during the fade
};
