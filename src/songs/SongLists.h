#pragma once
#include "songs/Song.h"

struct EventDataMaster;

// How the songs of a catalogue become the lists that the player sees.
namespace SongLists {
// These mods, or weeks of no mod, come first; commas stand between them.
SongList SortByMods(const SongList& songs, const std::string& mods);
void CountWeeks(const SongList& songs); // one begins wherever the week's id changes
void SetPrices(const SongList& songs);  // every few songs one costs coins, and each more than the last; none without coins

// Without these weeks, but for what the player has bought.
SongList OfMode(const SongList& songs, GameMode mode, const std::vector<std::string>& eventWeeks);
SongList OfEvent(const SongList& songs, const EventDataMaster& event); // copies, with the weeks counted as they come there
SongList Newest(const SongList& songs, int count);
SongList OfMod(const SongList& songs, const std::string& modId);
SongList Search(const SongList& songs, const std::string& text); // in names, then in singers, then in ids
SongList WithPromoted(const SongList& songs, const SongList& promoted, const std::vector<std::string>& eventWeeks);

int PlaceOfNotice(const SongList& songs,
                  GameMode mode); // of the first one that playing the story would unlock; -1: there is none

// The first open one that follows, also at the beginning of the list; none: all others are locked.
SongRef NextOpen(const SongList& songs, const SongRef& played, GameMode mode);

// What the player may like after this song: the next one, then its week, some new ones, some hot ones, and any others up to 10.
SongList Recommend(const SongList& songs, const Song& song, const SongRef& next, const std::vector<std::string>& hotIds);
} // namespace SongLists
