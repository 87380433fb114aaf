#pragma once
#include "engine/ClassInfo.h"
#include "engine/Vec.h"
#include <memory>
#include <string>
#include <vector>

class Canvas;
class Graphic;

// A thing in a scene, on the stage or in a menu: a place, a rectangle, components and children. Its fields may be set at any
// time.
class SceneObject : public Entity {
public:
    // Measured from the parent's pivot or, if the parent has a rectangle, from the anchors in it. If these differ, the rectangle
    // stretches with the space between them.
    Vec at, scale{1, 1};
    float angle = 0; // degrees, counter-clockwise
    Vec size;        // of the rectangle; where the anchors stretch it, what is added to the stretch
    // 0 to 1: the pivot within the object's rectangle, the anchors within the parent's.
    Vec pivot{0.5f, 0.5f}, anchorLow{0.5f, 0.5f}, anchorHigh{0.5f, 0.5f};
    std::string name, tag;

    explicit SceneObject(std::string name = {}, SceneObject* parent = nullptr); // without a parent it is a template
    ~SceneObject() override;

    // ---- Activity. Components wake and are enabled or disabled before SetActive returns.
    void SetActive(bool active);
    bool IsActive() const { return isActive; }         // its own flag, as set by SetActive
    bool IsActiveInScene() const { return isInScene; } // it and all objects above it are active
    bool IsTemplate() const;                           // it, or an object above, is only there to be cloned

    // ---- The tree
    SceneObject* Parent() const { return parent; }
    const std::vector<std::unique_ptr<SceneObject>>& Children() const { return children; }
    SceneObject* Root();
    void SetParent(SceneObject* parent, bool keepsWorldPlace = false);
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // siblings with a higher index are drawn on top
    void PutFirst() { SetSiblingIndex(0); }
    void PutLast() { SetSiblingIndex(1 << 30); }
    SceneObject* Find(std::string_view path); // "Box/Title", "..", "." or "/Hud/Pause" from the root; null: nothing is there
    std::string Path() const;                 // from the root, for log lines

    SceneObject* Clone(SceneObject* parent); // copies a template or live object, with its own active flag
    void Destroy();                          // at the end of this frame
    void DestroyNow();

    // ---- Components
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }
    template <class T> T* Get() const { return static_cast<T*>(GetAs(&TypeKey<T>::key)); }
    template <class T> T* GetBelow(bool inactiveToo = false) { // the first one, here or below
        T* found = nullptr;
        EachBelow(&TypeKey<T>::key, inactiveToo, [&](void* c) { return found = static_cast<T*>(c), false; });
        return found;
    }
    template <class T> std::vector<T*> GetAllBelow(bool inactiveToo = false) {
        std::vector<T*> found;
        EachBelow(&TypeKey<T>::key, inactiveToo, [&](void* c) { return found.push_back(static_cast<T*>(c)), true; });
        return found;
    }
    template <class T> T* GetAbove() const { // the nearest one, here or above
        for (const SceneObject* o = this; o; o = o->parent)
            if (T* found = o->Get<T>()) return found;
        return nullptr;
    }
    template <class T> T* Add();       // it wakes at once if the object is active
    void Remove(Component* component); // destroys it at once

    // ---- Place in the world
    Matrix World() const;
    Vec WorldAt() const { return World().at; }
    void SetWorldAt(Vec place);
    Vec LocalAt() const; // from the parent's pivot, whatever the anchors are
    void SetLocalAt(Vec place);
    Vec RectSize() const; // `size`, plus what the anchors add
    Rect LocalRect() const;

    // ---- Drawing
    std::uint8_t layer = 0; // see Layers
    bool clips = false;     // children are cut off at its rectangle
                            // The object's Graphic component; null: it has none.
    Graphic* graphic = nullptr;
    Canvas* canvas = nullptr;

    void* As(const char* typeKey) override;

private:
    friend class Lifecycle;
    friend class Cloner;
    friend class Gathering;
    friend class TemplateBuilder;
    void* GetAs(TypeId type) const;
    bool EachBelow(TypeId type, bool inactiveToo, const std::function<bool(void*)>& visit);
    Component* MakeComponent(const ClassInfo& info);
    Component* AddOf(const ClassInfo& info);
    Matrix LocalMatrix() const;

    bool isActive = true, isInScene = false, isMarkedTemplate = false, isDoomed = false, isSceneRoot = false;
    SceneObject* parent = nullptr;
    std::vector<std::unique_ptr<SceneObject>> children;
    std::vector<std::unique_ptr<Component>> components;
};
