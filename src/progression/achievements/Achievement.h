#pragma once
#include "progression/achievements/BaseAchievement.h"

// An achievement of the player's list.
class Achievement : public BaseAchievement {
public:
    enum Kind : int {
        GeneralAchievement,  // for won songs, and for what characters do
        HiddenAchievement,   // for won songs; nobody hears of it before it is collected
        LostGameAchievement, // for lost songs
        Notice,              // of what a week of the story opens, the lesson's too
    };
    Kind kind = GeneralAchievement;
    bool show = true; // in the list

    bool Show() const { return kind == HiddenAchievement ? Collected() : show; }
    bool IsSatisfiedBy(const GameActivity& activity) const; // then it is collected, for good. Filters count what they are asked
    void Describe(Fields& fields);

private:
    bool ListensTo(const GameActivity& activity) const;
};
using AchievementRef = std::shared_ptr<const Achievement>;
