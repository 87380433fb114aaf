#pragma once
#include "core/GameMode.h"
#include "engine/Colour.h"
#include "engine/Component.h"

// A button that leads to the best players of a way to play.
class LeaderboardButtonController : public Component {
public:
    GameMode gameMode = GameMode::StoryMode;
    Colour leaderboardBackgroundColor; // what it looks like there

    void Offer(GameMode mode); // the one to which it leads; there is no button where that has no board
    void OnClicked();

    void Describe(Fields& fields) override;
    void Start() override { Offer(gameMode); }
};
