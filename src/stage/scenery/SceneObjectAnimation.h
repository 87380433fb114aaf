#pragma once
#include "engine/Component.h"

class LogicTrigger;

// Turns its object on command: "0,0,90:0.5:2" means 90 degrees in half a second, twice; "0,0,90:0.5:-1" repeats that for ever.
class SceneObjectAnimation : public Component {
public:
    Ref<LogicTrigger> logicTrigger; // set off after each turn

    void Describe(Fields& fields) override;
    void RotateObject(std::string command);        // turns the object to the angle, as seen on the screen
    void RotateObjectByValue(std::string command); // turns the object by the angle, from how it stands now
    void SetLogicTrigger(Ref<LogicTrigger> trigger) { logicTrigger = trigger; }

private:
    void Rotate(const std::string& command, float from);
};
