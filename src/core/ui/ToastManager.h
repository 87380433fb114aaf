#pragma once
#include "core/Singleton.h"
#include "core/ui/Toast.h"
#include "core/util/SceneObjectPool.h"

// Shows short messages that nobody has to answer: ToastManager::Instance()->showToast(Translated("Download failed")). A new
// message appears at once, on top of those that are still there.
class ToastManager : public Singleton<ToastManager>, public IToastCache {
public:
    void showToast(const std::string& text, Callback onEnd = {}); // in the player's language
    void backToCache(SceneObject* toast) override { toastPool.Release(toast); }

private:
    SceneObject* CreateToast();
    SceneObjectPool toastPool;
    Ref<SceneObject> toastHolder; // parent of all toasts; stays over all scenes
};
