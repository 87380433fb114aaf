#pragma once
#include "engine/Argument.h"
#include "engine/Value.h"
#include <functional>
#include <vector>

class Component;
class Fields;
class FieldReader;
class FieldCopier;

// How one kind of field is read from content, written to JSON, and copied to a clone.
struct FieldType {
    void (*read)(void* field, Value value, FieldReader& reader);
    bool (*write)(const void* field, NewValue to); // false: JSON can't hold such a field, for example a reference
    void (*copy)(void* to, const void* from, FieldCopier& copier);
    void (*listAssets)(Value value, std::vector<AssetName>& assets); // adds the assets that a value of content names
    bool (*isNone)(const void* field, std::string_view typeName);    // true: a reference to this type that reads as none
};

// What the engine knows of a component's or record's class: the fields and, for components, commands, types to cast to and steps.
struct ClassInfo {
    struct Field {
        std::string name;
        std::size_t offset; // bytes from the start of the component or record
        const FieldType* type;
    };
    struct Command {
        std::string name;
        Argument::Kind takes;                                  // kind that fits best; `call` may accept others
        std::function<bool(Component*, const Argument&)> call; // false: the argument doesn't fit
    };
    struct Cast {
        TypeId type;
        void* (*cast)(Component*);
    };

    std::string name;
    ClassInfo* base = nullptr;      // nearest registered base class; null: none but Component
    Component* (*make)() = nullptr; // null: the class is abstract
    void (*describe)(Component*, Fields&) = nullptr;
    bool hasUpdate = false, hasLateUpdate = false, hasFixedStep = false;
    std::vector<Field> fields; // the base class's fields come first
    std::vector<Command> commands;
    std::vector<Cast> casts; // to the class itself and the interfaces that it adds; `base` has more

    void* CastTo(TypeId type, Component* component) const; // null: the component isn't of this type
    const Field* FindField(const std::string& name) const;
    bool HasCommand(const std::string& name) const;

    static ClassInfo* Find(const std::string& name);
    static void DescribeAll(); // fills in the fields and commands of all classes; needed before content is read
};
