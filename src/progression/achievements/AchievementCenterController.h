#pragma once
#include "core/GameMode.h"
#include "engine/ui/ListOf.h"
#include "progression/achievements/Achievement.h"

class ButtonController;
class Text;

// The button that leads to a game mode.
struct WayToPlay {
    GameMode gameMode = GameMode::FreePlay;
    Ref<ButtonController> button;

    void Describe(Fields& fields) { fields(FIELD(gameMode))(FIELD(button)); }
};

// The list of all achievements, collected ones first. A touch on an open one leads to where it can be earned.
class AchievementCenterController : public ListOf<AchievementRef> {
public:
    Ref<Text> txtCount;          // "collected / all"
    std::vector<WayToPlay> ways; // buttons that lead to game modes; the story and free play need none

    void ShowAchievementList();
    void OnChosen(const AchievementRef& achievement) override;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    CellView* CellAt(VirtualList& list, int index) override;

private:
    // Leads to where the achievement can be earned. Empty if it is collected, or can't be reached from this scene.
    std::function<void()> WayTo(const Achievement& achievement) const;
};
