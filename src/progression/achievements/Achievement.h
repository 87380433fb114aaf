#pragma once
#include "progression/achievements/BaseAchievement.h"

// An achievement of the player's list.
class Achievement : public BaseAchievement {
public:
    enum Kind : int {
        GeneralAchievement,  // earned by won songs, and by events in the animations of characters
        HiddenAchievement,   // earned by won songs; appears in the list when collected
        LostGameAchievement, // earned by lost songs
        Notice,              // tells that a cleared week of the story has unlocked a game mode
    };
    Kind kind = GeneralAchievement;
    bool show = true; // false: the list leaves the achievement out; ignored for hidden ones

    bool Show() const { return kind == HiddenAchievement ? Collected() : show; } // true: the achievement is in the list now
    // True if the activity earns the achievement, which then is collected. Call once for each activity: some filters count.
    bool IsSatisfiedBy(const GameActivity& activity) const;
    void Describe(Fields& fields);

private:
    bool ListensTo(const GameActivity& activity) const;
};
using AchievementRef = std::shared_ptr<const Achievement>;
