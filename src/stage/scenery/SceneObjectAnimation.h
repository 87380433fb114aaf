#pragma once
#include "engine/Component.h"

class LogicTrigger;

// Turns its object at a clip's word: "0,0,90:0.5:2" is to 90 degrees in half a second, twice; -1 is without end.
class SceneObjectAnimation : public Component {
public:
    Ref<LogicTrigger> logicTrigger; // after each turn

    void Describe(Fields& fields) override;
    void RotateObject(std::string command);        // to this angle
    void RotateObjectByValue(std::string command); // by it
    void SetLogicTrigger(Ref<LogicTrigger> trigger) { logicTrigger = trigger; }

private:
    void Rotate(const std::string& command, float from);
};
