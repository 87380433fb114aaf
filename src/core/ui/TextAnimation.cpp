/*
 * Types a text by raising the label's shownCharacters from 0 to the full count in a linear tween.
 * OnTypingDone then clears the text at once, after a delay, or not at all. With isPlayAnimation
 * off, Play goes straight to that last step.
 */
#include "core/ui/TextAnimation.h"
#include "core/util/DelayedAction.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"

COMPONENT(TextAnimation, Component);

void TextAnimation::Describe(Fields& fields) {
    fields(FIELD(textUI))(FIELD(isPlayAnimation))(FIELD(autoHideWhenFinish))(FIELD(timeDisplayBeforeHide));
    fields.Command("Play", &TextAnimation::Play);
}

void TextAnimation::Play(const std::string& text) {
    constexpr float SECONDS_A_CHARACTER = 0.05f;
    object->SetActive(true);
    // A hide still waiting from the previous text would clear the new one too early.
    hideRoutine.Stop();
    KillTweens(this);
    textUI->text = text;
    // Lifts the limit that an interrupted typing may have left; without the animation the text
    // stays like this.
    textUI->shownCharacters = -1;
    if (!isPlayAnimation) return OnTypingDone();
    // 20 characters take 20 * 0.05 = 1 second.
    auto count = float(textUI->CharacterCount());
    // The fraction is cut off: at 3.9, 3 characters are shown.
    auto type = [label = textUI](float shown) { label->shownCharacters = int(shown); };
    type(0);
    Tween(this, type, 0, count, count * SECONDS_A_CHARACTER).With(Ease::LINEAR).OnEnd(this, &TextAnimation::OnTypingDone);
}

void TextAnimation::OnTypingDone() {
    if (!autoHideWhenFinish) return;
    if (timeDisplayBeforeHide == 0) return textUI->text.clear();
    hideRoutine =
        StartRoutine(DelayedAction::WaitThenInvoke(float(timeDisplayBeforeHide), [label = textUI] { label->text.clear(); }));
}
