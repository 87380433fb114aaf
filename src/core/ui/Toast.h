#pragma once
#include "engine/Callback.h"
#include "engine/Component.h"

class Text;

// Keeps toasts, and takes them back once they have been shown.
class IToastCache {
public:
    virtual ~IToastCache() = default;
    virtual void backToCache(SceneObject* toast) = 0;
};

// A short message that rises a little and disappears. Its background fits the text.
class Toast : public Component {
public:
    Ref<Text> label;            // none: the first Text on or below the component's object
    float startPosition = -400; // units above the middle of the screen

    void Describe(Fields& fields) override;
    void showToast(Ref<IToastCache> cache, const std::string& text, Callback onEnd);

private:
    void FitBackgroundToText();
    void OnComplete();
    Ref<IToastCache> cache;
    Callback onEnd;
};
