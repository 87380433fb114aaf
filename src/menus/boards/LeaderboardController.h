#pragma once
#include "core/GameMode.h"
#include "engine/PerRun.h"
#include "menus/boards/BoardView.h"

class Image;

// The best players of a game mode. Whoever opens this board sets the mode. The backend is asked once a run.
class LeaderboardController : public BoardView {
public:
    inline static GameMode gameMode = PerRun(gameMode, GameMode::StoryMode);
    inline static std::optional<Colour> backgroundColor = PerRun(backgroundColor); // empty: the screen keeps its own colour

    Ref<Image> background;

    void OnBackButtonClicked(); // also leaves a scene that only shows this board

    void Describe(Fields& fields) override;
    void OnEnabled() override;

protected:
    std::string BoardName() const override { return "mode-" + std::string(NameOf(gameMode)); }
    Page Known() const override;
    RoutineOf<News> Ask() override;
};
