/*
 * Hands out scene objects and takes them back through two lists, one of free objects and one of
 * objects in use. Get takes the object that has been free longest; if none is left, Grow puts a
 * clone on the free list and Get tries again. The lists hold Refs, which turn null when an object
 * is destroyed elsewhere, so such entries are dropped when they are met.
 */
#include "core/util/SceneObjectPool.h"
#include <algorithm>

COMPONENT(PooledSceneObject, Component);

SceneObject* SceneObjectPool::TakeFree() {
    while (!freeObjects.empty()) {
        SceneObject* object = freeObjects.front().Get();
        freeObjects.erase(freeObjects.begin());
        if (!object) continue; // the object was destroyed while it was free
        inUseObjects.push_back(object);
        object->SetActive(true);
        return object;
    }
    return nullptr;
}

bool SceneObjectPool::Grow() {
    // Without an original, a destroyed object at the front would hide the live ones behind it, and
    // there would be nothing to clone.
    std::erase_if(inUseObjects, [](auto& object) { return !object; });
    SceneObject* used = inUseObjects.empty() ? nullptr : inUseObjects.front().Get();
    SceneObject* copied = original ? original.Get() : used;
    if (!copied) return false;
    SceneObject* parent = used ? used->Parent() : copied->Parent();
    if (!parent) return false;
    CreateFreeClone(copied, parent);
    return true;
}

SceneObject* SceneObjectPool::Get(bool canGrow) {
    if (SceneObject* object = TakeFree()) return object;
    return canGrow && Grow() ? TakeFree() : nullptr;
}

void SceneObjectPool::AddInUse(SceneObject* object) { inUseObjects.push_back(object); }

void SceneObjectPool::Release(SceneObject* object) {
    auto used = std::find(inUseObjects.begin(), inUseObjects.end(), object);
    if (used != inUseObjects.end()) inUseObjects.erase(used);
    // An object released twice is still listed once; otherwise two calls of Get could hand out the
    // same object.
    if (std::find(freeObjects.begin(), freeObjects.end(), object) == freeObjects.end()) freeObjects.push_back(object);
}

void SceneObjectPool::Release(SceneObject* object, bool active) {
    object->SetActive(active);
    Release(object);
}

void SceneObjectPool::ReleaseAll() {
    while (!inUseObjects.empty())
        if (SceneObject* object = inUseObjects.front().Get())
            Release(object, false);
        else
            inUseObjects.erase(inUseObjects.begin());
}

void SceneObjectPool::CreateFreeClone(SceneObject* from, SceneObject* parent) {
    SceneObject* made = from->Clone(parent);
    made->SetActive(false);
    freeObjects.push_back(made);
    if (auto* pooled = made->Get<PooledSceneObject>()) pooled->pool = this;
    if (onCreated) onCreated(made);
    // Later clones come from this object, even if it was just the first one in use. Once it is
    // destroyed, Grow falls back to an object in use.
    original = from;
}
