#pragma once
#include "engine/Component.h"

class LogicTrigger;

// Turns its object on command: "0,0,90:0.5:2" means to 90 degrees in half a second, twice. -1 repeats it for ever.
class SceneObjectAnimation : public Component {
public:
    Ref<LogicTrigger> logicTrigger; // set off after each turn

    void Describe(Fields& fields) override;
    void RotateObject(std::string command);        // to this angle
    void RotateObjectByValue(std::string command); // by this angle
    void SetLogicTrigger(Ref<LogicTrigger> trigger) { logicTrigger = trigger; }

private:
    void Rotate(const std::string& command, float from);
};
