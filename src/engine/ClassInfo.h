#pragma once
#include "engine/Argument.h"
#include "engine/Value.h"
#include <functional>
#include <vector>

class Component;
class Fields;
class FieldReader;
class FieldCopier;
struct AssetName;

// The address of its key identifies a type, even one that is only declared.
template <class T> struct TypeKey { static inline const char key = 0; };
using TypeId = const char*;

// How one kind of field is read from content, written to JSON, and copied to a clone.
struct FieldType {
    void (*read)(void* field, Value value, FieldReader& reader);
    bool (*write)(const void* field, NewValue to); // false: this kind can't be written, like references
    void (*copy)(void* to, const void* from, FieldCopier& copier);
    void (*listAssets)(Value value, std::vector<AssetName>& assets); // the assets that a value of content names
    bool (*isNone)(const void* field, std::string_view type);        // whether the field is an unset reference to this type
};

// What the engine knows of a component's class: how it is created, fields, commands, types to which it can be cast, and steps.
struct ClassInfo {
    struct Field {
        std::string name;
        std::size_t offset;
        const FieldType* type;
    };
    struct Command {
        std::string name;
        Argument::Kind takes;
        std::function<bool(Component*, const Argument&)> call; // false: the argument doesn't fit
    };
    struct Cast {
        TypeId type;
        void* (*cast)(Component*);
    };

    std::string name;
    ClassInfo* base = nullptr;
    Component* (*make)() = nullptr;
    void (*describe)(Component*, Fields&) = nullptr;
    bool hasUpdate = false, hasLateUpdate = false, hasFixedStep = false;
    std::vector<Field> fields; // those of the base class first
    std::vector<Command> commands;
    std::vector<Cast> casts;

    void* CastTo(TypeId type, Component* component) const; // null: the component isn't of this type
    const Field* FindField(const std::string& name) const;
    bool HasCommand(const std::string& name) const;

    static ClassInfo* Find(const std::string& name);
    static const std::vector<ClassInfo*>& All();
    static void DescribeAll(); // call it once, before any content is read
};
