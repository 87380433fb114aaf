#pragma once
#include "menus/boards/BoardView.h"

class SongPPRankingController;

// The ranking of all players by their performance points. A touch on a player shows the songs that earned them.
class PlayerPPRankingController : public BoardView {
public:
    Ref<SongPPRankingController> songPPRankingController;
    Ref<SceneObject> btnHelp; // opens a page that explains the points; hidden without such a page

    void OnChosen(const BoardRow& player) override;

    void Describe(Fields& fields) override;
    void Wake() override;

protected:
    std::string BoardName() const override { return "total"; }
    Page Known() const override;
    RoutineOf<Answer> Ask() override;
};
