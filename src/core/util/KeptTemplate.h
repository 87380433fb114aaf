#pragma once
#include "engine/Resources.h"
#include "engine/Scenes.h"

// A component on a template that exists once for the whole run, such as a popup or a loading screen. The first use creates it,
// and it stays over all scenes.
template <class T> T* KeptTemplate(const std::string& path) {
    static Ref<T> kept;
    if (!kept)
        if (SceneObject* made = Resources::Spawn(path, Scenes::KeptRoot())) kept = made->Get<T>();
    return kept.Get();
}
