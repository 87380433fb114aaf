#pragma once
#include "songs/Song.h"
#include "songs/WeekInfo.h"

// The weeks of the story, as its songs make them.
namespace Weeks {
std::vector<WeekInfo> List(const SongList& songs);
std::vector<WeekInfo> OfMode(GameMode mode); // that have songs for it in the catalogue

// Each one leads to the next, unless the catalogue knows better, and knows one that is there.
std::vector<WeekRelationship> Link(const std::vector<WeekInfo>& weeks, const std::vector<WeekRelationship>& catalogue);
std::vector<int> OpenedBy(const WeekRelationship& links, const std::vector<WeekInfo>& weeks); // those that are there

const WeekInfo* Find(const std::vector<WeekInfo>& weeks, int week); // none when there is no such
const WeekInfo* Find(const std::vector<WeekInfo>& weeks, const std::string& id);
bool IsAlwaysOpen(const std::vector<WeekInfo>& weeks, const WeekInfo& week); // the first one of a mod that has many
} // namespace Weeks
