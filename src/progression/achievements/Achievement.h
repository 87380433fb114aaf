#pragma once
#include "progression/achievements/BaseAchievement.h"

// An achievement of the player's list.
class Achievement : public BaseAchievement {
public:
    enum Kind : int {
        GeneralAchievement,  // for won songs, and for events in the animations of characters
        HiddenAchievement,   // for won songs; not in the list until collected
        LostGameAchievement, // for lost songs
        Notice,              // tells that a cleared week of the story has unlocked a game mode
    };
    Kind kind = GeneralAchievement;
    bool show = true; // in the list; ignored for hidden achievements

    bool Show() const { return kind == HiddenAchievement ? Collected() : show; }
    // Collects the achievement if so. Call once an activity: some filters count.
    bool IsSatisfiedBy(const GameActivity& activity) const;
    void Describe(Fields& fields);

private:
    bool ListensTo(const GameActivity& activity) const;
};
using AchievementRef = std::shared_ptr<const Achievement>;
