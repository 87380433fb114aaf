#pragma once
#include "engine/Component.h"

class Image;
struct Sprite;

// A number above 0 in drawn digits.
class NumberSprite : public Component {
public:
    std::vector<Ref<Image>> numberImages;     // one for each digit, from the left
    std::vector<Asset<Sprite>> numberSprites; // of 0 to 9

    void Describe(Fields& fields) override;
    void SetNumber(int number); // 99 where a larger one has but two places
};
