#pragma once
#include "engine/Component.h"

// Makes objects from their description in content. Mistakes in a description are logged with their place, and left out.
class TemplateBuilder : public FieldReader {
public:
    explicit TemplateBuilder(std::string file) : file(std::move(file)) {}
    SceneObject* Build(Value description); // an object without a parent, so that nothing in it wakes yet

    SceneObject* Find(const std::string& path) override;
    void Complain(const std::string& mistake) override;

private:
    struct Unread {
        Component* component;
        Value fields;
    };
    SceneObject* BuildTree(Value description, SceneObject* parent);
    void ReadOwn(SceneObject& object, const std::string& key, Value value);

    std::string file;               // the template's file, for error lines
    std::string place;              // the component or field that is being read, for error lines
    SceneObject* current = nullptr; // the object that is being read
    std::vector<Unread> unread;     // components whose fields wait until all objects exist, since they may refer to any
};
