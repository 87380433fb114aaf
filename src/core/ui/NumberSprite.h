#pragma once
#include "engine/Component.h"

class Image;
struct Sprite;

// Shows a number above 0 in pictures of digits.
class NumberSprite : public Component {
public:
    std::vector<Ref<Image>> numberImages;     // one for each digit, from the left
    std::vector<Asset<Sprite>> numberSprites; // the digits 0 to 9

    void Describe(Fields& fields) override;
    void SetNumber(int number); // shows a number with too many digits as nines
};
