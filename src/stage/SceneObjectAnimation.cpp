/*
 * Turns its object on a text command and sets off a LogicTrigger when a turn ends. Both rotate
 * commands end in Rotate(), which reads the whole text before it touches the object, so a
 * malformed one leaves a running turn alone.
 */
#include "stage/SceneObjectAnimation.h"
#include "engine/Log.h"
#include "engine/Tween.h"
#include "engine/data/Number.h"
#include "engine/data/Trim.h"
#include "stage/LogicTrigger.h"

COMPONENT(SceneObjectAnimation, Component);

void SceneObjectAnimation::Describe(Fields& fields) {
    fields(FIELD(logicTrigger));
    fields.Command("RotateObject", &SceneObjectAnimation::RotateObject)
        .Command("RotateObjectByValue", &SceneObjectAnimation::RotateObjectByValue)
        .Command("SetLogicTrigger", &SceneObjectAnimation::SetLogicTrigger);
}
void SceneObjectAnimation::RotateObject(std::string command) { Rotate(command, 0); }
// From an angle of 30, "0,0,90:1:1" ends at 120 here; with RotateObject() it starts from 0 and
// ends at 90.
void SceneObjectAnimation::RotateObjectByValue(std::string command) { Rotate(command, object->angle); }

// Of the three angles only the last one turns a flat thing.
void SceneObjectAnimation::Rotate(const std::string& command, float from) {
    // Without any ':' angleEnd + 1 wraps to 0, and the second search fails as well.
    std::size_t angleEnd = command.find(':'), secondsEnd = command.find(':', angleEnd + 1);
    if (angleEnd == command.npos || secondsEnd == command.npos)
        return LogWarning(Where(), ": expected x,y,z:seconds:times, found \"", command, "\"");
    std::string_view text = command, angles = text.substr(0, angleEnd);
    // Without a comma rfind() + 1 is 0, so a single angle such as "90" is read too.
    auto angle = ParseNumber<float>(Trimmed(angles.substr(angles.rfind(',') + 1)));
    auto seconds = ParseNumber<float>(Trimmed(text.substr(angleEnd + 1, secondsEnd - angleEnd - 1)));
    auto times = ParseNumber<int>(Trimmed(text.substr(secondsEnd + 1)));
    if (!angle || !seconds || !times) return LogWarning(Where(), ": expected x,y,z:seconds:times, found \"", command, "\"");
    KillTweens(object);
    Sequence(object)
        .Then(Turn(object, from + *angle, *seconds).OnEnd([this] {
            if (logicTrigger) logicTrigger->Trigger();
        }))
        .Loops(*times);
}
