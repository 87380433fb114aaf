#pragma once
#include "import/Beatmap.h"
#include <filesystem>

// A song of ours, out of a beatmap.
namespace import {

std::string ChartOf(const Beatmap& beatmap, bool hasVoices); // as text, for all difficulties
std::string IdOf(const Beatmap& beatmap, const std::filesystem::path& file);

// Adds its chart, music, stage and entry in the catalogue to the content that people edit, in place of what an earlier import
// has made, and gives its id. Throws what is wrong; then nothing has been added.
std::string Import(const std::filesystem::path& file, const std::filesystem::path& assets);

} // namespace import
