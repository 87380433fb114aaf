#pragma once
#include "engine/Component.h"
#include "engine/Log.h"

// The components that take part in one kind of step, such as Update, in the order in which they woke.
class StepList {
public:
    explicit StepList(int number) : number(number) {}
    void Add(Component* component);
    void Remove(Component* component);
    void Run(void (Component::*step)(), const char* name); // components added meanwhile wait for the next run

private:
    int number;                    // index of this list in Component::stepPlaces
    std::vector<Component*> items; // null: the component has been removed
    std::size_t removedCount = 0;  // number of null items
};

// Wakes, enables, starts, disables and destroys components, which may change the tree of objects meanwhile.
class Lifecycle {
public:
    inline static StepList updates{0}, lateUpdates{1}, fixedSteps{2};

    // Refresh wakes, enables or disables components after a change of an active flag, an enabled flag or a parent.
    static void Refresh(SceneObject* object);
    static void Refresh(Component* component);
    static void WakeAdded(Component* component);    // wakes a new component if its object is active
    static void StartNew();                         // calls Start of components that have become active
    static void MakeSceneRoot(SceneObject* object); // for the top object of a scene; outside of scenes, nothing is active

    // DestroyNow keeps the memory until FreeDestroyed, since the destroyed component's own code may be running.
    static void DestroyNow(SceneObject* object);
    static void DestroyNow(Component* component);
    static void DestroyLater(SceneObject* object); // leaves the object to the next DestroyDoomed
    static void DestroyDoomed();
    static bool IsDoomed(const SceneObject* object); // the next DestroyDoomed will destroy the object or one above it
    static void FreeDestroyed();

    // step: what the component was doing, such as "Update". The same text is logged only once in a run.
    static void LogBrokenCall(Component* component, const char* step, const std::exception& error);
    static void ForgetBrokenCalls(); // called at the end of a run

private:
    static void Wake(Component* component);
    static void End(Component* component);
    static void End(SceneObject* object);
    static void SetInScene(SceneObject* object, bool isInScene, std::vector<Ref<Component>>& changed);
};

// Calls `call`, a function that runs code of this component. An exception is logged, and the game goes on.
template <class F> void Guarded(Component* component, const char* step, F&& call) {
    try {
        call();
    } catch (const std::exception& error) {
        Lifecycle::LogBrokenCall(component, step, error);
    }
}
