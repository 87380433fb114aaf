#pragma once
#include "engine/Asset.h"
#include "engine/Ref.h"
#include <string>

class SceneObject;

// The value that a command can take. The Action in content gives it, or else the event that is raised.
struct Argument {
    enum Kind : int { NONE, INTEGER, NUMBER, FLAG, TEXT, OBJECT };

    Kind kind = NONE;
    double number = 0; // for INTEGER, NUMBER and FLAG (1 or 0)
    std::string text;
    Ref<SceneObject> object;

    Argument() = default;
    Argument(int value) : kind(INTEGER), number(value) {}
    Argument(float value) : kind(NUMBER), number(value) {}
    Argument(std::same_as<bool> auto value) : kind(FLAG), number(value) {} // not plain bool, which would take pointers, too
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

// ---- Commands. Each TakeArgument converts an argument to the type of a command's parameter; false: the argument doesn't fit.
bool TakeArgument(float& value, const Argument& given);
bool TakeArgument(int& value, const Argument& given);
bool TakeArgument(bool& value, const Argument& given);
bool TakeArgument(std::string& value, const Argument& given);
Entity* ObjectArgument(const Argument& given, TypeId type); // the given object, or its component of this type; null: neither fits
std::shared_ptr<const void> AssetArgument(const Argument& given, TypeId type); // the asset at the given path; null: none

template <class T> bool TakeArgument(Ref<T>& value, const Argument& given) {
    value = RefAccess::Make<T>(ObjectArgument(given, TYPE_ID<T>));
    return bool(value);
}
template <class T> bool TakeArgument(Asset<T>& value, const Argument& given) {
    value = std::static_pointer_cast<const T>(AssetArgument(given, TYPE_ID<T>));
    return value != nullptr;
}

// The kind of argument that fits a command's parameter of type T best. An asset is given as a text, its path.
template <class T> inline constexpr Argument::Kind ARGUMENT_KIND = Argument::TEXT;
template <> inline constexpr Argument::Kind ARGUMENT_KIND<int> = Argument::INTEGER;
template <> inline constexpr Argument::Kind ARGUMENT_KIND<float> = Argument::NUMBER;
template <> inline constexpr Argument::Kind ARGUMENT_KIND<bool> = Argument::FLAG;
template <class T> inline constexpr Argument::Kind ARGUMENT_KIND<Ref<T>> = Argument::OBJECT;
