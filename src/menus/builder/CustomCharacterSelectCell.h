#pragma once
#include "menus/select/CharacterSelectCell.h"

// A singer made of GIFs in a list. Also shows at which place on the stage the singer is in use.
class CustomCharacterSelectCell : public CharacterSelectCell {
public:
    Ref<Image> imageType;                   // place on the stage at which the singer is in use
    std::vector<Asset<Sprite>> typeSprites; // pictures of the places, in the order of CHARACTER_ROLES

    void Describe(Fields& fields) override;
    void Show() override;
    void UpdateStatus(bool isLocked, bool isSelected, bool isInUse) override;
};
