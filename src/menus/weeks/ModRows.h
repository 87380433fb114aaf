#pragma once
#include "songs/Song.h"
#include "songs/WeekInfo.h"

// The rows of the list of weeks: the first week of each mod. A row unfolds to show the mod's other weeks below.
namespace ModRows {
using Rows = std::vector<WeekInfo>;

Rows OfMods(const Rows& weeks);
Rows OfSongs(const SongList& songs, const std::string& searched); // weeks with a song, singer or mod whose name has this text

// Unfolds the mod of the chosen week. If the week was selected already, folds its mod.
void Choose(Rows& rows, const Rows& weeks, int week, bool wasSelected);
int PlaceOf(const Rows& rows, int week); // index of the week's row; -1: the week has none
} // namespace ModRows
