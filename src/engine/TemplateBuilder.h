#pragma once
#include "engine/Component.h"

// Makes objects from their description in content. What is wrong there is logged with its place, and left out.
class TemplateBuilder : public FieldReader {
public:
    explicit TemplateBuilder(std::string file) : file(std::move(file)) {}
    SceneObject* Build(Value description); // the object has no parent yet, so nothing wakes

    SceneObject* Find(const std::string& path) override;
    void Complain(const std::string& mistake) override;

private:
    struct Unread {
        Component* component;
        Value fields;
    };
    SceneObject* BuildTree(Value description, SceneObject* parent);
    void ReadOwn(SceneObject& object, const std::string& key, Value value);

    std::string file, place; // of what is being read; for error lines
    SceneObject* current = nullptr;
    std::vector<Unread> unread; // read last, since fields may refer to any object
};
