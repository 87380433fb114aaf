#pragma once
#include "import/Beatmap.h"
#include <filesystem>

namespace import {

// Writes STEM.mp3; if the beatmap's folder has sounds for the notes, STEM_Inst.mp3 instead, and STEM_Voices.mp3 with the sounds,
// heard while the player hits the notes. Gives whether there are any. Throws an error text.
bool WriteMusic(const Beatmap& beatmap, const std::filesystem::path& folder, const std::filesystem::path& stem);

} // namespace import
