#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Colour.h"

class Image;

// A path of bars from point to point. Its lines must be horizontal or vertical: a slanting bar would be a box.
class LinePathUI : public Component {
public:
    Ref<Image> linePrefab;      // copied for each bar
    Ref<SceneObject> container; // parent of the bars; points are measured from its pivot
    std::vector<Vec> points;
    float minThickness = 5;

    void Describe(Fields& fields) override;
    void AddPoint(Vec position) { points.push_back(position); }
    void DrawLines();
    void DeleteAllLines();
    void SetColor(Colour colour); // colours the bars that are drawn; later ones have the colour of linePrefab

private:
    void DrawSegment(Vec a, Vec b);
    SceneObjectPool linePool;
};
