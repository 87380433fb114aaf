#pragma once
#include "engine/ClassInfo.h"
#include "engine/Vec.h"
#include <memory>
#include <string>
#include <vector>

class Canvas;
class Graphic;

// A thing in a scene, on the stage as in a menu: a place, a rectangle, components and children. Its fields may be set at any
// time; what follows from them is worked out when it is asked for.
class SceneObject : public Entity {
public:
    // Measured from the parent's pivot. In a parent that has a rectangle, from the anchors there: one point, or a stretch between
    // two points that the rectangle follows.
    Vec at, scale{1, 1};
    float angle = 0; // degrees, counter-clockwise
    Vec size;        // of the rectangle; where the anchors stretch it, what it has more than the stretch
    Vec pivot{0.5f, 0.5f}, anchorLow{0.5f, 0.5f}, anchorHigh{0.5f, 0.5f}; // 0 to 1
    std::string name, tag;

    explicit SceneObject(std::string name = {}, SceneObject* parent = nullptr); // no parent: a template
    ~SceneObject() override;

    // ---- Activity. Components wake and are enabled or disabled before the call returns.
    void SetActive(bool active);
    bool IsActive() const { return isActive; }         // its own flag
    bool IsActiveInScene() const { return isInScene; } // all above it are active too
    bool IsTemplate() const;                           // it, or one above it, is only there to be cloned: it never wakes

    // ---- The tree
    SceneObject* Parent() const { return parent; }
    const std::vector<std::unique_ptr<SceneObject>>& Children() const { return children; }
    SceneObject* Root();
    void SetParent(SceneObject* parent, bool keepsWorldPlace = false);
    int SiblingIndex() const;
    void SetSiblingIndex(int index); // later ones are drawn on top
    void PutFirst() { SetSiblingIndex(0); }
    void PutLast() { SetSiblingIndex(1 << 30); }
    SceneObject* Find(std::string_view path); // "Box/Title", "..", "." or from the root "/Hud/Pause"; none when nothing is there
    std::string Path() const;                 // from the root, for log lines

    SceneObject* Clone(SceneObject* parent); // of a template or of a live object; starts active if the original's own flag is set
    void Destroy();                          // at the end of this frame's step
    void DestroyNow();

    // ---- Components
    const std::vector<std::unique_ptr<Component>>& Components() const { return components; }
    template <class T> T* Get() const { return static_cast<T*>(GetAs(&TypeKey<T>::key)); }
    template <class T> T* GetBelow(bool inactiveToo = false) { // here or below, the first one
        T* found = nullptr;
        EachBelow(&TypeKey<T>::key, inactiveToo, [&](void* c) { return found = static_cast<T*>(c), false; });
        return found;
    }
    template <class T> std::vector<T*> GetAllBelow(bool inactiveToo = false) {
        std::vector<T*> found;
        EachBelow(&TypeKey<T>::key, inactiveToo, [&](void* c) { return found.push_back(static_cast<T*>(c)), true; });
        return found;
    }
    template <class T> T* GetAbove() const { // here or above
        for (const SceneObject* o = this; o; o = o->parent)
            if (T* found = o->Get<T>()) return found;
        return nullptr;
    }
    template <class T> T* Add();       // wakes it at once if the object is active
    void Remove(Component* component); // at once

    // ---- Place in the world
    Matrix World() const;
    Vec WorldAt() const { return World().at; }
    void SetWorldAt(Vec place);
    Vec LocalAt() const; // from the parent's pivot, whatever the anchors
    void SetLocalAt(Vec place);
    Vec RectSize() const; // with the stretch
    Rect LocalRect() const;

    // ---- Drawing
    std::uint8_t layer = 0;     // see Layers
    bool clips = false;         // what is below it is cut off at its rectangle
    Graphic* graphic = nullptr; // its component of this kind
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
