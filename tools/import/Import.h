#pragma once
#include "import/Beatmap.h"
#include <filesystem>

// Converts a beatmap into a song for this game.
namespace import {

std::string ChartOf(const Beatmap& beatmap, bool hasVoices);                 // the chart's text, used for all difficulties
std::string IdOf(const Beatmap& beatmap, const std::filesystem::path& file); // the song's id in this game

// Adds a beatmap's chart, music, stage and catalogue entry to the assets, in place of an earlier import, and gives the song's id.
// Throws an error text, and has added nothing then.
std::string Import(const std::filesystem::path& file, const std::filesystem::path& assets);

} // namespace import
