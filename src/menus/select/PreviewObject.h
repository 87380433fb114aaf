#pragma once
#include "engine/Ref.h"
#include "engine/Routine.h"

class SceneObject;

// Brings to life what a select list shows, whatever it is: a singer dances, an effect goes off again and again, a stage is empty.
namespace PreviewObject {
bool HasVoice(const SceneObject& object); // it is a singer with one of his own
Routine Play(Ref<SceneObject> object);
} // namespace PreviewObject
