#pragma once
#include "import/Beatmap.h"
#include <filesystem>

namespace import {

// Writes the music as STEM.mp3. If the beatmap's folder has sounds for the notes, writes STEM_Inst.mp3 instead, and
// STEM_Voices.mp3 with these sounds, which are heard while the player hits the notes. True: there are such sounds. Throws an
// error text.
bool WriteMusic(const Beatmap& beatmap, const std::filesystem::path& folder, const std::filesystem::path& stem);

} // namespace import
