#pragma once
#include "engine/Component.h"

class Text;

// Shows a text letter by letter, as if it were typed.
class TextAnimation : public Component {
public:
    Ref<Text> textUI;
    bool isPlayAnimation = true;    // false: the whole text appears at once
    bool autoHideWhenFinish = true; // the text disappears at the end
    int timeDisplayBeforeHide = 0;  // seconds for which the whole text stays before it disappears

    void Describe(Fields& fields) override;
    void Play(const std::string& text);

private:
    void OnTypingDone();
    RoutineHandle hideRoutine;
};
