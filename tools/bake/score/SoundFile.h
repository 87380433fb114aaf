#pragma once
#include "bake/score/synth/Stereo.h"
#include <string>

namespace score {

// Writes WAV, or MP3 or OGG by the file's ending. Throws an error text.
void WriteSound(const Stereo& sound, const std::string& file);

} // namespace score
