#pragma once
#include "core/GameMode.h"
#include "engine/ui/ListOf.h"
#include "progression/achievements/Achievement.h"

class ButtonController;
class Text;

// The button that leads to a way to play.
struct WayToPlay {
    GameMode gameMode = GameMode::FreePlay;
    Ref<ButtonController> button;

    void Describe(Fields& fields) { fields(FIELD(gameMode))(FIELD(button)); }
};

// The list of all achievements: those that the player has, then the others. A touch on one of these leads to where it can be
// earned.
class AchievementCenterController : public ListOf<AchievementRef> {
public:
    Ref<Text> txtCount;          // how many of them he has
    std::vector<WayToPlay> ways; // beside the story and free play

    void ShowAchievementList();
    void OnChosen(const AchievementRef& achievement) override;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
    CellView* CellAt(VirtualList& list, int index) override;

private:
    std::function<void()> WayTo(const Achievement& achievement) const; // none: he has it, or there is no way from here
};
