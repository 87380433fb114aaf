/*
 * Takes a toast from the pool, or spawns the first one, and passes itself along as the cache to
 * which the toast returns when it is over.
 */
#include "core/ui/ToastManager.h"
#include "engine/Resources.h"

COMPONENT(ToastManager, Component, IToastCache);

void ToastManager::showToast(const std::string& text, Callback onEnd) {
    SceneObject* toast = toastPool.Get(true);
    if (!toast) toast = CreateToast();
    toast->Get<Toast>()->showToast(this, text, std::move(onEnd));
}

SceneObject* ToastManager::CreateToast() { // the first toast; the pool copies it when it needs more
    if (!toastHolder) toastHolder = Resources::Spawn("Prefabs/ToastHolder", Scenes::KeptRoot());
    SceneObject* made = Resources::Spawn("Toast", toastHolder.Get());
    // Entered as in use because it is shown at once; backToCache releases it later.
    toastPool.AddInUse(made);
    return made;
}
