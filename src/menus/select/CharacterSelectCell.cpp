#include "menus/select/CharacterSelectCell.h"
#include "core/config/GameConfig.h"
#include "core/text/TextTranslator.h"
#include "engine/Palette.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "menus/select/CharacterSelect.h"
#include "songs/delivery/DownloadManager.h"

COMPONENT(CharacterSelectCell, CellView);

void CharacterSelectCell::Describe(Fields& fields) {
    fields(FIELD(image))(FIELD(txtName))(FIELD(gLock))(FIELD(gSelect))(FIELD(gInUse))(FIELD(downloadButton))(FIELD(iconLoading));
    fields.Command("OnClickDownloadButton", &CharacterSelectCell::OnClickDownloadButton);
}
std::string SelectItem::Name() const { return isNameWord ? TranslatedIfKnown(resource->Name) : resource->Name; }

static std::string NameOf(const CharacterResource& resource) { return Join(resource.templateFolder, "/", resource.id); }
void CharacterSelectCell::Show() {
    const CharacterResource& resource = *item.resource;
    if (image && resource.Icon) image->sprite = resource.Icon;
    if (txtName) txtName->text = item.Name();
    SetShown(downloadButton, GameConfig::ENABLE_DOWNLOAD_CHARACTER_BUTTON >= 1 && !resource.IsResourceAvailable());
    SetShown(iconLoading, DownloadManager::Instance()->IsDownloading(NameOf(resource)));
    Ref<CharacterSelect>(object->GetAbove<CharacterSelect>())->UpdateStateCell(*this);
}
void CharacterSelectCell::UpdateStatus(bool isLocked, bool isSelected, bool isInUse) {
    SetShown(gLock, isLocked);
    SetShown(gSelect, isSelected);
    SetShown(gInUse, isInUse);
}

static RoutineOf<bool> Load(Asset<CharacterResource> resource) { co_return bool(co_await resource->LoadResourceRoutine()); }
void CharacterSelectCell::OnClickDownloadButton() {
    auto show = [cell = Ref<CharacterSelectCell>(this)](bool) {
        if (cell) cell->Show();
    };
    DownloadManager::Instance()->Download(
        NameOf(*item.resource), [resource = item.resource] { return Load(resource); }, show);
    SetShown(iconLoading, true);
}
