#pragma once
#include "progression/achievements/Achievement.h"

// All achievements. Those of the content come in the order of the list; in front of them are notices of ways to play that the
// story has opened.
struct AchievementCollection {
    static constexpr char PATH[] = "achievements/Achievements";

    std::vector<AchievementRef> allAchievements; // of the content
    std::vector<std::string> mistakes;           // there. The achievement that has one is left out
    Asset<Sprite> noticeIcon;

    std::vector<AchievementRef> AllAchievements() const; // without those of a week or a way to play that isn't there
    std::vector<AchievementRef> GetSatisfiedAchievements(const GameActivity& activity) const; // collects them

    static AchievementCollection Parse(Value list);
};
