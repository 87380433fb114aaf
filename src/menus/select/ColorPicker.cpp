/*
 * Edits the colours of a note theme, one lane at a time, with three sliders. Opening paints the
 * icons in the stored colours and selects a lane, which moves the sliders to that lane's colour. A
 * slider change then recolours the icon, stores the colour at once and raises onChanged. The
 * sliders write to themeId and selectedIndex, so both must be set before the player moves one.
 */
#include "menus/select/ColorPicker.h"
#include "battle/notes/BoxBase.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "stage/cosmetics/NoteThemeData.h"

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
    const BoxBase& note = *theme.shortNote->Get<BoxBase>();
    std::vector<Colour> colours = PlayerDataKeys::GetNoteColors(id);
    // Stops at the shorter list: with 4 icons and 6 sprites, lanes 0 to 3 are filled. There must
    // be a stored colour for each of them.
    for (std::size_t lane = 0; lane < listNotesIcon.size() && lane < note.iconSpriteList.size(); lane++) {
        listNotesIcon[lane]->sprite = note.iconSpriteList[lane];
        listNotesIcon[lane]->colour = colours[lane];
    }
    container->SetActive(true);
    MakeRoom(true);
    // The lane chosen last stays selected, even for another theme.
    OnSelectNote(selectedIndex);
}
void ColorPicker::CloseCustomNoteColorDetail() {
    container->SetActive(false);
    MakeRoom(false);
}
void ColorPicker::MakeRoom(bool isOpen) {
    constexpr float ALL = 640;
    float width = isOpen ? container->size.x : 0;
    // A container 200 wide leaves 440 for the field and puts it at -100; closed, it is 640 wide at
    // 0.
    field->size.x = ALL - width;
    field->at.x = -width / 2;
}

void ColorPicker::OnSelectNote(int lane) {
    selectedIndex = lane;
    for (std::size_t i = 0; i < listNotesSelected.size(); i++) SetShown(listNotesSelected[i], int(i) == lane);
    Colour colour = PlayerDataKeys::GetNoteColor(PlayerDataKeys::MakeNoteKey(themeId, lane));
    rSlider->value = colour.r;
    gSlider->value = colour.g;
    bSlider->value = colour.b;
}
void ColorPicker::OnColorChangedSlider() {
    Colour colour{rSlider->value, gSlider->value, bSlider->value, 1};
    listNotesIcon.at(std::size_t(selectedIndex))->colour = colour;
    PlayerDataKeys::SetNoteColor(PlayerDataKeys::MakeNoteKey(themeId, selectedIndex), colour);
    onChanged.Raise();
}
