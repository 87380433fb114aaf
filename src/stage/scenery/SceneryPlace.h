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

// On a wide screen it stands further from the middle, beside the notes that pass over the stage: a singer, his shadow, his light.
class StandsApart : public Component {
public:
    float way = 0; // units from where it was made

    void Start() override { Update(); }
    void Update() override;
};

// Draws what its object shows in this order.
class AutoSetSortingOrderLayer : public Component {
public:
    int sortingOrder = 0;

    void Describe(Fields& fields) override;
    void Start() override;
};
