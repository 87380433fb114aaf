/*
 * Passes a component's requests on: changes of its enabled state go to Lifecycle, routines to
 * RoutineRunner, and casts to the ClassInfo of its class.
 */
#include "engine/Component.h"
#include "engine/Lifecycle.h"
#include "engine/RoutineRunner.h"

void Component::SetEnabled(bool enabled) {
    if (isEnabled == enabled) return;
    isEnabled = enabled;
    Lifecycle::Refresh(this);
}

RoutineHandle Component::StartRoutine(Routine routine) {
    // RoutineRunner gets only routines of live components, since deactivation is what ends them;
    // otherwise the caller gets an empty handle.
    if (isLive) return RoutineRunner::Start(this, std::move(routine));
    LogError(Where(), ": a routine can't run on it while it is inactive");
    return {};
}

void Component::StopRoutines() { RoutineRunner::StopAll(this); }
void* Component::As(TypeId type) { return info ? info->CastTo(type, this) : nullptr; }

std::string Component::Where() const {
    return Join(object ? object->Path() : "nowhere", ": ", info ? info->name : "a component");
}
