#pragma once
#include "progression/achievements/Achievement.h"

// All achievements: notices of modes that the story unlocks, then those of the content, in the order of its list.
struct AchievementCollection {
    static constexpr char PATH[] = "achievements/Achievements";

    std::vector<AchievementRef> allAchievements; // of the content, without notices
    std::vector<std::string> mistakes;           // a message for each entry that couldn't be read and was left out
    Asset<Sprite> noticeIcon;

    std::vector<AchievementRef> AllAchievements() const; // notices and content, except what needs a missing week or mode
    std::vector<AchievementRef> GetSatisfiedAchievements(const GameActivity& activity) const; // marks them as collected

    static AchievementCollection Parse(Value list);
};
