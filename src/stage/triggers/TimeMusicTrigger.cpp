/*
 * Sets off its list when a given time passes timeTrigger. While enabled it is registered with up
 * to two managers, and both share isTriggered, so whichever time passes first uses it up. Enabling
 * it again doesn't reset that.
 */
#include "stage/triggers/TimeMusicTrigger.h"
#include "core/GameLog.h"
#include "stage/triggers/TriggerManagers.h"

COMPONENT(TimeMusicTrigger, Component);

void TimeMusicTrigger::Describe(Fields& fields) {
    fields(FIELD(timeTrigger))(FIELD(listTrigger))(FIELD(numTriggerRandom))(FIELD(timeLevelLoadTriggerManager));
    fields.Command("SkipAll", &TimeMusicTrigger::SkipAll);
}

void TimeMusicTrigger::OnEnabled() {
    if (auto& manager = TimeMusicTriggerManager::instance) manager->AddObject(this);
    if (timeLevelLoadTriggerManager) timeLevelLoadTriggerManager->AddObject(this);
}

void TimeMusicTrigger::OnDisabled() {
    if (auto& manager = TimeMusicTriggerManager::instance) manager->RemoveObject(this);
    if (timeLevelLoadTriggerManager) timeLevelLoadTriggerManager->RemoveObject(this);
}

void TimeMusicTrigger::CheckAndTrigger(double time) {
    // A time equal to timeTrigger isn't enough: with 0, the first time above 0 sets it off.
    if (isTriggered || time <= timeTrigger) return;
    // Set before the triggers run, so a call back into this method from one of them does nothing.
    isTriggered = true;
    if (numTriggerRandom < 1) GameLog::Log("TimeMusicTrigger Trigger :  - time : ", timeTrigger, " name : ", object->name);
    TriggerAll(Chosen(listTrigger, numTriggerRandom));
}

// Can only mark as done; an earlier time never clears the mark.
void TimeMusicTrigger::SkipAll(float time) { isTriggered |= time > timeTrigger; }

void TimeMusicTrigger::DebugCheckAndTrigger(double time) {
    CheckAndTrigger(time);
    // With timeTrigger 10, a call with 12 sets it off, a later one with 8 clears the mark, and the
    // next above 10 sets it off again.
    if (time < timeTrigger) isTriggered = false;
}
