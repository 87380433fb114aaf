/*
 * Copies the data of `item` into the texts and pictures of a row. Since any part may be absent,
 * the same code serves rows of players and rows of songs.
 */
#include "menus/boards/LeaderboardItemController.h"
#include "engine/Log.h"
#include "engine/Palette.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "menus/profile/PlayerFace.h"

COMPONENT(LeaderboardItemController, CellView);

void LeaderboardItemController::Describe(Fields& fields) {
    fields(FIELD(txtOrder))(FIELD(txtPlayerName))(FIELD(textPlayerScore))(FIELD(background))(FIELD(avatar));
    fields(FIELD(gPlacesWon))(FIELD(txtPlacesWon));
    fields(FIELD(disc))(FIELD(songInfoTxt))(FIELD(completedTxt))(FIELD(weightTxt));
}

// Without a colour name the label keeps the colour it has, as the song texts do.
static void Write(const Ref<Text>& label, const std::string& text, const char* colour = nullptr) {
    if (!label) return;
    label->text = text;
    if (colour) label->colour = Palette::Get(colour);
}

void LeaderboardItemController::Show() {
    // Both cases set a colour, so a cell that showed the player's own row before doesn't keep its
    // look.
    Write(txtOrder, Join(item.place), item.isOwn ? "outline" : "softText");
    Write(txtPlayerName, item.name, item.isOwn ? "outline" : "white");
    Write(textPlayerScore, item.points, item.isOwn ? "outline" : "moon");
    if (background) background->colour = Palette::Get(item.isOwn ? "amber" : "row");
    if (avatar) avatar->Show(item.avatarId);
    Write(txtPlacesWon, Join("+", item.placesWon));
    // With 3 places won the sign reads "+3"; at 0 or below it is hidden, whatever its text.
    SetShown(gPlacesWon, item.placesWon > 0);

    if (disc) disc->sprite = item.disc;
    SetShown(disc, item.disc != nullptr);
    Write(songInfoTxt, item.info);
    Write(completedTxt, item.completed);
    Write(weightTxt, item.weight);
}
