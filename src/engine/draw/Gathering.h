#pragma once
#include "engine/draw/Camera.h"
#include "engine/draw/Graphic.h"

// Finds all visible objects, and sorts them into the order in which they are drawn.
class Gathering {
public:
    void Collect(bool withControls = false); // withControls: also finds invisible controls, which are only an area to touch
    void Paint(Painter& painter);
    // Gives the topmost object at this pixel that is on a canvas and meant; null: there is none.
    SceneObject* FindOnCanvas(Vec pixel, const std::function<bool(SceneObject&)>& isMeant) const;

private:
    struct Item {
        Matrix world;
        SceneObject* object;
        int clip; // index into `clips` of the area beyond which the object is cut off; -1: none
    };
    struct Clip { // the rectangle of an object that cuts off what is below it in the tree
        Matrix world;
        Rect rect;
        int outer; // index of the clip around this one; -1: none
    };
    struct Above { // what an object passes on to its children
        Matrix world;
        Vec size, pivot;
        std::uint64_t sheet = 0; // sort key of the canvas, as in `order`; 0: on the stage
        int clip = -1;
    };
    void Walk(SceneObject& object, const Above& above);
    bool IsWanted(const SceneObject& object) const;
    std::size_t FindCurtain() const; // index in `order` of the topmost area that covers the whole screen; 0: none
    // Paints what this camera sees; without a camera, what lies on canvases. first: index in `order` to begin with.
    void PaintItems(Painter& painter, const Matrix& toPixels, const Camera* camera, std::size_t first = 0);
    Rect PixelsOf(const Clip& clip, const Matrix& toPixels) const;

    std::vector<Item> items;
    std::vector<Clip> clips;
    // Sort keys; from the top bits: order of the canvas, canvas, order in it, index into `items`.
    std::vector<std::uint64_t> order;
    std::vector<Camera*> cameras; // sorted by depth
    std::uint64_t canvasCount = 0;
    bool wantsControls = false;
};
