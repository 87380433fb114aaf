/*
 * Fills one cell with its thing's picture, name and price, and passes a click on the download
 * button up to the list. Whether the thing can be downloaded, is locked, selected or in use is not
 * known here: Show asks the list.
 */
#include "menus/select/CharacterSelectCell.h"
#include "core/net/Download.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "menus/select/CharacterSelect.h"

COMPONENT(CharacterSelectCell, CellView);

void CharacterSelectCell::Describe(Fields& fields) {
    fields(FIELD(image))(FIELD(txtName))(FIELD(gLock))(FIELD(gSelect))(FIELD(gInUse))(FIELD(downloadButton))(FIELD(iconLoading));
    fields(FIELD(gPrice))(FIELD(txtPrice))(FIELD(gAd))(FIELD(gClosed));
    fields.Command("OnClickDownloadButton", &CharacterSelectCell::OnClickDownloadButton);
}

std::string SelectItem::Name() const { return isNameTranslated ? TranslatedIfKnown(resource->Name) : resource->Name; }

// Looked up anew at each call and dereferenced unchecked, so a cell must have a CharacterSelect
// above it before it is shown or clicked.
static CharacterSelect& TheList(const CharacterSelectCell& cell) { return *cell.object->GetAbove<CharacterSelect>(); }

void CharacterSelectCell::Show() {
    const CharacterResource& resource = *item.resource;
    CharacterSelect& list = TheList(*this);
    if (image && resource.Icon) image->sprite = resource.Icon;
    if (txtName) txtName->text = item.Name();
    SetShown(downloadButton, list.IsDownloadOffered(item));
    SetShown(iconLoading, list.IsDownloading(item));
    list.UpdateStateCell(*this);
}

void CharacterSelectCell::UpdateStatus(bool isLocked, bool isSelected, bool isInUse) {
    SetShown(gLock, isLocked);
    SetShown(gSelect, isSelected);
    SetShown(gInUse, isInUse);
    // At most one of the three signs below is on, as they test the same value. Things won in an
    // event share gClosed with those that have no way at all.
    Unlock::Way way = item.unlock.OnlyWay();
    SetShown(gPrice, way == Unlock::COINS);
    if (txtPrice) txtPrice->text = TextUtility::FormatThousands(item.unlock.coins);
    SetShown(gAd, way == Unlock::AD);
    SetShown(gClosed, way == Unlock::NONE || way == Unlock::EVENT);
}

void CharacterSelectCell::OnClickDownloadButton() {
    AskSlowServersAgain();
    TheList(*this).Download(item);
}
