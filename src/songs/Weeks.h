#pragma once
#include "songs/Song.h"
#include "songs/WeekInfo.h"

// The weeks of the story, and which of them the player has unlocked and cleared. Progress is stored separately for each game
// mode, by week id.
namespace Weeks {
std::vector<WeekInfo> List(const SongList& songs); // the weeks to which these songs belong
std::vector<WeekInfo> OfMode(GameMode mode);       // weeks that have songs for this game mode

// Finds out where each week leads: as the catalogue says, or to the next week if the catalogue names no week that exists.
std::vector<WeekRelationship> Link(const std::vector<WeekInfo>& weeks, const std::vector<WeekRelationship>& catalogue);

const WeekInfo* Find(const std::vector<WeekInfo>& weeks, int week); // null: no such week
const WeekInfo* Find(const std::vector<WeekInfo>& weeks, const std::string& id);

bool IsWeekUnlocked(GameMode mode, int week);
int GetMaxWeekUnlocked(GameMode mode);
void UnlockWeek(int week, GameMode mode);
std::vector<int> OpenNextWeeks(int week, GameMode mode); // unlocks the weeks after `week`; returns those that were locked
std::vector<int> PassWeek(int week, GameMode mode);      // marks `week` as cleared, then does OpenNextWeeks
bool IsStoryCleared(GameMode mode);
std::optional<int> FirstUncleared(GameMode mode); // the first week that is unlocked, but not cleared yet
void OpenStories();                               // unlocks the first week of each story, and new weeks that follow cleared ones
} // namespace Weeks
