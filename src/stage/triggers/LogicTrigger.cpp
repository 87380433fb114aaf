/*
 * Turns stage signals into events. RaiseLater serves those that may be delayed, while disabling
 * and destroying raise theirs at once. DifficultyTrigger and QualityTrigger replace Start with a
 * condition, so they raise OnTrigger on a match and don't raise OnStart.
 */
#include "stage/triggers/LogicTrigger.h"
#include "core/SettingController.h"
#include "core/util/DelayedAction.h"
#include "songs/CurrentPlay.h"
#include <algorithm>

COMPONENT(LogicTrigger, DoTrigger);
COMPONENT(DifficultyTrigger, LogicTrigger);
COMPONENT(QualityTrigger, LogicTrigger);

void LogicTrigger::Describe(Fields& fields) {
    fields(FIELD(OnTrigger))(FIELD(OnStart))(FIELD(EnabledEvent))(FIELD(DisabledEvent))(FIELD(DestroyedEvent))(
        FIELD(delayTime_5_3));
}

void LogicTrigger::RaiseLater(Event<>& event) {
    if (delayTime_5_3 <= 0) return event.Raise();
    // With a delay, an inactive object drops the event; without one, it is raised regardless. The
    // routine keeps a reference to a member, so this component must outlive the wait.
    if (IsActive()) StartRoutine(DelayedAction::WaitThenInvoke(delayTime_5_3, [&event] { event.Raise(); }));
}

void DifficultyTrigger::Describe(Fields& fields) { fields(FIELD(difficultyLevels)); }

void DifficultyTrigger::Start() {
    // The count serves as a yes or no, so a level listed twice still triggers once.
    if (std::ranges::count(difficultyLevels, CurrentPlay::ins->gameDifficultMode())) Trigger();
}

void QualityTrigger::Describe(Fields& fields) { fields(FIELD(qualityLevels)); }

void QualityTrigger::Start() { // the player can choose up to Normal, and then wants all that there is
    auto isMeant = [this](int level) { return std::ranges::count(qualityLevels, QualityLevel(level)) > 0; };
    int chosen = SettingController::Quality();
    // A list with only High goes off for Normal too, but a list with only Low doesn't.
    if (isMeant(chosen) || (chosen == Normal && isMeant(High))) Trigger();
}
