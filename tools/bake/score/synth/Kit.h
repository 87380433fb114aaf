#pragma once
#include "bake/score/synth/Instrument.h"

namespace score {

void PlayDrum(const Note& note, Stereo& out);        // the one that the note names, as it stands in the street
void PlayMachineDrum(const Note& note, Stereo& out); // the same from a drum machine: tight, electric

} // namespace score
