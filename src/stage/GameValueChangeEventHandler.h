#pragma once
#include "engine/Component.h"
#include <optional>

// A band of a value, and what the stage does when the value enters it.
struct GameValueChangeEventData {
    float min = 0, max = 0; // the lower end lies in it, the upper one doesn't
    Event<> trigger;

    void Describe(Fields& fields) { fields(FIELD(min))(FIELD(max))(FIELD(trigger)); }
};

// Lets a stage answer to how the play goes. The battle tells it a value: at first where it starts, which sets off nothing.
class GameValueChangeEventHandler : public Component {
public:
    std::vector<GameValueChangeEventData> listEvents; // where bands overlap, the first one counts

    void Describe(Fields& fields) override;
    virtual void OnGameValueChange(float value);

private:
    int BandOf(float value) const; // -1: none
    std::optional<float> currentValue;
};

class GameAccuracyHandler : public GameValueChangeEventHandler {}; // percent

class GameHealthChangeEventHandler : public GameValueChangeEventHandler {}; // 0 to 1
