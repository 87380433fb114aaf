#pragma once
#include "engine/Component.h"

class DoTrigger;
class Image;
class Text;

// What a count sets off while it lies between two numbers, both included.
struct GameCounterEvent {
    float countMin = 0, countMax = 0;
    Ref<DoTrigger> trigger;

    void Describe(Fields& fields) { fields(FIELD(countMin))(FIELD(countMax))(FIELD(trigger)); }
};

// Counts what happens on a stage, shows the count as a text and a bar, and sets off triggers at certain counts.
class GameCounter : public Component {
public:
    std::string counterID;
    Ref<Text> counterText;
    Ref<Image> progressBar; // full at maxCount
    float minCount = 0, maxCount = 0, currentCount = 0;
    std::string prefixCounterText, afterFixCounterText;
    float offsetCountDisplay = 0;             // added to the count in the text
    std::vector<GameCounterEvent> listEvents; // each Count() sets off the first one that fits

    void Describe(Fields& fields) override;
    void Start() override;
    void SetCount(float value);
    void Count(float amount);
};
