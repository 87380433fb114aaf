/*
 * Lets the player pick one of three tap layouts in a sheet before a song starts. Ask keeps the
 * callback and opens the sheet. Each layout button stores its number in CurrentPlay and redraws
 * the choice, and OnPlaySong closes the sheet and runs the callback that Ask kept.
 */
#include "modes/landscape/SelectTapAreaControlMode.h"
#include "core/ui/Sheet.h"
#include "engine/Palette.h"
#include "engine/ui/Image.h"
#include "songs/CurrentPlay.h"

COMPONENT(SelectTapAreaControlMode, Component, SongQuestion);

void SelectTapAreaControlMode::Describe(Fields& fields) {
    fields(FIELD(container))(FIELD(tapAreaControl1))(FIELD(tapAreaControl2))(FIELD(tapAreaControl3));
    fields(FIELD(imageButtonControl1))(FIELD(imageButtonControl2))(FIELD(imageButtonControl3));
    fields.Command("OnSelectControlMode1", &SelectTapAreaControlMode::Choose<1>);
    fields.Command("OnSelectControlMode2", &SelectTapAreaControlMode::Choose<2>);
    fields.Command("OnSelectControlMode3", &SelectTapAreaControlMode::Choose<3>);
    fields.Command("OnPlaySong", &SelectTapAreaControlMode::OnPlaySong);
}

void SelectTapAreaControlMode::Start() { ShowControlMode(CurrentPlay::ins->tapAreaControlMode); }

void SelectTapAreaControlMode::Ask(const SongRef&, std::function<void()> whenChosen) {
    play = std::move(whenChosen);
    container->Open();
}

void SelectTapAreaControlMode::OnPlaySong() {
    container->Close();
    play();
}

template <int Layout> void SelectTapAreaControlMode::Choose() {
    CurrentPlay::ins->tapAreaControlMode = Layout;
    ShowControlMode(Layout);
}

// Layouts count from 1, and number is raised before each comparison: layout 2 shows the second
// picture and turns the second button teal. A value outside 1 to 3 hides all three pictures.
void SelectTapAreaControlMode::ShowControlMode(int layout) {
    int number = 0;
    for (auto& picture : {tapAreaControl1, tapAreaControl2, tapAreaControl3}) picture->SetActive(++number == layout);
    number = 0;
    for (auto& button : {imageButtonControl1, imageButtonControl2, imageButtonControl3})
        button->colour = Palette::Get(++number == layout ? "teal" : "white");
}
