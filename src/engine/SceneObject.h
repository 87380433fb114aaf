#pragma once
#include "engine/ClassInfo.h"
#include "engine/Vec.h"
#include <memory>
#include <string>
#include <vector>

class Canvas;
class Graphic;

// A thing in a scene, on the stage or in a menu: a place, a rectangle, components and children. Fields may be set at any time.
class SceneObject : public Entity {
public:
    Vec at; // the pivot's distance from the anchors; from the parent's pivot if the parent has no size
    Vec scale{1, 1};
    float angle = 0; // degrees, counter-clockwise
    Vec size;        // width and height of the rectangle, without the distance between the anchors
    // The point of the rectangle that `at` places, and around which the object turns: {0, 0} is the lower left corner.
    Vec pivot{0.5f, 0.5f};
    // Two points of the parent's rectangle, from {0, 0} to {1, 1}. If they differ, the object grows with the parent.
    Vec anchorLow{0.5f, 0.5f}, anchorHigh{0.5f, 0.5f};
    std::string name, tag;

    explicit SceneObject(std::string name = {}, SceneObject* parent = nullptr); // no parent: the object is a template
    ~SceneObject() override;

    // ---- Activity. Components wake and are enabled or disabled before SetActive returns.
    void SetActive(bool active);
    bool IsActive() const { return isActive; }         // as set by SetActive, even if an object above is inactive
    bool IsActiveInScene() const { return isInScene; } // the object and all above it are active, and none is a template
    bool IsTemplate() const;                           // the object, or one above it, is only there to be cloned

    // ---- The tree
    SceneObject* Parent() const { return parent; }
    const std::vector<std::unique_ptr<SceneObject>>& Children() const { return children; }
    SceneObject* Root();
    void SetParent(SceneObject* parent, bool keepsWorldPlace = false); // parent null: the scene's root
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // siblings with a higher index are drawn on top
    void PutFirst() { SetSiblingIndex(0); }
    void PutLast() { SetSiblingIndex(1 << 30); }
    SceneObject* Find(std::string_view path); // "Box/Title", "..", "." or "/Hud/Pause" from the root; null: nothing is there
    std::string Path() const;                 // all names from the root on, for log lines

    SceneObject* Clone(SceneObject* parent); // copies all components and children, too; parent null: the scene's root
    void Destroy();                          // at the end of this frame
    void DestroyNow();

    // ---- Components
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }
    template <class T> T* Get() const { return static_cast<T*>(GetAs(TYPE_ID<T>)); }
    template <class T> T* GetBelow(bool inactiveToo = false) { // the first T of the object and all below; null: none
        T* found = nullptr;
        EachBelow(TYPE_ID<T>, inactiveToo, [&](void* c) {
            found = static_cast<T*>(c);
            return false;
        });
        return found;
    }
    template <class T> std::vector<T*> GetAllBelow(bool inactiveToo = false) {
        std::vector<T*> found;
        EachBelow(TYPE_ID<T>, inactiveToo, [&](void* c) {
            found.push_back(static_cast<T*>(c));
            return true;
        });
        return found;
    }
    template <class T> T* GetAbove() const { // the T of the object or the nearest one above; null: none
        for (const SceneObject* o = this; o; o = o->parent)
            if (T* found = o->Get<T>()) return found;
        return nullptr;
    }
    template <class T> T* Add();       // wakes the new component at once if the object is active
    void Remove(Component* component); // destroys the component at once
    Entity* PartAs(TypeId type);       // the object itself or its first component of this type; null: neither

    // ---- Place in the world
    Matrix World() const;
    Vec WorldAt() const { return World().at; }
    void SetWorldAt(Vec place);
    Vec LocalAt() const; // the pivot's distance from the parent's pivot, whatever the anchors are
    void SetLocalAt(Vec place);
    Vec RectSize() const; // `size`, plus the distance between the anchors
    Rect LocalRect() const;

    // ---- Drawing
    std::uint8_t layer = 0;     // an id of Layers; cameras choose objects by their layers
    bool clips = false;         // the object's rectangle cuts off its children
    Graphic* graphic = nullptr; // the object's Graphic component; null: none
    Canvas* canvas = nullptr;   // the object's Canvas component; null: none

    void* As(TypeId type) override;

private:
    friend class Lifecycle;
    friend class Cloner;
    friend class Gathering;
    friend class TemplateBuilder;
    void* GetAs(TypeId type) const;
    // Visits the components of this type in this object and below, until `visit` gives false.
    bool EachBelow(TypeId type, bool inactiveToo, const std::function<bool(void*)>& visit);
    Component* MakeComponent(const ClassInfo& info);
    Component* AddOf(const ClassInfo& info);
    Matrix LocalMatrix() const;

    bool isActive = true, isInScene = false, isMarkedTemplate = false, isDoomed = false, isSceneRoot = false;
    SceneObject* parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children;
    std::vector<std::unique_ptr<Component>> components;
};
