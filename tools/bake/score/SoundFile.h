#pragma once
#include "bake/score/synth/Stereo.h"
#include <string>

namespace score {

// As WAV, or as MP3 or OGG if the name ends so. Throws what went wrong.
void WriteSound(const Stereo& sound, const std::string& file);

} // namespace score
