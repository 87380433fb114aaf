#pragma once
#include "engine/Component.h"

// Copies an object with everything below it. References between the copied objects lead to the copies.
class Cloner : public FieldCopier {
public:
    SceneObject* Clone(SceneObject* original, SceneObject* parent);
    Entity* TwinOf(Entity* original) override; // the object's or component's copy; `original` itself if there is none

private:
    SceneObject* CopyTree(const SceneObject& original, SceneObject* parent);
    void AddTwin(const Entity& original, Entity* copy);
    std::uint32_t cloningNumber = 0; // tells this cloning's copies from those of earlier clonings
};
