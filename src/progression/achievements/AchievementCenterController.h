#pragma once
#include "engine/ui/ListOf.h"
#include "progression/achievements/Achievement.h"

class Text;

// The list of all achievements: those that the player has, then the others. A touch on one of these leads to where it can be
// earned.
class AchievementCenterController : public ListOf<AchievementRef> {
public:
    Ref<Text> txtCount; // how many of them he has

    void ShowAchievementList();
    void OnChosen(const AchievementRef& achievement) override;

    void Describe(Fields& fields) override;
    void OnEnabled() override;
};
