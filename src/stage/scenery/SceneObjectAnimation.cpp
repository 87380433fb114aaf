/*
 * Reads a text command into an angle, a duration and a repeat count, and plays them as a tween
 * sequence that sets off logicTrigger as a turn ends. Both commands go through Rotate and differ
 * only in the angle that the command's angle is added to. A command that can't be read is logged
 * and leaves running tweens alone.
 */
#include "stage/scenery/SceneObjectAnimation.h"
#include "engine/Log.h"
#include "engine/Tween.h"
#include "engine/data/Number.h"
#include "engine/data/Trim.h"
#include "stage/triggers/LogicTrigger.h"

COMPONENT(SceneObjectAnimation, Component);

void SceneObjectAnimation::Describe(Fields& fields) {
    fields(FIELD(logicTrigger));
    fields.Command("RotateObject", &SceneObjectAnimation::RotateObject)
        .Command("RotateObjectByValue", &SceneObjectAnimation::RotateObjectByValue)
        .Command("SetLogicTrigger", &SceneObjectAnimation::SetLogicTrigger);
}

void SceneObjectAnimation::RotateObject(std::string command) {
    float outside = 0; // how far the objects above this one are turned
    for (auto* around = object->Parent(); around; around = around->Parent()) outside += around->angle;
    // Brings the angle on the screen into the range from 0 up to 360. Under parents turned by 30,
    // an angle of 400 becomes 40, and -50 becomes 310.
    object->angle -= 360 * std::floor((object->angle + outside) / 360); // full turns from earlier commands don't count
    // The parents' turn is added on the screen, so it is taken off here: to show 90 under parents
    // turned by 30, the object itself turns to 60.
    Rotate(command, -outside);
}

void SceneObjectAnimation::RotateObjectByValue(std::string command) { Rotate(command, object->angle); }

// Objects are flat, so only the last of the three angles counts.
void SceneObjectAnimation::Rotate(const std::string& command, float from) {
    // Returns the text before the separator and moves rest past it. If the separator is missing,
    // find gives npos, and the two min calls make the word the whole remainder and leave rest
    // empty.
    auto next = [rest = std::string_view(command)](char end) mutable {
        std::size_t length = std::min(rest.find(end), rest.size());
        std::string_view word = Trimmed(rest.substr(0, length));
        rest.remove_prefix(std::min(length + 1, rest.size()));
        return word;
    };
    // The calls must run in this order, as each takes the next piece of the text. Separate
    // declarators guarantee that; arguments of one function call would not.
    auto x = ParseNumber<float>(next(',')), y = ParseNumber<float>(next(',')), z = ParseNumber<float>(next(':')),
         seconds = ParseNumber<float>(next(':'));
    auto times = ParseNumber<int>(next(':'));
    // x and y must be readable numbers too, although only z turns the object.
    if (!x || !y || !z || !seconds || !times)
        return LogWarning(Where(), ": expected x,y,z:seconds:times, found \"", command, "\"");
    KillTweens(object);
    Sequence(object)
        .Then(Turn(object, from + *z, *seconds).OnEnd([this] {
            if (logicTrigger) logicTrigger->Trigger();
        }))
        .Loops(*times);
}
