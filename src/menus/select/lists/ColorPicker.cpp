/*
 * Edits the colours of a theme's notes with three sliders, one lane at a time. Opening stores the
 * theme's id and note, which drawing and selecting a lane depend on. After that, a slider change
 * goes to the saved colours, back into the lane's icon and out through `onChanged`.
 */
#include "menus/select/lists/ColorPicker.h"
#include "battle/notes/BoxBase.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "stage/cosmetics/NoteThemeData.h"
#include <algorithm>

COMPONENT(ColorPicker, Component);

void ColorPicker::Describe(Fields& fields) {
    fields(FIELD(rSlider))(FIELD(gSlider))(FIELD(bSlider))(FIELD(container))(FIELD(field))(FIELD(listNotesIcon))(
        FIELD(listNotesSelected))(FIELD(onChanged));
    fields.Command("OnSelectNote", &ColorPicker::OnSelectNote);
}

void ColorPicker::Start() {
    for (auto& slider : {rSlider, gSlider, bSlider}) slider->onChanged.Add(this, &ColorPicker::OnColorChangedSlider);
}

void ColorPicker::OpenCustomNoteColorDetail(const NoteThemeData& theme, const std::string& id) {
    themeId = id;
    note = theme.shortNote->Get<BoxBase>();
    for (int lane = 0; lane < int(listNotesIcon.size()); lane++) ShowLane(lane);
    container->SetActive(true);
    MakeRoom(true);
    // `selectedIndex` outlives closing, so the panel opens again with the lane that was edited
    // last.
    OnSelectNote(selectedIndex);
}

void ColorPicker::ShowLane(int lane) {
    Image& icon = *listNotesIcon.at(std::size_t(lane));
    icon.colour = PlayerDataKeys::GetNoteColor(PlayerDataKeys::MakeNoteKey(themeId, lane));
    const BoxBase& look = icon.colour != Colour() && note->whiteNote ? *note->whiteNote : *note;
    const auto& icons = look.iconSpriteList; // a single icon is for all lanes
    // The index is clamped: of two icons, lane 0 takes the first and lanes 1 to 3 the second.
    icon.sprite = icons.empty() ? nullptr : icons[std::min(std::size_t(lane), icons.size() - 1)];
}

void ColorPicker::CloseCustomNoteColorDetail() {
    container->SetActive(false);
    MakeRoom(false);
}

// With a panel 200 wide, the field becomes 440 wide and moves to -100. Measured from its middle it
// then reaches from -320 to 120, so its left edge stays put.
void ColorPicker::MakeRoom(bool isOpen) {
    constexpr float CANVAS_WIDTH = 640;
    float taken = isOpen ? container->size.x : 0;
    field->size.x = CANVAS_WIDTH - taken;
    field->at.x = -taken / 2;
}

void ColorPicker::OnSelectNote(int lane) {
    selectedIndex = lane;
    for (std::size_t i = 0; i < listNotesSelected.size(); i++) SetShown(listNotesSelected[i], int(i) == lane);
    Colour colour = PlayerDataKeys::GetNoteColor(PlayerDataKeys::MakeNoteKey(themeId, lane));
    rSlider->value = colour.r;
    gSlider->value = colour.g;
    bSlider->value = colour.b;
}

// The colour is saved first, because both ShowLane and the listeners of `onChanged` read it back
// from the saved data.
void ColorPicker::OnColorChangedSlider() {
    Colour colour{rSlider->value, gSlider->value, bSlider->value, 1};
    PlayerDataKeys::SetNoteColor(PlayerDataKeys::MakeNoteKey(themeId, selectedIndex), colour);
    ShowLane(selectedIndex);
    onChanged.Raise();
}
