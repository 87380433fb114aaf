#pragma once
#include "core/GameMode.h"
#include "engine/Colour.h"
#include "engine/Component.h"

// A button that opens the board of a game mode.
class LeaderboardButtonController : public Component {
public:
    GameMode gameMode = GameMode::StoryMode;
    Colour leaderboardBackgroundColor; // background of the board that opens

    void Offer(GameMode mode); // sets the mode; hides the button if that mode has no board
    void OnClicked();

    void Describe(Fields& fields) override;
    void Start() override { Offer(gameMode); }
};
