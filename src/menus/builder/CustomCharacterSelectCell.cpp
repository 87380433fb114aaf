/*
 * Fills a list cell for a singer made of GIFs, hiding the picture while its icon is missing.
 */
#include "menus/builder/CustomCharacterSelectCell.h"
#include "engine/ui/Image.h"
#include "stage/cosmetics/SelectedCharacterResource.h"

COMPONENT(CustomCharacterSelectCell, CharacterSelectCell);

void CustomCharacterSelectCell::Describe(Fields& fields) {
    CharacterSelectCell::Describe(fields);
    fields(FIELD(imageType))(FIELD(typeSprites));
}

void CustomCharacterSelectCell::Show() {
    CharacterSelectCell::Show();
    SetShown(image, item.resource->Icon != nullptr);
}

void CustomCharacterSelectCell::UpdateStatus(bool isLocked, bool isSelected, bool) {
    // The caller's own answer is ignored: the singer counts as in use if it has any place, not
    // just the chosen one. A negative type means none.
    int type = SelectedCharacterResource::GetSelectedCharacterType(item.Id());
    CharacterSelectCell::UpdateStatus(isLocked, isSelected, type >= 0);
    if (type >= 0) imageType->sprite = typeSprites.at(std::size_t(type));
}
