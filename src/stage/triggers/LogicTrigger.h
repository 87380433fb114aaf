#pragma once
#include "core/GameMode.h"
#include "stage/triggers/DoTrigger.h"

// Raises events that content has wired: when it is set off, and along its object's life.
class LogicTrigger : public DoTrigger {
public:
    Event<> OnTrigger, OnStart, EnabledEvent, DisabledEvent, DestroyedEvent;
    float delayTime_5_3 = 0; // seconds before OnTrigger, OnStart and EnabledEvent

    void Describe(Fields& fields) override;
    void Trigger() override { RaiseLater(OnTrigger); }
    void Start() override { RaiseLater(OnStart); }
    void OnEnabled() override { RaiseLater(EnabledEvent); }
    void OnDisabled() override { DisabledEvent.Raise(); }
    void OnDestroyed() override { DestroyedEvent.Raise(); }

private:
    void RaiseLater(Event<>& event);
};

// Goes off at the start of a song on one of these difficulties.
class DifficultyTrigger : public LogicTrigger {
public:
    std::vector<DifficultMode> difficultyLevels;

    void Describe(Fields& fields) override;
    void Start() override;
};

// Goes off where the player has chosen one of these qualities.
class QualityTrigger : public LogicTrigger {
public:
    enum QualityLevel : int { VeryLow, Low, Normal, High };
    std::vector<QualityLevel> qualityLevels;

    void Describe(Fields& fields) override;
    void Start() override;
};
