#pragma once
#include "engine/Component.h"

class Graphic;

// Takes something out of sight, but not within a frame. Then it is inactive, and looks as before.
class FadeAway : public Component {
public:
    static void Hide(SceneObject& thing);
    static void Show(SceneObject& thing); // also one that is still on its way

    void LateUpdate() override; // whatever else colours its parts has done so
    void OnDisabled() override { End(); }

private:
    struct Part {
        Ref<Graphic> graphic;
        float alpha, shown; // its own, and what is left of it
    };
    void End();

    std::vector<Part> parts; // none: it isn't leaving
    float left = 0;          // of its sight, 0 to 1
};
