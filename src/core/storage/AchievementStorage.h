#pragma once
#include "core/storage/StoredValue.h"
#include "engine/Event.h"

// How far the player has come towards the achievements, and which of them have been collected.
class AchievementStorage {
public:
    inline static Event<const std::string&> onCollected; // with the achievement's id

    static int GetCounter(const std::string& achievementKey);
    static void IncrementCounter(const std::string& achievementKey);
    static bool IsCollected(const std::string& achievement);
    static void MarkCollected(const std::string& achievement);

    // ---- songs of a week that the player has played without a miss; one list for all achievements
    static std::vector<std::string> GetNoMissSongs(int week);
    static std::vector<std::string> AddNoMissSong(int week, const std::string& song); // returns the whole list
    static void RemoveNoMissSong(int week, const std::string& song);
};
