/*
 * Keeps the registry of component classes. Register enters each class under its name and in a
 * list, which DescribeAll later walks to fill in fields and commands; until then FindField and
 * HasCommand find nothing. CastTo needs no description, since it works from the casts and bases
 * that registration set.
 */
#include "engine/Component.h"
#include <cstdio>
#include <cstdlib>
#include <map>
#include <memory>

// A static inside a function, because COMPONENT lines in other source files register before main,
// when a map at namespace level might not be constructed yet.
static std::map<std::string, ClassInfo*>& ByName() {
    static std::map<std::string, ClassInfo*> classes;
    return classes;
}

static std::vector<ClassInfo*>& InOrder() {
    static std::vector<ClassInfo*> classes;
    return classes;
}

void Register(ClassInfo& info) {
    // A name can stand for one class only, since content refers to classes by name.
    if (!ByName().try_emplace(info.name, &info).second) {
        std::fprintf(stderr, "two components are called %s\n", info.name.c_str());
        std::abort();
    }
    InOrder().push_back(&info);
}

ClassInfo* ClassInfo::Find(const std::string& name) {
    auto found = ByName().find(name);
    return found == ByName().end() ? nullptr : found->second;
}

// Adds the fields and commands that `part` lists, a class or one of its bases, after those of its own bases.
static void DescribeOn(Component& sample, ClassInfo& whole, const ClassInfo& part) {
    if (part.base) DescribeOn(sample, whole, *part.base);
    Fields fields(whole, &sample);
    if (part.describe) part.describe(&sample, fields);
}

// Describing needs an instance, so each concrete class makes a short-lived sample. Classes with
// fields or commands are skipped, so a second start of the engine adds nothing twice.
void ClassInfo::DescribeAll() {
    for (ClassInfo* info : InOrder())
        if (info->make && info->fields.empty() && info->commands.empty()) {
            std::unique_ptr<Component> sample(info->make());
            DescribeOn(*sample, *info, *info);
        }
}

void* ClassInfo::CastTo(TypeId type, Component* component) const {
    // No class has Component as its `base` or among its own casts, so the search below wouldn't
    // find it.
    if (type == TYPE_ID<Component>) return component;
    for (const ClassInfo* info = this; info; info = info->base)
        for (auto& c : info->casts)
            if (c.type == type) return c.cast(component);
    return nullptr;
}

const ClassInfo::Field* ClassInfo::FindField(const std::string& name) const {
    for (auto field = fields.rbegin(); field != fields.rend(); ++field) // backwards: a class may redescribe a field of its base
        if (field->name == name) return &*field;
    return nullptr;
}

bool ClassInfo::HasCommand(const std::string& name) const {
    for (auto& command : commands)
        if (command.name == name) return true;
    return false;
}
