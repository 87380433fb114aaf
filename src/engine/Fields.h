#pragma once
#include "engine/ClassInfo.h"
#include "engine/FieldKinds.h"

#define FIELD(name) #name, name

// Collects the fields and commands that a component or record lists in its Describe: fields(FIELD(speed))(FIELD(count)). Describe
// is called once for each class, on a sample object.
class Fields {
public:
    Fields(ClassInfo& info, void* sample) : info(info), sample(static_cast<char*>(sample)) {}

    template <class T> Fields& operator()(const char* name, T& field) {
        info.fields.push_back({name, std::size_t(reinterpret_cast<char*>(&field) - sample), &FieldTypeOf<T>()});
        return *this;
    }

    // Adds a method that buttons, animation clips and other components can call by name. It takes nothing, or one number, flag,
    // text, object, component or asset; a name may stand for several methods with different kinds.
    template <class C> Fields& Command(const char* name, void (C::*call)()) {
        return Add(name, Argument::NONE, [call](Component* c, const Argument&) {
            (static_cast<C*>(c)->*call)();
            return true;
        });
    }
    template <class C, class A> Fields& Command(const char* name, void (C::*call)(A)) {
        using Plain = std::remove_cvref_t<A>;
        return Add(name, ARGUMENT_KIND<Plain>, [call](Component* c, const Argument& given) {
            Plain value{};
            if (!TakeArgument(value, given)) return false;
            (static_cast<C*>(c)->*call)(value);
            return true;
        });
    }

private:
    Fields& Add(const char* name, Argument::Kind kind, std::function<bool(Component*, const Argument&)> call) {
        info.commands.push_back({name, kind, std::move(call)});
        return *this;
    }
    ClassInfo& info;
    char* sample;
};
