#pragma once
#include "engine/Ref.h"
#include "engine/Routine.h"
#include <string>

class SceneObject;

// Brings previews to life, as in a song: a singer dances and sings, notes arrive, a health bar rises and falls, and a count-in
// repeats.
namespace PreviewObject {
bool HasVoice(const SceneObject& object);              // the object is a singer with a voice of their own
Routine Play(Ref<SceneObject> object, std::string id); // `id` is that of the selected thing
} // namespace PreviewObject
