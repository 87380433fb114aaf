/*
 * Turns a number into decimal digits and gives each image, from the left, the picture of its
 * digit; images left over are hidden.
 */
#include "core/ui/NumberSprite.h"
#include "engine/Log.h"
#include "engine/ui/Image.h"

COMPONENT(NumberSprite, Component);

void NumberSprite::Describe(Fields& fields) {
    fields(FIELD(numberImages))(FIELD(numberSprites));
    fields.Command("SetNumber", &NumberSprite::SetNumber);
}

void NumberSprite::SetNumber(int number) {
    if (numberImages.empty()) return LogError("NumberSprite: numberImages is empty");
    if (numberSprites.empty()) return LogError("NumberSprite: numberSprites is empty");
    // 0 and negative numbers give no digits, so that every image is hidden.
    std::string digits = number > 0 ? Join(number) : "";
    // With 3 images, 1234 has one digit too many and becomes 999.
    if (digits.size() > numberImages.size()) digits.assign(numberImages.size(), '9');
    for (std::size_t i = 0; i < numberImages.size(); i++) {
        SetShown(numberImages[i], i < digits.size());
        if (i < digits.size()) numberImages[i]->sprite = numberSprites.at(std::size_t(digits[i] - '0'));
    }
}
