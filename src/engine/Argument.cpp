#include "engine/Argument.h"
#include "engine/Lifecycle.h"
#include "engine/Resources.h"

// Calls the component's command of this name. False: there is none that takes the argument. Of several, the one for exactly this
// kind of argument comes first: 2 and 2.0 may mean different commands.
static bool Call(Component& component, const std::string& name, const Argument& argument) {
    for (bool isExact : {true, false})
        for (auto& command : component.info->commands) {
            if (command.name != name || (command.takes == argument.kind) != isExact) continue;
            bool isTaken = true;
            Guarded(&component, name.c_str(), [&] { isTaken = command.call(&component, argument); });
            if (isTaken) return true;
        }
    return false;
}

// Actions of content may trigger one another in a circle. Once calls lie deeper than DEEPEST in one another, no action runs until
// all have returned: where an action triggers two others, the circle would otherwise go on for ever.
namespace {
struct Nesting {
    Nesting() { depth++; }

    ~Nesting() {
        if (--depth == 0) isCutOff = false;
    }

    static constexpr int DEEPEST = 200;
    inline static int depth = 0;
    inline static bool isCutOff = false;
};
} // namespace

bool Action::Do(Argument fromEvent) const {
    SceneObject* object = target.Get();
    if (!object || Nesting::isCutOff) return false;
    Nesting nesting;
    if (Nesting::depth > Nesting::DEEPEST) {
        Nesting::isCutOff = true;
        LogError(object->Path(), ": \"", command, "\" sets itself off without end");
        return false;
    }
    Argument given = argument.kind == Argument::NONE ? fromEvent : argument; // copied, since the call may destroy this action
    for (auto& component : object->Components())
        if (Call(*component, command, given)) return true;
    if (bool isActive = false; command == SET_ACTIVE && TakeArgument(isActive, given)) {
        object->SetActive(isActive);
        return true;
    }
    LogError(object->Path(), ": no command \"", command, "\" that takes what is given");
    return false;
}

bool TakeArgument(float& value, const Argument& given) {
    value = float(given.number);
    return given.kind == Argument::NUMBER || given.kind == Argument::INTEGER;
}

bool TakeArgument(int& value, const Argument& given) {
    value = int(given.number);
    return given.kind == Argument::INTEGER || given.kind == Argument::NUMBER;
}

bool TakeArgument(bool& value, const Argument& given) {
    value = given.number != 0;
    return given.kind == Argument::FLAG || given.kind == Argument::INTEGER;
}

bool TakeArgument(std::string& value, const Argument& given) {
    value = given.text;
    return given.kind == Argument::TEXT;
}

Entity* ObjectArgument(const Argument& given, TypeId type) {
    SceneObject* object = given.object.Get();
    return object ? object->PartAs(type) : nullptr;
}

std::shared_ptr<const void> AssetArgument(const Argument& given, TypeId type) {
    return given.kind == Argument::TEXT ? LoadAsset(type, given.text) : nullptr;
}
