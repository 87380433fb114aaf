#pragma once
#include "core/Singleton.h"
#include "core/ui/Toast.h"
#include "core/util/SceneObjectPool.h"

// Shows short messages that nobody has to answer: ToastManager::Instance()->showToast(Translated("Download failed")). Each begins
// at once and at the same place, over those that are still there.
class ToastManager : public Singleton<ToastManager>, public IToastCache {
public:
    void showToast(const std::string& text, Callback onEnd = {}); // in the player's language
    void backToCache(SceneObject* toast) override { toastPool.Release(toast); }

private:
    SceneObject* CreateToast();
    SceneObjectPool toastPool;
    Ref<SceneObject> toastHolder; // stays over all scenes
};
