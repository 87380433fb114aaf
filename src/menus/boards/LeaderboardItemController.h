#pragma once
#include "engine/ui/ListOf.h"
#include "menus/boards/BoardRow.h"

class Image;
class PlayerFace;
class Text;

// A row of a board. Any of its parts may be null.
class LeaderboardItemController : public CellOf<BoardRow> {
public:
    Ref<Text> txtOrder, txtPlayerName, textPlayerScore;
    Ref<Image> background; // amber in the player's own row
    Ref<PlayerFace> avatar;
    Ref<SceneObject> gPlacesWon; // shown if the player has moved up
    Ref<Text> txtPlacesWon;

    // ---- only for songs
    Ref<Image> disc;
    Ref<Text> songInfoTxt, completedTxt, weightTxt;

    void Describe(Fields& fields) override;
    void Show() override;
};
