#pragma once
#include "engine/ui/ListOf.h"
#include "menus/boards/BoardRow.h"

class Image;
class PlayerFace;
class Text;

// A row of a board. One need not have all of the parts.
class LeaderboardItemController : public CellOf<BoardRow> {
public:
    Ref<Text> txtOrder, txtPlayerName, textPlayerScore;
    Ref<Image> background; // yellow where it is his who plays here
    Ref<PlayerFace> avatar;
    Ref<SceneObject> gPlacesWon; // since he has last looked
    Ref<Text> txtPlacesWon;      // how many

    // ---- Of a song
    Ref<Image> disc;
    Ref<Text> songInfoTxt, completedTxt, weightTxt;

    void Describe(Fields& fields) override;
    void Show() override;
};
