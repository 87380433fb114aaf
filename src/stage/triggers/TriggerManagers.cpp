/*
 * Once a frame the managers fetch a clock and hand it to the triggers registered with them. Two of
 * them read the song's clock and do nothing while there is no battle; the third goes by the game
 * time since the scene started.
 */
#include "stage/triggers/TriggerManagers.h"
#include "core/GameStatic.h"
#include "engine/Time.h"
#include "stage/BPMTick.h"
#include "stage/IStageBattle.h"
#include "stage/triggers/BeatTrigger.h"
#include "stage/triggers/TimeMusicTrigger.h"

COMPONENT(BeatTriggerManager, Component);
COMPONENT(TimeMusicTriggerManager, Component);
COMPONENT(TimeLevelLoadTriggerManager, Component);

void BeatTriggerManager::Update() {
    auto battle = GameStatic::Battle<IStageBattle>();
    if (!battle) return;
    const BPMTick& clock = battle->SongClock();
    Each([&](BeatTrigger& trigger) { trigger.CheckAndTrigger(clock.currentBeat, clock.currentStep, clock.currentSection); });
}

void TimeMusicTriggerManager::Update() {
    auto battle = GameStatic::Battle<IStageBattle>();
    if (!battle) return;
    double time = battle->SongClock().GetCurrentTimePlay();
    Each([&](TimeMusicTrigger& trigger) { trigger.CheckAndTrigger(time); });
}

void TimeLevelLoadTriggerManager::Wake() {
    // While one manager is known, a newcomer takes itself off its object and leaves instance
    // alone.
    if (instance) return object->Remove(this);
    instance = this;
}

void TimeLevelLoadTriggerManager::Update() {
    double time = Time::game - Time::sceneStart;
    Each([&](TimeMusicTrigger& trigger) { trigger.CheckAndTrigger(time); });
}
