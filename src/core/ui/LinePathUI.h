#pragma once
#include "core/util/SceneObjectPool.h"
#include "engine/Colour.h"

class Image;

// A path of straight bars from point to point, which run along or upright: a slanting one would be a box.
class LinePathUI : public Component {
public:
    Ref<Image> linePrefab;      // one bar
    Ref<SceneObject> container; // what the points are measured in, from its pivot
    std::vector<Vec> points;
    float minThickness = 5;

    void Describe(Fields& fields) override;
    void AddPoint(Vec position) { points.push_back(position); }
    void DrawLines();
    void DeleteAllLines();
    void SetColor(Colour colour); // of the bars that are drawn

private:
    void DrawSegment(Vec a, Vec b);
    SceneObjectPool linePool;
};
