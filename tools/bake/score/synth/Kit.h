#pragma once
#include "bake/score/synth/Instrument.h"

namespace score {

void PlayDrum(const Note& note, Stereo& out); // the one that the note names

} // namespace score
