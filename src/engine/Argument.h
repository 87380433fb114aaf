#pragma once
#include "engine/Ref.h"
#include <string>

class SceneObject;

// The one value that a command can take, from the action in content or else from the event.
struct Argument {
    enum Kind : int { NONE, INTEGER, NUMBER, FLAG, TEXT, OBJECT };

    Kind kind = NONE;
    double number = 0; // for INTEGER, NUMBER and FLAG (1 or 0)
    std::string text;
    Ref<SceneObject> object;

    Argument() = default;
    Argument(int value) : kind(INTEGER), number(value) {}
    Argument(float value) : kind(NUMBER), number(value) {}
    Argument(std::same_as<bool> auto value) : kind(FLAG), number(value) {} // same_as: pointers would fit bool, too
    Argument(std::string value) : kind(TEXT), text(std::move(value)) {}
    Argument(Ref<SceneObject> value) : kind(OBJECT), object(value) {}
};

// What content wires to an event: a command of one of the target's components, or the target's SetActive.
struct Action {
    static constexpr std::string_view SET_ACTIVE = "SetActive";

    Ref<SceneObject> target;
    std::string command;
    Argument argument;

    bool Do(Argument fromEvent = {}) const; // false: no command was called
};
