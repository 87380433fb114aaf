#pragma once
#include "engine/Component.h"

// Sizes its object so that the screen's left edge falls on one of its points, however wide the screen is.
class FitLeftPointToScreen : public Component {
public:
    Ref<SceneObject> leftPoint;
    float padding = 0; // units from that point on

    void Describe(Fields& fields) override;
    void Start() override;
};

// Draws what its object shows in this order.
class AutoSetSortingOrderLayer : public Component {
public:
    int sortingOrder = 0;

    void Describe(Fields& fields) override;
    void Start() override;
};
