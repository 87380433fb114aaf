#pragma once
#include "engine/Fields.h"
#include "engine/Routine.h"
#include "engine/SceneObject.h"

// A part of a scene object that does something. The engine calls the steps from Wake to OnPaused; a class overrides those that it
// needs. An exception is logged, and ends only the step; using a reference whose target is gone throws one.
class Component : public Entity {
public:
    virtual void Describe(Fields&) {} // lists the fields and commands that content can use

    virtual void Wake() {}      // once, at the object's first activation; all objects activated with it wake before any OnEnabled
    virtual void OnEnabled() {} // each time the component becomes active, by its object or by itself
    virtual void Start() {}     // once, before the first FixedStep, Update or LateUpdate
    virtual void FixedStep() {} // every 0.02 s of game time
    virtual void Update() {}    // each frame, in the order in which components woke
    virtual void LateUpdate() {}   // each frame, after all updates, routines and tweens
    virtual void OnDisabled() {}   // each time the component becomes inactive, also before its end
    virtual void OnDestroyed() {}  // once, unless Wake was never called
    virtual void OnPaused(bool) {} // true: to the background; false: back from there

    bool IsActive() const { return isLive; } // the component is enabled, and its object is active in the scene
    bool IsEnabled() const { return isEnabled; }
    void SetEnabled(bool enabled);

    // Runs the routine to its first wait at once. The routine ends when this component is deactivated or destroyed.
    RoutineHandle StartRoutine(Routine routine);
    void StopRoutines();

    template <class T> T* Get() const { return object->Get<T>(); }
    void* As(TypeId type) override;
    std::string Where() const; // the object's path and the component's class, for log lines

    SceneObject* object = nullptr;
    const ClassInfo* info = nullptr;

private:
    friend class Lifecycle;
    friend class StepList;
    bool isEnabled = true, isLive = false, hasWoken = false, hasStarted = false;
    int stepPlaces[3] = {-1, -1, -1}; // index in each StepList of Lifecycle; -1: not in that list
};

// The ClassInfo of component class T, filled in by COMPONENT.
template <class T> struct ClassOf { static inline ClassInfo info; };
template <class T> T* SceneObject::Add() { return static_cast<T*>(AddOf(ClassOf<T>::info)); }

// Activates or deactivates an object, or the object of a component. A reference to none is ignored.
inline void SetShown(const Ref<SceneObject>& thing, bool isShown) {
    if (thing) thing->SetActive(isShown);
}
template <std::derived_from<Component> T> void SetShown(const Ref<T>& thing, bool isShown) {
    if (thing) thing->object->SetActive(isShown);
}

void Register(ClassInfo& info);

// Makes a class known to content, with its base's fields and commands, by one line in the class's source file:
//     COMPONENT(MusicController, BPMTick, IBeatTickReceiver);
// The line names the class, its nearest registered base, and the interfaces through which others may refer to the class.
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
            {TYPE_ID<T>, [](Component* c) -> void* { return static_cast<T*>(c); }},
            {TYPE_ID<Interfaces>, [](Component* c) -> void* { return static_cast<Interfaces*>(static_cast<T*>(c)); }}...};
        Register(info);
    }

private:
    template <class Step> static constexpr bool Overrides() { return !std::is_same_v<Step, void (Component::*)()>; }
};

#define COMPONENT(T, ...) COMPONENT_NAMED(#T, T, __VA_ARGS__)
#define COMPONENT_NAMED(name, T, ...) static const Registration<T, __VA_ARGS__> registered##T(name)
