#pragma once
#include "engine/Component.h"

class Text;

// Lets a text run through the rectangle around it, again and again: for names that are too long for their place.
class TextScroller : public Component {
public:
    Ref<Text> uiText;
    float speed = 1;              // in units of 200 a second
    bool moveRight = true;        // false: to the left
    int numberTextDupplicate = 1; // number of copies of the text in a row
    float offsetX = 0;            // units beyond the right edge, where a text that moves left begins
    bool auToStart = true;        // the text runs from the start on
    float offsetOverflow = 0;     // units by which a text may be wider than its label

    void Describe(Fields& fields) override;
    void Wake() override { Init(); }
    void Start() override;

    // To change the text: call Init and Stop, set the text, then call OnTextChange if IsOverflow.
    void Init();
    void MoveText();
    void Stop(); // puts the text back to its place
    void OnTextChange();
    bool IsOverflow() const;

private:
    Vec startLocalPosition; // the text's own place
    bool isInitialised = false;
    bool isNewText = true; // the text has to be repeated numberTextDupplicate times
};
