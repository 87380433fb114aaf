#pragma once
#include "songs/Song.h"
#include "songs/WeekInfo.h"

// The rows of the list of weeks: one for each mod, which is its first week and unfolds the others.
namespace ModRows {
using Rows = std::vector<WeekInfo>;

Rows OfMods(const Rows& weeks);
Rows OfSongs(const SongList& songs, const std::string& searched); // each week once that has a song with this in its names

// For a week that is to be seen: its mod unfolds. One that was selected and is chosen again folds its mod.
void Choose(Rows& rows, const Rows& weeks, int week, bool wasSelected);
int PlaceOf(const Rows& rows, int week); // -1: there is no row for it
} // namespace ModRows
