#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"

class Text;

// Takes back toasts that are over.
class IToastCache {
public:
    virtual ~IToastCache() = default;
    virtual void backToCache(SceneObject* toast) = 0;
};

// A short message on a background that fits. It rises a little and disappears.
class Toast : public Component {
public:
    Ref<Text> label;            // none: the first Text on or below its object
    float startPosition = -400; // units above the middle of the screen

    void Describe(Fields& fields) override;
    void showToast(Ref<IToastCache> cache, const std::string& text, Callback onEnd);

private:
    void FitBackgroundToText();
    void OnComplete();
    Ref<IToastCache> cache;
    Callback onEnd;
};
