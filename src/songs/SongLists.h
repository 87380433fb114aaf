#pragma once
#include "songs/Song.h"

struct EventDataMaster;

// Makes the song lists of the menus from the songs of a catalogue.
namespace SongLists {
// `mods`: ids of the mods that come first, with commas between them; a week without a mod goes by its own id.
SongList SortByMods(const SongList& songs, const std::string& mods);
void NumberWeeks(const SongList& songs); // sets Song::week; a new week begins wherever weekId changes
// Every few songs, one costs coins, each more than the one before; none if the coin system is off.
void SetPrices(const SongList& songs);

// The songs that a game mode offers. Leaves out songs of `eventWeeks` unless the player has bought them.
SongList OfMode(const SongList& songs, GameMode mode, const std::vector<std::string>& eventWeeks);
SongList OfEvent(const SongList& songs, const EventDataMaster& event); // copies, with weeks numbered as in the event
SongList Newest(const SongList& songs, int count);
SongList OfPack(const SongList& songs, const std::string& packId); // by Song::PackId()
SongList Search(const SongList& songs, const std::string& text);   // first matches in song names, then in singers, then in ids

// Adds the promoted songs that `songs` lacks, except those of `eventWeeks`.
SongList WithPromoted(const SongList& songs, const SongList& promoted, const std::vector<std::string>& eventWeeks);

// Index of the first song that the player could unlock by playing the story; the menu puts a notice there. -1: there is none.
int PlaceOfNotice(const SongList& songs, GameMode mode);

// The first unlocked song after `played`; the search goes on at the start of the list. Null: all other songs are locked.
SongRef NextOpen(const SongList& songs, const SongRef& played, GameMode mode);

// Songs to play after `song`: `next`, the rest of the week, some new ones, some of `hotIds`, and random ones up to 10 in all.
SongList Recommend(const SongList& songs, const Song& song, const SongRef& next, const std::vector<std::string>& hotIds);
} // namespace SongLists
