#pragma once
#include "engine/Ref.h"
#include "engine/Routine.h"
#include <string>

class SceneObject;

// Brings to life what a select list shows, as it is in a song: a singer dances and sings, notes arrive, a bar loses and gains, a
// count-in counts again and again.
namespace PreviewObject {
bool HasVoice(const SceneObject& object);              // it is a singer with one of his own
Routine Play(Ref<SceneObject> object, std::string id); // of the thing
} // namespace PreviewObject
