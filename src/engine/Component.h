#pragma once
#include "engine/Fields.h"
#include "engine/Routine.h"
#include "engine/SceneObject.h"

// A part of a scene object that does something. The engine calls the steps below; a class overrides those that it needs. Where
// one of them uses a reference that is none, the engine logs it and goes on with the next component.
class Component : public Entity {
public:
    virtual void Describe(Fields&) {}

    virtual void Wake() {}       // once, inside the call that first activates the object; all wakes before any start
    virtual void OnEnabled() {}  // inside the call that activates the object or this component
    virtual void Start() {}      // once, before the first of the steps below
    virtual void FixedStep() {}  // every 0.02 s of game time
    virtual void Update() {}     // each frame, in the order in which components woke
    virtual void LateUpdate() {} // each frame, after all updates, routines and tweens
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}  // only if it has woken
    virtual void OnPaused(bool) {} // the application goes to the background, or comes back

    bool IsActive() const { return isLive; } // enabled, and its object active in the scene
    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled);

    // Runs up to the first wait at once. Ends with this component's destruction or deactivation.
    RoutineHandle Run(Routine routine);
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
    int steps[3] = {-1, -1, -1}; // places in the engine's lists
};

template <class T> struct ClassOf { static inline ClassInfo info; };
template <class T> T* SceneObject::Add() { return static_cast<T*>(AddOf(ClassOf<T>::info)); }

// Shows or hides a thing that need not be there.
inline void SetShown(const Ref<SceneObject>& thing, bool isShown) {
    if (thing) thing->SetActive(isShown);
}
template <std::derived_from<Component> T> void SetShown(const Ref<T>& thing, bool isShown) {
    if (thing) thing->object->SetActive(isShown);
}

void Register(ClassInfo& info);

// Makes a class known to content, and its base's fields and commands with it. One line in its source file:
//     COMPONENT(MusicController, BPMTick, IBeatTickReceiver);
// The base is the next registered class up; the interfaces by which the component can be reached follow.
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
