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
    Ref<SceneObject> place;  // parent of the singer
    Ref<SceneObject> framed; // for players without a singer
    Ref<PlayerFace> avatar;
    Ref<SceneObject> free;

    void Show(const BoardRow* row); // null: not known yet; `place` 0: free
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
