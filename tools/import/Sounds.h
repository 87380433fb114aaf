#pragma once
#include "import/Beatmap.h"
#include <filesystem>

namespace import {

// Writes STEM.mp3; where the beatmap's folder has sounds for its notes, STEM_Inst.mp3 and with them STEM_Voices.mp3, which is
// heard while the player hits them. Gives whether there are any. Throws what went wrong.
bool WriteMusic(const Beatmap& beatmap, const std::filesystem::path& folder, const std::filesystem::path& stem);

} // namespace import
