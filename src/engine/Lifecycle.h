#pragma once
#include "engine/Component.h"
#include "engine/Log.h"

// The components that take part in one of the steps, in the order in which they woke.
class StepList {
public:
    explicit StepList(int which) : which(which) {}
    void Add(Component* component);
    void Remove(Component* component);
    void Run(void (Component::*step)(), const char* name); // those added meanwhile wait for the next run

private:
    int which;
    std::size_t gone = 0;
    std::vector<Component*> items;
};

// Wakes, enables, starts, disables and destroys. Components may do anything to the tree while they are called.
class Lifecycle {
public:
    inline static StepList updates{0}, lateUpdates{1}, fixedSteps{2};

    static void Refresh(SceneObject* object); // after its own flag, its parent or its root has changed
    static void Refresh(Component* component);
    static void Added(Component* component);
    static void StartNew();
    static void Destroy(SceneObject* object); // now; the memory stays until Bury
    static void Destroy(Component* component);
    static void DestroyLater(SceneObject* object);
    static void DestroyDoomed();
    static bool IsDoomed(const SceneObject* object); // it goes at the end of this step
    static void Bury();
    static void MakeSceneRoot(SceneObject* object);

    static void CountBrokenCall(Component* component, const char* step, const std::exception& error);
    static void ForgetBrokenCalls(); // another run tells of them again

private:
    static void Wake(Component* component);
    static void End(Component* component);
    static void End(SceneObject* object);
    static void Collect(SceneObject* object, std::vector<Ref<Component>>& into, bool isInScene);
};

// Calls into a component. What goes wrong there is logged, and the game goes on.
template <class F> void Guarded(Component* component, const char* step, F&& call) {
    try {
        call();
    } catch (const std::exception& error) {
        Lifecycle::CountBrokenCall(component, step, error);
    }
}
