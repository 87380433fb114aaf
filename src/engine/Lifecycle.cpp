/*
 * Takes components through waking, enabling, starting, steps and destruction, while their own code
 * may change the tree of objects. Refresh wakes components and makes them live; live ones that
 * haven't started wait in toStart for StartNew, and StepList::Run calls only those that are live
 * and have started. DestroyNow disables, buries and ends its target, which turns references to it
 * to none, and FreeDestroyed releases the memory later.
 */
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

// Leaves a null instead of closing the gap, so that a Run in progress keeps its indices. A
// negative place means that the component isn't in this list.
void StepList::Remove(Component* component) {
    int& place = component->stepPlaces[number];
    if (place < 0) return;
    items[place] = nullptr;
    place = -1;
    removedCount++;
}

void StepList::Run(void (Component::*step)(), const char* name) {
    // Gaps are closed when more than 64 items and more than half are null: 65 of 129 is enough, 65
    // of 130 isn't. The components' places must then be numbered anew, or Remove would clear
    // another one's item.
    if (removedCount > 64 && removedCount > items.size() / 2) {
        std::erase(items, nullptr);
        for (std::size_t i = 0; i < items.size(); i++) items[i]->stepPlaces[number] = int(i);
        removedCount = 0;
    }
    for (std::size_t i = 0, count = items.size(); i < count; i++) {
        Component* component = items[i];
        if (component && component->isLive && component->hasStarted) Guarded(component, name, [&] { (component->*step)(); });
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
    // An object already in the wanted state ends the descent, and so does an inactive one or a
    // template on the way into the scene: its children stay out with it.
    if (object->isInScene == isInScene || (isInScene && !canBeActive)) return;
    object->isInScene = isInScene;
    for (auto& component : object->components) changed.push_back(component.get());
    for (auto& child : object->children) SetInScene(child.get(), isInScene, changed);
}

void Lifecycle::Wake(Component* component) {
    if (component->hasWoken) return;
    // Set before the call, so that a Refresh caused by Wake itself doesn't wake the component
    // twice.
    component->hasWoken = true;
    if (component->info->hasUpdate) updates.Add(component);
    if (component->info->hasLateUpdate) lateUpdates.Add(component);
    if (component->info->hasFixedStep) fixedSteps.Add(component);
    Guarded(component, "Wake", [component] { component->Wake(); });
}

void Lifecycle::Refresh(SceneObject* object) {
    bool isAboveInScene = object->parent ? object->parent->isInScene : object->isSceneRoot;
    bool isInScene = object->isActive && !object->isMarkedTemplate && isAboveInScene;
    Snapshot changed;
    SetInScene(object, isInScene, changed.list);
    // This pass wakes and the next one enables, so that OnEnabled finds its neighbours woken. Wake
    // may destroy or deactivate others, hence the new checks for each component.
    if (isInScene)
        for (auto& component : changed.list)
            if (component && component->object->isInScene && !IsDoomed(component->object)) Wake(component.Get());
    for (auto& component : changed.list)
        if (component) Refresh(component.Get());
}

void Lifecycle::WakeAdded(Component* added) {
    if (!added->object->isInScene || IsDoomed(added->object)) return;
    Wake(added);
    Refresh(added);
}

void Lifecycle::Refresh(Component* component) {
    bool isLive = component->isEnabled && component->hasWoken && component->object->isInScene;
    // Components of a doomed object can still be disabled, but no longer enabled.
    if (isLive == component->isLive || (isLive && IsDoomed(component->object))) return;
    // Stored before the callbacks, so that a nested Refresh sees the new state and doesn't repeat
    // them.
    component->isLive = isLive;
    if (isLive) {
        if (!component->hasStarted) toStart.push_back(component);
        Guarded(component, "OnEnabled", [component] { component->OnEnabled(); });
    } else {
        component->StopRoutines();
        Guarded(component, "OnDisabled", [component] { component->OnDisabled(); });
    }
}

void Lifecycle::StartNew() {
    for (std::size_t i = 0; i < toStart.size(); i++) { // Start may activate more components
        Component* component = toStart[i].Get();
        // A component switched off before its turn is dropped here, and listed again when it next
        // becomes live. One that is listed twice starts once, thanks to hasStarted.
        if (!component || !component->isLive || component->hasStarted || IsDoomed(component->object)) continue;
        component->hasStarted = true;
        Guarded(component, "Start", [component] { component->Start(); });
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
    // Callbacks may doom more objects, which this loop reaches too. An object already destroyed
    // along with its parent gives null.
    for (std::size_t i = 0; i < doomed.size(); i++)
        if (SceneObject* object = doomed[i].Get()) DestroyNow(object);
    doomed.clear();
}

void Lifecycle::End(Component* component) {
    updates.Remove(component);
    lateUpdates.Remove(component);
    fixedSteps.Remove(component);
    // A component that never woke gets no OnDestroyed. Entity::End comes afterwards, so that
    // references to the component still hold during the call.
    if (component->hasWoken) Guarded(component, "OnDestroyed", [component] { component->OnDestroyed(); });
    component->Entity::End();
}

void Lifecycle::End(SceneObject* object) {
    for (std::size_t i = 0; i < object->components.size(); i++) End(object->components[i].get());
    for (std::size_t i = 0; i < object->children.size(); i++) End(object->children[i].get());
    object->Entity::End();
}

// Moves a destroyed object or component from its owner's list to one that FreeDestroyed empties.
template <class T>
static void BuryFrom(std::vector<std::unique_ptr<T>>& owners, T* dead, std::vector<std::unique_ptr<T>>& buried) {
    // The dead one must be in the list. A reverse iterator's base lies one item further on, so
    // next(place).base() points at the found item itself.
    auto place = std::find_if(owners.rbegin(), owners.rend(), [dead](auto& owned) { return owned.get() == dead; });
    buried.push_back(std::move(*place));
    owners.erase(std::next(place).base());
}

void Lifecycle::DestroyNow(SceneObject* object) {
    Ref<SceneObject> still = object;
    object->SetActive(false);
    if (!still) return; // a component has destroyed the object already
    // The object leaves its parent's list before End, so that OnDestroyed no longer finds it
    // there. Without a parent, buriedObjects takes ownership of the bare pointer.
    if (object->parent) {
        BuryFrom(object->parent->children, object, buriedObjects);
        object->parent = nullptr;
    } else
        buriedObjects.emplace_back(object);
    End(object);
}

void Lifecycle::DestroyNow(Component* component) {
    Ref<Component> still = component;
    component->SetEnabled(false);
    if (!still) return; // OnDisabled has destroyed the component already
    if (component->object->graphic == component) component->object->graphic = nullptr;
    if (component->object->canvas == component) component->object->canvas = nullptr;
    BuryFrom(component->object->components, component, buriedComponents);
    End(component);
}

void Lifecycle::FreeDestroyed() {
    while (!buriedComponents.empty() || !buriedObjects.empty()) { // destructors may destroy more
        // Taking the lists out first lets destructors bury more in the emptied ones, which the
        // next round frees.
        auto components = std::exchange(buriedComponents, {});
        auto objects = std::exchange(buriedObjects, {});
    }
}

// ---- exceptions
static auto& brokenCalls = *new std::set<std::string>; // never freed: static destructors may use it

void Lifecycle::ForgetBrokenCalls() { brokenCalls.clear(); }

void Lifecycle::LogBrokenCall(Component* component, const char* step, const std::exception& error) {
    std::string text = Join(component->Where(), ", ", step, ": ", error.what());
    // The exception knows only the wanted kind, so the text names each field of that kind that is
    // none now, as in "; target isn't set".
    if (auto* none = dynamic_cast<const NoneError*>(&error))
        for (auto& field : component->info->fields)
            if (field.type->isNone(reinterpret_cast<char*>(component) + field.offset, none->wanted))
                text += Join("; ", field.name, " isn't set");
    if (brokenCalls.insert(text).second) LogError(text); // once, since the call may fail in every frame
}
