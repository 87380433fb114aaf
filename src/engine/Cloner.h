#pragma once
#include "engine/Component.h"

// Copies an object with all below it. References inside the copied tree turn to the copies.
class Cloner : public FieldCopier {
public:
    SceneObject* Clone(SceneObject* original, SceneObject* parent);
    Entity* TwinOf(Entity* original) override;

private:
    SceneObject* CopyTree(const SceneObject& original, SceneObject* parent);
    void AddTwin(const Entity& original, Entity* twin);
    std::uint32_t number = 0; // of this cloning
};
