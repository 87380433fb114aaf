#include "core/ui/BannerArea.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include <algorithm>

// Ends its canvas where a banner ad begins, scaled down if too little height is left. Keeps the child "SafeArea" clear of notches
// and rounded corners.
class CanvasHelper : public Component {
public:
    void Wake() override {
        safeAreaPanel = object->Find("SafeArea");
        Update();
    }

    void Update() override {
        Vec screen{float(Screen::Width()), float(Screen::Height())};
        float banner = BannerArea::heightDevideWidth * screen.x;
        Vec room = Vec{screen.x, screen.y - banner} * (1 / Canvas::PixelsPerUnit());
        float scale = std::min(1.f, room.y / Canvas::REFERENCE.y);
        object->size = room * (1 / scale);
        object->scale = Vec{scale, scale} * (1 / Canvas::UNITS);
        object->at.y = banner / Canvas::PixelsPerUnit() / 2 / Canvas::UNITS;
        if (!safeAreaPanel) return;
        Rect safe = Screen::SafeArea();
        float height = screen.y - banner;
        safeAreaPanel->anchorLow = {safe.low.x / screen.x, std::max(0.f, safe.low.y - banner) / height};
        safeAreaPanel->anchorHigh = {safe.high.x / screen.x, (safe.high.y - banner) / height};
    }

private:
    Ref<SceneObject> safeAreaPanel;
};

COMPONENT(CanvasHelper, Component);
