#pragma once
#include "engine/Component.h"

class Graphic;

// Fades something out. Then it is inactive, and has its own colours again.
class FadeAway : public Component {
public:
    static void Hide(SceneObject& thing);
    static void Show(SceneObject& thing); // also while it still fades out

    void LateUpdate() override; // after everything else that sets colours
    void OnDisabled() override { End(); }

private:
    struct Part {
        Ref<Graphic> graphic;
        float alpha, shown; // the graphic's own alpha; its alpha at this moment of the fade
    };
    void End();

    std::vector<Part> parts; // empty while nothing fades
    float opacity = 0;       // from 1 to 0 during the fade
};
