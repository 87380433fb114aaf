#pragma once
#include "engine/Component.h"

// Reuses objects that come and go many times a second, instead of making and destroying them each time.
class SceneObjectPool : public Entity {
public:
    Ref<SceneObject> original; // what the pool clones; none: an object in use
    std::vector<Ref<SceneObject>> freeObjects, inUseObjects;
    std::function<void(SceneObject*)> onCreated; // called with each new clone; may be empty

    explicit SceneObjectPool(std::function<void(SceneObject*)> onCreated = {}) : onCreated(std::move(onCreated)) {}

    // Activates the object that has been free for longest. If no object is free and the pool may grow, a clone is made, beside
    // the objects in use or else beside the original. Null: the pool may not grow, or has nothing to clone.
    SceneObject* Get(bool canGrow);
    void AddInUse(SceneObject* object); // adds an object that the pool's owner has made

    void Release(SceneObject* object);              // frees an object, which stays active if it is
    void Release(SceneObject* object, bool active); // frees an object, and activates or deactivates it
    void ReleaseAll();                              // frees and deactivates all objects

    void CreateFreeClone(SceneObject* original, SceneObject* parent);

private:
    SceneObject* TakeFree();
    bool Grow();
};

// Tells a pooled object which pool it belongs to, so that it can release itself.
class PooledSceneObject : public Component {
public:
    Ref<SceneObjectPool> pool;
};
