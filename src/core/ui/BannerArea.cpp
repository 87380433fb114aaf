/*
 * Makes room for a banner at the bottom of the screen: when the banner's ratio changes, Update
 * resizes this area, lifts the listed panels and then tells listeners.
 */
#include "core/ui/BannerArea.h"
#include "engine/ui/Canvas.h"

COMPONENT(BannerArea, Component);

void BannerArea::Describe(Fields& fields) {
    fields(FIELD(listReposition))(FIELD(onSizeChanged))(FIELD(onShowBanner))(FIELD(onHideBanner));
}

void BannerArea::Wake() {
    ins = this;
    object->PutLast();
}

static float Height() { // in canvas units, with a margin that remains without a banner
    // A ratio of 0.15 on a canvas 1000 wide gives 160.
    return std::trunc(BannerArea::heightDevideWidth * Canvas::SizeInUnits().x) + 10;
}

void BannerArea::Lift(SceneObject& panel) {
    // The top edge stays in place and only the bottom moves: a panel from -50 to 50 with its pivot
    // at 0.5 and a Height of 10 gets the size 40 at 30.
    float bottom = panel.at.y - panel.size.y * panel.pivot.y, top = bottom + panel.size.y; // measured from the anchors
    bottom = Height();
    panel.size.y = top - bottom;
    panel.at.y = bottom + panel.size.y * panel.pivot.y;
}

void BannerArea::Update() {
    if (lastAppliedRatio == heightDevideWidth) return;
    lastAppliedRatio = heightDevideWidth;
    object->size.y = Height() - object->at.y;
    for (auto& panel : listReposition)
        if (panel) Lift(*panel);
    onSizeChanged.Raise();
    (heightDevideWidth > 0 ? onShowBanner : onHideBanner).Raise();
}
