#pragma once
#include "core/storage/PrefsStorage.h"

// How far the player has come towards the achievements, and which of them have been collected.
class AchievementStorage : public PrefsStorage {
public:
    inline static Event<const std::string&> onCollected; // with the achievement's id

    static int GetCounter(const std::string& achievementKey);
    static void IncrementCounter(const std::string& achievementKey);
    static bool IsCollected(const std::string& achievement);
    static void MarkCollected(const std::string& achievement);

    // The songs of a week that were played without a miss. All achievements share them.
    static std::vector<std::string> GetNoMissSongs(int week);
    static std::vector<std::string> AddNoMissSong(int week, const std::string& song); // gives all of them
    static void RemoveNoMissSong(int week, const std::string& song);
};
