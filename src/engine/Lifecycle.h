#pragma once
#include "engine/Component.h"
#include "engine/Log.h"

// The components that take part in one kind of step, such as Update, in the order in which they woke.
class StepList {
public:
    explicit StepList(int which) : which(which) {}
    void Add(Component* component);
    void Remove(Component* component);
    void Run(void (Component::*step)(), const char* name); // components added meanwhile wait for the next run

private:
    int which;
    std::size_t gone = 0;
    std::vector<Component*> items;
};

// Wakes, enables, starts, disables and destroys components, which may change the tree of objects meanwhile.
class Lifecycle {
public:
    inline static StepList updates{0}, lateUpdates{1}, fixedSteps{2};

    static void Refresh(SceneObject* object); // call it after its active flag, its parent or its root has changed
    static void Refresh(Component* component);
    static void Added(Component* component);
    static void StartNew();
    static void Destroy(SceneObject* object); // at once; Bury frees the memory
    static void Destroy(Component* component);
    static void DestroyLater(SceneObject* object);
    static void DestroyDoomed();
    static bool IsDoomed(const SceneObject* object); // DestroyDoomed will destroy it, or an object above it
    static void Bury();
    static void MakeSceneRoot(SceneObject* object);

    static void CountBrokenCall(Component* component, const char* step, const std::exception& error);
    static void ForgetBrokenCalls(); // so that the next run logs them again

private:
    static void Wake(Component* component);
    static void End(Component* component);
    static void End(SceneObject* object);
    static void Collect(SceneObject* object, std::vector<Ref<Component>>& into, bool isInScene);
};

// Calls into a component. An exception is logged, and the game goes on.
template <class F> void Guarded(Component* component, const char* step, F&& call) {
    try {
        call();
    } catch (const std::exception& error) {
        Lifecycle::CountBrokenCall(component, step, error);
    }
}
