#pragma once
#include "menus/boards/BoardView.h"

class PlayerFace;

// One player's best songs, and how much of the points of each counts for him. A touch on a song leads to where it can be played.
class SongPPRankingController : public BoardView {
public:
    Ref<PlayerFace> avatar;
    Ref<SceneObject> playerStatisticsBtn; // to what else is known of him

    void Open(const BoardRow& player);
    void OpenPlayerStatisticsScreen();
    void OnChosen(const BoardRow& song) override;

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;

protected:
    std::string BoardName() const override { return "player-" + player.id; }
    Page Known() const override;
    RoutineOf<News> Ask() override;

private:
    BoardRow player;
    bool isAnswered = false; // since he was opened; he isn't asked for again
};
