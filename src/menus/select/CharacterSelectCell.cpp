#include "menus/select/CharacterSelectCell.h"
#include "core/config/GameConfig.h"
#include "engine/Palette.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "menus/select/CharacterSelect.h"

COMPONENT(CharacterSelectCell, CellView);

void CharacterSelectCell::Describe(Fields& fields) {
    fields(FIELD(image))(FIELD(txtName))(FIELD(gLock))(FIELD(gSelect))(FIELD(gInUse))(FIELD(downloadButton))(FIELD(iconLoading));
    fields.Command("OnClickDownloadButton", &CharacterSelectCell::OnClickDownloadButton);
}
void CharacterSelectCell::Show() {
    const CharacterResource& resource = *item.resource;
    if (image && resource.Icon) image->sprite = resource.Icon;
    if (txtName) txtName->text = resource.Name;
    SetShown(downloadButton, GameConfig::ENABLE_DOWNLOAD_CHARACTER_BUTTON >= 1 && !resource.IsResourceAvailable());
    SetShown(iconLoading, false);
    Ref<CharacterSelect>(object->GetAbove<CharacterSelect>())->UpdateStateCell(*this);
}
void CharacterSelectCell::UpdateStatus(bool isLocked, bool isSelected, bool isInUse) {
    SetShown(gLock, isLocked);
    SetShown(gSelect, isSelected);
    SetShown(gInUse, isInUse);
}

void CharacterSelectCell::OnClickDownloadButton() {
    if (!iconLoading || !iconLoading->IsActive()) Run(Download(item.resource));
}
Routine CharacterSelectCell::Download(Asset<CharacterResource> resource) {
    SetShown(iconLoading, true);
    bool isThere = bool(co_await resource->LoadResourceRoutine());
    if (item.resource != resource) co_return; // the cell shows another one by now
    SetShown(iconLoading, false);
    if (isThere) SetShown(downloadButton, false);
}
