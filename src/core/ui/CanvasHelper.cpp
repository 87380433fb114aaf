#include "engine/Component.h"
#include "engine/platform/Screen.h"

// Keeps the child "SafeArea" of its canvas clear of notches and rounded corners.
class CanvasHelper : public Component {
public:
    void Wake() override {
        safeAreaPanel = object->Find("SafeArea");
        Update();
    }
    void Update() override {
        if (!safeAreaPanel) return;
        Vec part{1 / float(Screen::Width()), 1 / float(Screen::Height())};
        safeAreaPanel->anchorLow = Screen::SafeArea().low * part;
        safeAreaPanel->anchorHigh = Screen::SafeArea().high * part;
    }

private:
    Ref<SceneObject> safeAreaPanel;
};
COMPONENT(CanvasHelper, Component);
