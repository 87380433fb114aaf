#pragma once
#include "engine/ui/ListOf.h"
#include "menus/boards/BoardRow.h"

class Animator;
class Image;
class PlayerFace;
class Text;

// A place of the podium. Its player's singer stands on it, or a picture of his own; one that nobody has is empty, and says so.
class PodiumStand : public Component {
public:
    Ref<Text> txtPlayerName, textPlayerScore;
    Ref<SceneObject> place;  // holds the singer
    Ref<SceneObject> framed; // around the avatar, for who has no singer
    Ref<PlayerFace> avatar;
    Ref<SceneObject> free; // what waits for somebody

    void Show(const BoardRow* row); // none: nobody knows whose it is; one of no place: it's free
    void OnClick();

    void Describe(Fields& fields) override;

private:
    Routine Fetch(std::string avatarId);

    BoardRow row;
    Ref<Animator> singer;
    std::string singerPath;
    RoutineHandle coming;
};

// The best three of a board, as the first cell of its list.
class Podium : public CellOf<BoardRow> {
public:
    std::vector<Ref<PodiumStand>> stands; // the winner's first

    void Describe(Fields& fields) override { fields(FIELD(stands)); }
    void Show() override;
};
