#pragma once
#include "engine/Fields.h"
#include "engine/Routine.h"
#include "engine/SceneObject.h"

// A part of a scene object that does something. The engine calls the steps below; a class overrides those that it needs. Using a
// reference whose target is gone ends only this step, and is logged.
class Component : public Entity {
public:
    virtual void Describe(Fields&) {}

    virtual void Wake() {}       // once, at the object's first activation; before anything that wakes with it starts
    virtual void OnEnabled() {}  // each time the object or this component is activated
    virtual void Start() {}      // once, before the first FixedStep, Update or LateUpdate
    virtual void FixedStep() {}  // every 0.02 s of game time
    virtual void Update() {}     // each frame, in the order in which components woke
    virtual void LateUpdate() {} // each frame, after all updates, routines and tweens
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}  // only if Wake was called
    virtual void OnPaused(bool) {} // true: to the background; false: back

    bool IsActive() const { return isLive; } // enabled, and its object active in the scene
    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled);

    // Runs to the routine's first wait at once. Deactivating or destroying this component ends it.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();

    template <class T> T* Get() const { return object->Get<T>(); }
    void* As(const char* typeKey) override;
    std::string Where() const; // path and class, for log lines

    SceneObject* object = nullptr;
    const ClassInfo* info = nullptr;

private:
    friend class Lifecycle;
    friend class StepList;
    bool isEnabled = true, isLive = false, hasWoken = false, hasStarted = false;
    int steps[3] = {-1, -1, -1}; // index in each of the engine's StepLists; -1: not in it
};

template <class T> struct ClassOf { static inline ClassInfo info; };
template <class T> T* SceneObject::Add() { return static_cast<T*>(AddOf(ClassOf<T>::info)); }

// Activates or deactivates an object, if the reference is set.
inline void SetShown(const Ref<SceneObject>& thing, bool isShown) {
    if (thing) thing->SetActive(isShown);
}
template <std::derived_from<Component> T> void SetShown(const Ref<T>& thing, bool isShown) {
    if (thing) thing->object->SetActive(isShown);
}

void Register(ClassInfo& info);

// Makes a class known to content, with its base's fields and commands. One line in its source file:
//     COMPONENT(MusicController, BPMTick, IBeatTickReceiver);
// the class, its nearest registered base, and the interfaces through which others may refer to it.
template <class T, class Base, class... Interfaces> struct Registration {
    explicit Registration(const char* name) {
        ClassInfo& info = ClassOf<T>::info;
        info.name = name;
        if constexpr (!std::is_same_v<Base, Component>) info.base = &ClassOf<Base>::info;
        if constexpr (!std::is_abstract_v<T>) info.make = []() -> Component* { return new T; };
        if constexpr (std::is_same_v<decltype(&T::Describe), void (T::*)(Fields&)>)
            info.describe = [](Component* c, Fields& fields) { static_cast<T*>(c)->T::Describe(fields); };
        info.hasUpdate = Overrides<decltype(&T::Update)>();
        info.hasLateUpdate = Overrides<decltype(&T::LateUpdate)>();
        info.hasFixedStep = Overrides<decltype(&T::FixedStep)>();
        info.casts = {
            {&TypeKey<T>::key, [](Component* c) -> void* { return static_cast<T*>(c); }},
            {&TypeKey<Interfaces>::key, [](Component* c) -> void* { return static_cast<Interfaces*>(static_cast<T*>(c)); }}...};
        Register(info);
    }

private:
    template <class Step> static constexpr bool Overrides() { return !std::is_same_v<Step, void (Component::*)()>; }
};

#define COMPONENT(T, ...) COMPONENT_NAMED(#T, T, __VA_ARGS__)
#define COMPONENT_NAMED(name, T, ...) static const Registration<T, __VA_ARGS__> registered##T(name)
