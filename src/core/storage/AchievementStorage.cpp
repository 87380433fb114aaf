#include "core/storage/AchievementStorage.h"
#include "core/storage/IdList.h"
#include "engine/Log.h"
#include <algorithm>

static std::string CounterKey(const std::string& achievementKey) { return "AchievementCounterKey_" + achievementKey; }
static std::string CollectedKey(const std::string& achievement) { return "AchievementStorage_Collected_" + achievement; }
static std::string NoMissKey(int week) { return Join("NoMissedSongsInWeekKey_", week); }

int AchievementStorage::GetCounter(const std::string& achievementKey) { return GetValue(CounterKey(achievementKey), 0); }

void AchievementStorage::IncrementCounter(const std::string& achievementKey) {
    SetValue(CounterKey(achievementKey), GetCounter(achievementKey) + 1);
}

bool AchievementStorage::IsCollected(const std::string& achievement) { return GetValue(CollectedKey(achievement), 0) == 1; }

void AchievementStorage::MarkCollected(const std::string& achievement) {
    SetValue(CollectedKey(achievement), 1);
    onCollected.Raise(achievement);
}

std::vector<std::string> AchievementStorage::GetNoMissSongs(int week) { return IdList::Split(GetValue(NoMissKey(week), "")); }

std::vector<std::string> AchievementStorage::AddNoMissSong(int week, const std::string& song) {
    std::vector<std::string> songs = GetNoMissSongs(week);
    if (song.empty() || std::ranges::count(songs, song) > 0) return songs;
    songs.push_back(song);
    SetValue(NoMissKey(week), IdList::Join(songs));
    return songs;
}

void AchievementStorage::RemoveNoMissSong(int week, const std::string& song) {
    std::vector<std::string> songs = GetNoMissSongs(week);
    if (std::erase(songs, song) > 0) SetValue(NoMissKey(week), IdList::Join(songs));
}
