#pragma once
#include "engine/Component.h"

class Text;

// Types a text letter by letter, and clears it at the end.
class TextAnimation : public Component {
public:
    Ref<Text> textUI;
    bool isPlayAnimation = true; // false: the whole text appears at once
    bool autoHideWhenFinish = true;
    int timeDisplayBeforeHide = 0; // seconds that the whole text stays

    void Describe(Fields& fields) override;
    void Play(const std::string& text);

private:
    void OnTypingDone();
    RoutineHandle hideRoutine;
};
