#pragma once
#include "engine/ui/ListOf.h"
#include "menus/boards/BoardRow.h"

class Animator;
class Image;
class PlayerFace;
class Text;

// A place on the podium, with the player's singer or own picture. It may be free.
class PodiumStand : public Component {
public:
    Ref<Text> txtPlayerName, textPlayerScore;
    Ref<SceneObject> place;  // here the singer stands
    Ref<SceneObject> framed; // frame with `avatar`, for players whose avatar is no singer
    Ref<PlayerFace> avatar;
    Ref<SceneObject> free; // shown if nobody has this place

    void Show(const BoardRow* row); // null: the board isn't known yet
    void OnClick();                 // the singer greets, and the board hears of the touch

    void Describe(Fields& fields) override;

private:
    Routine FetchSinger(std::string path);

    BoardRow row;
    Ref<Animator> singer;
    std::string singerPath; // template of the singer who stands here, or is being fetched; empty: none
    RoutineHandle fetching;
};

// The best three of a board, as the first cell of its list.
class Podium : public CellOf<BoardRow> {
public:
    std::vector<Ref<PodiumStand>> stands; // one for each place, from the winner's on

    void Describe(Fields& fields) override { fields(FIELD(stands)); }
    void Show() override;
};
