#pragma once
#include "engine/Component.h"

// A band of values, and what the stage does when the value lies in it.
struct GameValueChangeEventData {
    float min = 0, max = 0; // min lies in the band, max doesn't
    Event<> trigger;

    void Describe(Fields& fields) { fields(FIELD(min))(FIELD(max))(FIELD(trigger)); }
};

// Lets a stage react to a value: each new value sets off the band in which it lies.
class GameValueChangeEventHandler : public Component {
public:
    float currentValue = 0;
    std::vector<GameValueChangeEventData> listEvents; // where bands overlap, the first one counts

    void Describe(Fields& fields) override;
    virtual void OnGameValueChange(float value);
    void TriggerEvent();

protected:
    GameValueChangeEventData* BandOf(float value);
};

// Lets a stage react to how the play goes: sets off a band only when the value enters it. The first value sets off nothing.
class BattleValueHandler : public GameValueChangeEventHandler {
public:
    void OnGameValueChange(float value) override;

protected:
    bool hasValue = false;
};

// Lets a stage react to the player's accuracy, in percent.
class GameAccuracyHandler : public BattleValueHandler {
    void Start() override;
};

// Lets a stage react to the player's health, from 0 to 1.
class GameHealthChangeEventHandler : public BattleValueHandler {
    void Start() override;
};
