#pragma once
#include "menus/boards/BoardView.h"

class PlayerFace;

// One player's best songs, and what each adds to that player's total. A touch on a song leads to free play.
class SongPPRankingController : public BoardView {
public:
    Ref<PlayerFace> avatar;
    Ref<SceneObject> playerStatisticsBtn; // opens more figures about the player

    void Open(const BoardRow& player);
    void OpenPlayerStatisticsScreen();
    void OnChosen(const BoardRow& song) override;

    void Describe(Fields& fields) override;
    void Start() override;
    void OnEnabled() override;

protected:
    std::string BoardName() const override { return "player-" + player.id; }
    Page Known() const override;
    RoutineOf<Answer> Ask() override;

private:
    BoardRow player;
    bool isAnswered = false; // the backend has sent this player's songs, so it isn't asked again
};
