#include "core/util/SceneObjectPool.h"
#include "core/util/DelayedCallHost.h"
#include <algorithm>

COMPONENT(PooledSceneObject, Component);

SceneObject* SceneObjectPool::TakeFree() {
    while (!freeObjects.empty()) {
        SceneObject* object = freeObjects.front().Get();
        freeObjects.erase(freeObjects.begin());
        if (!object) continue; // destroyed meanwhile
        inUseObjects.push_back(object);
        object->SetActive(true);
        return object;
    }
    return nullptr;
}

bool SceneObjectPool::Grow() {
    std::erase_if(inUseObjects, [](auto& object) { return !object; });
    SceneObject* used = inUseObjects.empty() ? nullptr : inUseObjects.front().Get();
    SceneObject* copied = original ? original.Get() : used;
    SceneObject* parent = used ? used->Parent() : copied ? copied->Parent() : nullptr;
    if (!copied || !parent) return false;
    CreateFreeClone(copied, parent);
    return true;
}

SceneObject* SceneObjectPool::Get(bool canGrow) {
    SceneObject* object = TakeFree();
    return object || !canGrow || !Grow() ? object : TakeFree();
}

void SceneObjectPool::AddInUse(SceneObject* object) { inUseObjects.push_back(object); }

void SceneObjectPool::Release(SceneObject* object) {
    auto used = std::find(inUseObjects.begin(), inUseObjects.end(), object);
    if (used != inUseObjects.end()) inUseObjects.erase(used);
    if (std::find(freeObjects.begin(), freeObjects.end(), object) == freeObjects.end()) freeObjects.push_back(object);
}

void SceneObjectPool::Release(SceneObject* object, bool active) {
    object->SetActive(active);
    Release(object);
}

static Routine ReleaseLater(Ref<SceneObjectPool> pool, Ref<SceneObject> object, float seconds) {
    co_yield Seconds(seconds);
    if (pool && object) pool->Release(object.Get());
}

void SceneObjectPool::ReleaseAfter(SceneObject* object, float seconds) {
    if (seconds > 0) DelayedCallHost::Instance()->Run(ReleaseLater(this, object, seconds));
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
    original = from;
}

static Routine Prewarm(Ref<SceneObjectPool> pool, Ref<SceneObject> original, Ref<SceneObject> parent, int count) {
    if (int(pool->freeObjects.size()) >= count) co_return;
    for (int i = 0; i < count && pool && original && parent; i++) {
        pool->CreateFreeClone(original.Get(), parent.Get());
        co_yield NextFrame();
    }
}

Routine SceneObjectPool::PrewarmRoutine(Ref<SceneObject> from, Ref<SceneObject> parent, int count) {
    return Prewarm(this, from, parent, count);
}

void SceneObjectPool::DestroyAll() {
    for (auto* list : {&inUseObjects, &freeObjects})
        for (auto& object : std::exchange(*list, {}))
            if (object) object->DestroyNow();
}
