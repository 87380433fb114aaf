/*
 * Ties the colour picker to the preview of note themes: a created preview opens it, a cleared one
 * closes it, and its changes are passed on to the notes on show. The list's default entry gets no
 * picker.
 */
#include "menus/select/lists/ListNoteSelect.h"
#include "core/storage/PlayerDataKeys.h"
#include "menus/select/lists/ColorPicker.h"
#include "menus/select/preview/NotePlay.h"
#include "stage/cosmetics/NoteThemeData.h"

COMPONENT(ListNoteSelect, CosmeticListController);

void ListNoteSelect::Describe(Fields& fields) { fields(FIELD(colorPicker)); }

void ListNoteSelect::Start() {
    CosmeticListController::Start();
    colorPicker->onChanged.Add(this, &ListNoteSelect::ShowColours);
}

void ListNoteSelect::OnPreviewObjectCreated(SceneObject& made, const SelectItem& item) {
    auto* theme = made.Get<NoteThemeData>();
    if (theme && item.Id() != listSpriteDefault.at(0)) colorPicker->OpenCustomNoteColorDetail(*theme, item.Id());
}

void ListNoteSelect::ClearPreview() {
    CosmeticListController::ClearPreview();
    colorPicker->CloseCustomNoteColorDetail();
}

void ListNoteSelect::ShowColours() {
    // NotePlay may still be loading its parts. Nothing is lost then, as NotePlay::Begin reads the
    // saved colours itself.
    if (auto* notes = tCharacterShow->GetBelow<NotePlay>()) notes->SetColours(PlayerDataKeys::GetNoteColors(selectedId));
}
