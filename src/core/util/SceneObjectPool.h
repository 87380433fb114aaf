#pragma once
#include "engine/Component.h"

// Reuses objects that come and go many times a second, instead of making and destroying them each time.
class SceneObjectPool : public Entity {
public:
    Ref<SceneObject> original; // new clones copy this object
    std::vector<Ref<SceneObject>> freeObjects, inUseObjects;
    std::function<void(SceneObject*)> onCreated; // for each clone

    explicit SceneObjectPool(std::function<void(SceneObject*)> onCreated = {}) : onCreated(std::move(onCreated)) {}

    // Activates the object that has been free for longest. If none is free and the pool may grow, it makes a clone: beside the
    // objects in use, or else beside the original. Null if it may not grow, or has nothing to copy.
    SceneObject* Get(bool canGrow);
    void AddInUse(SceneObject* object); // one that the owner has made

    void Release(SceneObject* object); // doesn't change whether the object is active
    void Release(SceneObject* object, bool active);
    void ReleaseAll(); // also deactivates the objects

    void CreateFreeClone(SceneObject* original, SceneObject* parent);

private:
    SceneObject* TakeFree();
    bool Grow();
};

// On the root of a pooled object that gives itself back.
class PooledSceneObject : public Component {
public:
    Ref<SceneObjectPool> pool;
};
