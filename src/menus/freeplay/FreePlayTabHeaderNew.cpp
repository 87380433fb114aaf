/*
 * Fills the cell of a tab from its `item`, and the player's card from the stored profile instead.
 */
#include "menus/freeplay/FreePlayTabHeaderNew.h"
#include "core/storage/ProfileStorage.h"
#include "core/text/TextTranslator.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"

COMPONENT(FreePlayTabHeaderNew, CellView);
COMPONENT(FreePlayPlayerInfo, FreePlayTabHeaderNew);

void FreePlayTabHeaderNew::Describe(Fields& fields) {
    fields(FIELD(listObjectsEnable))(FIELD(listObjectsDisable))(FIELD(icon))(FIELD(label));
}

void FreePlayTabHeaderNew::Show() {
    for (auto& shown : listObjectsEnable) SetShown(shown, item.active);
    for (auto& shown : listObjectsDisable) SetShown(shown, !item.active);
    if (icon) icon->sprite = item.icon;
    if (label) label->text = item.text;
}

void FreePlayPlayerInfo::Show() {
    // Doesn't call the base method, so the card ignores `item` and its selected state; unlike
    // there, `label` must be set.
    label->text = ProfileStorage::HasPlayerName() ? ProfileStorage::GetPlayerName() : Translated("You");
}
