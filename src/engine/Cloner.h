#pragma once
#include "engine/Component.h"

// Copies an object with everything below it. References between the copied objects lead to the copies.
class Cloner : public FieldCopier {
public:
    SceneObject* Clone(SceneObject* original, SceneObject* parent);
    Entity* TwinOf(Entity* original) override;

private:
    SceneObject* CopyTree(const SceneObject& original, SceneObject* parent);
    void AddTwin(const Entity& original, Entity* twin);
    std::uint32_t cloningNumber = 0;
};
