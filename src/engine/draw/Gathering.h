#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/Graphic.h"

// Walks through the active objects of the scene and puts what can be seen in the order in which it is drawn.
class Gathering {
public:
    void Collect(bool withControls = false); // also those that are only an area
    void Paint(Painter& painter);
    SceneObject* FindOnCanvas(Vec pixel, const std::function<bool(SceneObject&)>& isMeant) const; // the topmost one there

private:
    struct Item {
        Matrix world;
        SceneObject* object;
        int clip; // in `clips`; -1: none
    };
    struct Clip {
        Matrix world;
        Rect rect;
        int outer;
    };
    struct Above { // what an object passes on to those below it
        Matrix world;
        Vec size, pivot;
        std::uint64_t sheet = 0; // that of the canvas, as it stands in `order`; 0: on the stage
        int clip = -1;
    };
    void Walk(SceneObject& object, const Above& above);
    bool IsWanted(const SceneObject& object) const;
    std::size_t FindCurtain() const; // the place in `order` of the topmost area that hides the whole screen behind it; 0: none
    void PaintItems(Painter& painter, const Matrix& toPixels, const Camera* camera, std::size_t first = 0); // none: canvases
    Rect PixelsOf(const Clip& clip, const Matrix& toPixels) const;

    std::vector<Item> items;
    std::vector<Clip> clips;
    std::vector<std::uint64_t> order; // from the top bits on: order of the canvas, canvas, order, place in `items`
    std::vector<Camera*> cameras;     // by depth
    std::uint64_t sheets = 0;
    bool hasControls = false;
};
