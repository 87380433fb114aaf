#pragma once
#include "engine/Component.h"

// A band of a value, and what the stage does in it.
struct GameValueChangeEventData {
    float min = 0, max = 0; // the lower end lies in it, the upper one doesn't
    Event<> trigger;

    void Describe(Fields& fields) { fields(FIELD(min))(FIELD(max))(FIELD(trigger)); }
};

// Lets a stage answer to a value: sets off its band each time that it is told one.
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

// Lets it answer to how the play goes: sets off a band when the value enters it. The first value that it is told only says where
// it begins.
class BattleValueHandler : public GameValueChangeEventHandler {
public:
    void OnGameValueChange(float value) override;

protected:
    bool isTold = false;
};
class GameAccuracyHandler : public BattleValueHandler { // percent
    void Start() override;
};
class GameHealthChangeEventHandler : public BattleValueHandler { // 0 to 1
    void Start() override;
};
