#include "engine/Argument.h"
#include "engine/Lifecycle.h"
#include "engine/Resources.h"

// Commands that take exactly the given kind are tried first: 2 and 2.0 may mean different ones.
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

// Actions of content may trigger one another in a circle. If that gets deeper than MOST, no action runs until all calls have
// returned: with two ways on at each step, it would otherwise never end.
namespace {
struct Depth {
    Depth() { now++; }

    ~Depth() {
        if (--now == 0) isCutOff = false;
    }

    static constexpr int MOST = 200;
    inline static int now = 0;
    inline static bool isCutOff = false;
};
} // namespace

bool Action::Do(Argument fromEvent) const {
    SceneObject* object = target.Get();
    if (!object || Depth::isCutOff) return false;
    Depth depth;
    if (Depth::now > Depth::MOST) {
        Depth::isCutOff = true;
        return LogError(object->Path(), ": \"", command, "\" sets itself off without end"), false;
    }
    if (argument.kind != Argument::NONE) fromEvent = argument;
    for (auto& component : object->Components())
        if (Call(*component, command, fromEvent)) return true;
    if (bool isActive = false; command == SET_ACTIVE && TakeArgument(isActive, fromEvent))
        return object->SetActive(isActive), true;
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

Entity* ObjectPart(const Argument& given, TypeId type) {
    SceneObject* object = given.kind == Argument::OBJECT ? given.object.Get() : nullptr;
    if (!object || object->As(type)) return object;
    for (auto& component : object->Components())
        if (component->As(type)) return component.get();
    return nullptr;
}

std::shared_ptr<const void> AssetArgument(const Argument& given, TypeId type) {
    return given.kind == Argument::TEXT ? LoadAsset(type, given.text) : nullptr;
}
