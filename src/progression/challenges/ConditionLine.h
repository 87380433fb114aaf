#pragma once
#include "engine/Component.h"

class Image;
class Text;
struct ConditionStatus;
struct Sprite;

// A line that tells how one condition of a challenge stands. It is as large as its words.
class ConditionLine : public Component {
public:
    Ref<Image> mark;
    Ref<Text> words;
    std::vector<Asset<Sprite>> marks; // by ConditionStatus::State, as the next one
    std::vector<Colour> colours;      // of the words
    float room = 0;                   // for the mark, and beside the words

    void Show(const ConditionStatus& status); // jumps when its state is another one than before

    void Describe(Fields& fields) override;

private:
    int shownState = -1;
};
