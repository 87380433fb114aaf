#pragma once
#include "engine/Component.h"

// Sizes its object so that the screen's left edge falls on one of its points, however wide the screen is.
class FitLeftPointToScreen : public Component {
public:
    Ref<SceneObject> leftPoint;
    float padding = 0; // units between leftPoint and the screen's edge

    void Describe(Fields& fields) override;
    void Start() override;
};

// Moves its object away from the middle of wide screens, out of the way of the notes: singers, their shadows and lights.
class StandsApart : public Component {
public:
    float way = 0; // units by which the object has been moved

    void Start() override { Update(); }
    void Update() override;
};

// Sets the drawing order of its object.
class AutoSetSortingOrderLayer : public Component {
public:
    int sortingOrder = 0;

    void Describe(Fields& fields) override;
    void Start() override;
};
