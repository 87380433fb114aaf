#pragma once
#include "engine/Component.h"

class Text;

// Lets a text run through the rectangle around it, again and again: for names that are too long for their place.
class TextScroller : public Component {
public:
    Ref<Text> uiText;
    float speed = 1; // 200 units a second
    bool moveRight = true;
    int numberTextDupplicate = 1; // how often the text stands in a row
    float offsetX = 0;            // how much further to the right one that moves left begins
    bool auToStart = true;
    float offsetOverflow = 0; // what a text may have more than its label's width

    void Describe(Fields& fields) override;
    void Wake() override { Init(); }
    void Start() override;

    // For a new text: Init, Stop, set the text, and OnTextChange only if it IsOverflow.
    void Init();
    void MoveText();
    void Stop(); // back to its place
    void OnTextChange();
    bool IsOverflow() const;

private:
    Vec startLocalPosition;
    bool isInitialised = false, isNewRun = true;
};
