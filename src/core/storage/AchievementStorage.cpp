/*
 * Keeps counters, collected marks and song lists as stored values whose keys are a fixed start
 * plus the id or week. Nothing is cached here: each call builds the key and reads or writes the
 * stored value anew.
 */
#include "core/storage/AchievementStorage.h"
#include "core/storage/IdList.h"
#include <algorithm>

static StoredValue<int> Counter(const std::string& achievementKey) { return {"AchievementCounterKey_" + achievementKey, 0}; }
static StoredValue<int> Collected(const std::string& achievement) { return {"AchievementStorage_Collected_" + achievement, 0}; }
static StoredValue<std::string> NoMissSongs(int week) { return {Join("NoMissedSongsInWeekKey_", week), ""}; }

int AchievementStorage::GetCounter(const std::string& achievementKey) { return Counter(achievementKey)(); }

void AchievementStorage::IncrementCounter(const std::string& achievementKey) {
    Counter(achievementKey).Set(GetCounter(achievementKey) + 1);
}

bool AchievementStorage::IsCollected(const std::string& achievement) { return Collected(achievement)() == 1; }

void AchievementStorage::MarkCollected(const std::string& achievement) {
    Collected(achievement).Set(1);
    // Comes after the mark is set, so listeners already find the achievement collected. Marking it
    // twice raises the event twice.
    onCollected.Raise(achievement);
}

std::vector<std::string> AchievementStorage::GetNoMissSongs(int week) { return IdList::Split(NoMissSongs(week)()); }

std::vector<std::string> AchievementStorage::AddNoMissSong(int week, const std::string& song) {
    std::vector<std::string> songs = GetNoMissSongs(week);
    // An empty or known song changes nothing, so this adds no duplicates and saves a write.
    if (song.empty() || std::ranges::count(songs, song) > 0) return songs;
    songs.push_back(song);
    NoMissSongs(week).Set(IdList::Join(songs));
    return songs;
}

void AchievementStorage::RemoveNoMissSong(int week, const std::string& song) {
    std::vector<std::string> songs = GetNoMissSongs(week);
    // Writes only if the song was in the list.
    if (std::erase(songs, song) > 0) NoMissSongs(week).Set(IdList::Join(songs));
}
