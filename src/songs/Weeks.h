#pragma once
#include "songs/Song.h"
#include "songs/WeekInfo.h"

// The weeks of the story, as its songs make them, and how far the player has come. Each mode has its own: what is open and what
// is cleared is kept by the ids of weeks.
namespace Weeks {
std::vector<WeekInfo> List(const SongList& songs);
std::vector<WeekInfo> OfMode(GameMode mode); // that have songs for it in the catalogue

// Each one leads to the next, unless the catalogue knows better, and knows one that is there.
std::vector<WeekRelationship> Link(const std::vector<WeekInfo>& weeks, const std::vector<WeekRelationship>& catalogue);

const WeekInfo* Find(const std::vector<WeekInfo>& weeks, int week); // none when there is no such
const WeekInfo* Find(const std::vector<WeekInfo>& weeks, const std::string& id);

bool IsWeekUnlocked(GameMode mode, int week);
int GetMaxWeekUnlocked(GameMode mode);
void UnlockWeek(int week, GameMode mode);
std::vector<int> OpenNextWeeks(int week, GameMode mode); // to which this one leads; gives those that were locked
std::vector<int> PassWeek(int week, GameMode mode);      // it is cleared, which opens them
bool IsStoryCleared(GameMode mode);
void OpenStories(); // the first week of each, and whatever has come behind those that are cleared
} // namespace Weeks
