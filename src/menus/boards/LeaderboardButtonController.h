#pragma once
#include "core/GameMode.h"
#include "engine/Colour.h"
#include "engine/Component.h"

// A button that opens the board of a game mode.
class LeaderboardButtonController : public Component {
public:
    GameMode gameMode = GameMode::StoryMode;
    Colour leaderboardBackgroundColor; // background of the board that opens

    void Offer(GameMode mode); // makes this the button of a game mode; hides the button if the mode has no board
    void OnClicked();

    void Describe(Fields& fields) override;
    void Start() override { Offer(gameMode); }
};
