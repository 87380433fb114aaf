#pragma once
#include "core/GameMode.h"
#include "engine/PerRun.h"
#include "menus/boards/BoardView.h"

class Image;

// The best players of a way to play. Whoever leads there sets which one; it is asked for once a run.
class LeaderboardController : public BoardView {
public:
    inline static GameMode gameMode = PerRun(gameMode, GameMode::StoryMode);
    inline static std::optional<Colour> backgroundColor = PerRun(backgroundColor); // none: as the screen has it

    Ref<Image> background;

    void OnBackButtonClicked(); // also out of a scene that has nothing else

    void Describe(Fields& fields) override;
    void OnEnabled() override;

protected:
    std::string BoardName() const override { return "mode-" + std::string(NameOf(gameMode)); }
    Page Known() const override;
    RoutineOf<News> Ask() override;
};
