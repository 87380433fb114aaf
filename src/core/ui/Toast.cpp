/*
 * Lets a message rise 50 units in 2.5 seconds of real time, then deactivates its object, gives it
 * back to the cache and calls whenOver.
 */
#include "core/ui/Toast.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"

COMPONENT(Toast, Component);

void Toast::Describe(Fields& fields) { fields(FIELD(label))(FIELD(startPosition)); }

void Toast::showToast(Ref<IToastCache> owner, const std::string& text, Callback whenOver) {
    constexpr float RISE = 50, SECONDS = 2.5f;
    cache = owner;
    onEnd = std::move(whenOver);
    if (!label) label = object->GetBelow<Text>(true);
    label->text = text;
    FitBackgroundToText();
    object->PutLast(); // the newest toast lies on top
    // An earlier rise would go on moving the object, and its end would cut the new message short.
    KillTweens(object);
    object->at = {0, startPosition};
    MoveY(object, startPosition + RISE, SECONDS).InRealTime().OnEnd(this, &Toast::OnComplete);
}

// Measures the label, so the text has to be set before. A text of 200 by 30 gets a size of 210 by
// 40.
void Toast::FitBackgroundToText() { object->size = label->WrittenSize() + Vec{10, 10}; }

void Toast::OnComplete() {
    Callback whenOver = std::move(onEnd); // the callback may show this toast again
    object->SetActive(false);
    // Comes before whenOver, so that a toast shown from there finds this one back in the cache.
    if (cache) cache->backToCache(object);
    if (whenOver) whenOver();
}
