#include "engine/Lifecycle.h"
#include "engine/draw/Graphic.h"
#include "engine/ui/Canvas.h"
#include <algorithm>
#include <set>

// ---- steps
void StepList::Add(Component* component) {
    component->stepPlaces[number] = int(items.size());
    items.push_back(component);
}

void StepList::Remove(Component* component) {
    int& place = component->stepPlaces[number];
    if (place < 0) return;
    items[place] = nullptr;
    place = -1;
    removedCount++;
}

void StepList::Run(void (Component::*step)(), const char* name) {
    if (removedCount > 64 && removedCount > items.size() / 2) {
        std::erase(items, nullptr);
        for (std::size_t i = 0; i < items.size(); i++) items[i]->stepPlaces[number] = int(i);
        removedCount = 0;
    }
    for (std::size_t i = 0, count = items.size(); i < count; i++) {
        Component* c = items[i];
        if (c && c->isLive && c->hasStarted) Guarded(c, name, [&] { (c->*step)(); });
    }
}

// ---- activity
namespace {
std::vector<Ref<Component>> toStart;
std::vector<Ref<SceneObject>> doomed;
std::vector<std::unique_ptr<SceneObject>> buriedObjects;
std::vector<std::unique_ptr<Component>> buriedComponents;

// A list of components that may be destroyed while it is in use. Its memory is used again, so that activating objects allocates
// nothing. Several snapshots exist at once while one activation causes another.
struct Snapshot {
    std::vector<Ref<Component>> list;

    Snapshot() {
        if (free.empty()) return;
        list = std::move(free.back());
        free.pop_back();
    }

    ~Snapshot() {
        list.clear();
        free.push_back(std::move(list));
    }

    inline static std::vector<std::vector<Ref<Component>>> free;
};
} // namespace

bool Lifecycle::IsDoomed(const SceneObject* object) {
    for (; object; object = object->parent)
        if (object->isDoomed) return true;
    return false;
}

// Marks an object, and what lies in it, as active in the scene or not. Adds the components for which this is news to `changed`.
void Lifecycle::SetInScene(SceneObject* object, bool isInScene, std::vector<Ref<Component>>& changed) {
    bool canBeActive = object->isActive && !object->isMarkedTemplate;
    if (object->isInScene == isInScene || (isInScene && !canBeActive)) return;
    object->isInScene = isInScene;
    for (auto& c : object->components) changed.push_back(c.get());
    for (auto& child : object->children) SetInScene(child.get(), isInScene, changed);
}

void Lifecycle::Wake(Component* c) {
    if (c->hasWoken) return;
    c->hasWoken = true;
    if (c->info->hasUpdate) updates.Add(c);
    if (c->info->hasLateUpdate) lateUpdates.Add(c);
    if (c->info->hasFixedStep) fixedSteps.Add(c);
    Guarded(c, "Wake", [c] { c->Wake(); });
}

void Lifecycle::Refresh(SceneObject* object) {
    bool isAboveInScene = object->parent ? object->parent->isInScene : object->isSceneRoot;
    bool isInScene = object->isActive && !object->isMarkedTemplate && isAboveInScene;
    Snapshot changed;
    SetInScene(object, isInScene, changed.list);
    if (isInScene)
        for (auto& c : changed.list)
            if (c && c->object->isInScene && !IsDoomed(c->object)) Wake(c.Get());
    for (auto& c : changed.list)
        if (c) Refresh(c.Get());
}

void Lifecycle::WakeAdded(Component* added) {
    if (!added->object->isInScene || IsDoomed(added->object)) return;
    Wake(added);
    Refresh(added);
}

void Lifecycle::Refresh(Component* c) {
    bool isLive = c->isEnabled && c->hasWoken && c->object->isInScene;
    if (isLive == c->isLive || (isLive && IsDoomed(c->object))) return;
    c->isLive = isLive;
    if (isLive) {
        if (!c->hasStarted) toStart.push_back(c);
        Guarded(c, "OnEnabled", [c] { c->OnEnabled(); });
    } else {
        c->StopRoutines();
        Guarded(c, "OnDisabled", [c] { c->OnDisabled(); });
    }
}

void Lifecycle::StartNew() {
    for (std::size_t i = 0; i < toStart.size(); i++) { // Start may activate more components
        Component* c = toStart[i].Get();
        if (!c || !c->isLive || c->hasStarted || IsDoomed(c->object)) continue;
        c->hasStarted = true;
        Guarded(c, "Start", [c] { c->Start(); });
    }
    toStart.clear();
}

void Lifecycle::MakeSceneRoot(SceneObject* object) {
    object->isSceneRoot = true;
    Refresh(object);
}

// ---- destroying
void Lifecycle::DestroyLater(SceneObject* object) {
    if (object->isDoomed) return;
    object->isDoomed = true;
    doomed.push_back(object);
}

void Lifecycle::DestroyDoomed() {
    for (std::size_t i = 0; i < doomed.size(); i++)
        if (SceneObject* object = doomed[i].Get()) DestroyNow(object);
    doomed.clear();
}

void Lifecycle::End(Component* c) {
    updates.Remove(c);
    lateUpdates.Remove(c);
    fixedSteps.Remove(c);
    if (c->hasWoken) Guarded(c, "OnDestroyed", [c] { c->OnDestroyed(); });
    c->Entity::End();
}

void Lifecycle::End(SceneObject* object) {
    for (std::size_t i = 0; i < object->components.size(); i++) End(object->components[i].get());
    for (std::size_t i = 0; i < object->children.size(); i++) End(object->children[i].get());
    object->Entity::End();
}

// Moves a destroyed object or component from its owner's list to one that FreeDestroyed empties.
template <class T>
static void BuryFrom(std::vector<std::unique_ptr<T>>& owners, T* dead, std::vector<std::unique_ptr<T>>& buried) {
    auto place = std::find_if(owners.rbegin(), owners.rend(), [dead](auto& owned) { return owned.get() == dead; });
    buried.push_back(std::move(*place));
    owners.erase(std::next(place).base());
}

void Lifecycle::DestroyNow(SceneObject* object) {
    Ref<SceneObject> still = object;
    object->SetActive(false);
    if (!still) return; // a component has destroyed the object already
    if (object->parent) {
        BuryFrom(object->parent->children, object, buriedObjects);
        object->parent = nullptr;
    } else
        buriedObjects.emplace_back(object);
    End(object);
}

void Lifecycle::DestroyNow(Component* c) {
    Ref<Component> still = c;
    c->SetEnabled(false);
    if (!still) return; // OnDisabled has destroyed the component already
    if (c->object->graphic == c) c->object->graphic = nullptr;
    if (c->object->canvas == c) c->object->canvas = nullptr;
    BuryFrom(c->object->components, c, buriedComponents);
    End(c);
}

void Lifecycle::FreeDestroyed() {
    while (!buriedComponents.empty() || !buriedObjects.empty()) { // destructors may destroy more
        auto components = std::exchange(buriedComponents, {});
        auto objects = std::exchange(buriedObjects, {});
    }
}

// ---- exceptions
static auto& brokenCalls = *new std::set<std::string>; // never freed: static destructors may use it

void Lifecycle::ForgetBrokenCalls() { brokenCalls.clear(); }

void Lifecycle::LogBrokenCall(Component* component, const char* step, const std::exception& error) {
    std::string text = Join(component->Where(), ", ", step, ": ", error.what());
    if (auto* none = dynamic_cast<const NoneError*>(&error))
        for (auto& field : component->info->fields)
            if (field.type->isNone(reinterpret_cast<char*>(component) + field.offset, none->wanted))
                text += Join("; ", field.name, " isn't set");
    if (brokenCalls.insert(text).second) LogError(text); // once, since the call may fail in every frame
}
