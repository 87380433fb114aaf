#pragma once
#include "menus/select/CharacterSelectCell.h"

// A singer made of GIFs in a list. It also shows where on the stage he is in use, whatever place the list is at.
class CustomCharacterSelectCell : public CharacterSelectCell {
public:
    Ref<Image> imageType;
    std::vector<Asset<Sprite>> typeSprites; // as CHARACTER_ROLES

    void Describe(Fields& fields) override;
    void Show() override;
    void UpdateStatus(bool isLocked, bool isSelected, bool isInUse) override;
};
