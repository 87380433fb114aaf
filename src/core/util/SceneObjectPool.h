#pragma once
#include "engine/Component.h"

// Objects that come and go many times a second. They are handed out and taken back, in place of being made and destroyed each
// time.
class SceneObjectPool : public Entity {
public:
    Ref<SceneObject> original; // what new clones copy; the last one that a clone was made of
    std::vector<Ref<SceneObject>> freeObjects, inUseObjects;
    std::function<void(SceneObject*)> onCreated; // for each clone

    explicit SceneObjectPool(std::function<void(SceneObject*)> onCreated = {}) : onCreated(std::move(onCreated)) {}

    // The one that has been free for longest, active. Without a free one it makes another, beside those in use or else beside the
    // original; none when it may not, or when there is nothing to copy or no parent to put it below.
    SceneObject* Get(bool canGrow);
    void AddInUse(SceneObject* object); // one that the owner has made itself

    void Release(SceneObject* object); // stays as active as it is
    void Release(SceneObject* object, bool active);
    void ReleaseAfter(SceneObject* object, float seconds); // of game time; 0 leaves it in use
    void ReleaseAll();                                     // and deactivates them

    void CreateFreeClone(SceneObject* original, SceneObject* parent);
    Routine PrewarmRoutine(Ref<SceneObject> original, Ref<SceneObject> parent,
                           int count); // a clone each frame; none if as many are free
    void DestroyAll();

private:
    SceneObject* TakeFree();
    bool Grow();
};

// On the root of a pooled object: lets it give itself back.
class PooledSceneObject : public Component {
public:
    Ref<SceneObjectPool> pool;
};
