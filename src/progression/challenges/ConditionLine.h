#pragma once
#include "engine/Component.h"

class Image;
class Text;
struct ConditionStatus;
struct Sprite;

// A line of text with a mark: how a condition of a challenge stands. The object is as large as its text.
class ConditionLine : public Component {
public:
    Ref<Image> mark;
    Ref<Text> words;
    std::vector<Asset<Sprite>> marks; // pictures of the mark, by ConditionStatus::State
    std::vector<Colour> colours;      // colours of the text, by ConditionStatus::State
    float room = 0;                   // width of the mark and the margins together

    void Show(const ConditionStatus& status); // the line bounces when the state has changed

    void Describe(Fields& fields) override;

private:
    int shownState = -1; // ConditionStatus::State on the screen; -1: none yet
};
