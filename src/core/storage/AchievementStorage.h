#pragma once
#include "core/storage/PrefsStorage.h"

// How far the player has come towards the achievements, and which of them have been collected.
class AchievementStorage : public PrefsStorage {
public:
    inline static Event<const std::string&> onCollected; // with the achievement's id

    int GetCounter(const std::string& achievementKey);
    void IncrementCounter(const std::string& achievementKey);
    bool IsCollected(const std::string& achievement);
    void MarkCollected(const std::string& achievement);

    // The songs of a week that were played without a miss. All achievements share them.
    std::vector<std::string> GetNoMissSongs(int week);
    std::vector<std::string> AddNoMissSong(int week, const std::string& song); // gives all of them
    void RemoveNoMissSong(int week, const std::string& song);
};
