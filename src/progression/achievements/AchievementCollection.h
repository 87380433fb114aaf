#pragma once
#include "progression/achievements/Achievement.h"

// All achievements: notices of modes that the story unlocks, then those of the content, in the order of its list.
struct AchievementCollection {
    static constexpr char PATH[] = "achievements/Achievements";

    std::vector<AchievementRef> allAchievements; // achievements of the content, without notices of unlocked modes
    std::vector<std::string> mistakes;           // a message for each entry that couldn't be read and was left out
    Asset<Sprite> noticeIcon;

    std::vector<AchievementRef> AllAchievements() const; // notices, too; not what needs a missing week or mode
    // Collects the achievements that the activity earns, and returns them.
    std::vector<AchievementRef> GetSatisfiedAchievements(const GameActivity& activity) const;

    static AchievementCollection Parse(Value list);
};
