#pragma once
#include "core/GameMode.h"
#include "engine/PerRun.h"
#include "menus/boards/BoardView.h"

class Image;

// The best players of a game mode. Whoever opens this board sets the mode. The backend is asked once a run.
class LeaderboardController : public BoardView {
public:
    inline static GameMode gameMode = PerRun(gameMode, GameMode::StoryMode);
    inline static std::optional<Colour> backgroundColor = PerRun(backgroundColor); // none: the screen keeps its own colour

    Ref<Image> background;

    void OnBackButtonClicked(); // closes the board, and leaves the scene if nothing else is in it

    void Describe(Fields& fields) override;
    void OnEnabled() override;

protected:
    std::string BoardName() const override { return "mode-" + std::string(NameOf(gameMode)); }
    Page Known() const override;
    RoutineOf<Answer> Ask() override;
};
