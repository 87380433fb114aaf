#pragma once
#include "engine/Resources.h"
#include "engine/Scenes.h"

// Gives the component of a template that exists once for the whole run, such as a popup or a loading screen. The first call makes
// an object from the template, which stays over all scenes.
template <class T> T* KeptTemplate(const std::string& path) {
    static Ref<T> kept;
    if (!kept)
        if (SceneObject* made = Resources::Spawn(path, Scenes::KeptRoot())) kept = made->Get<T>();
    return kept.Get();
}
