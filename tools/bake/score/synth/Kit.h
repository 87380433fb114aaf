#pragma once
#include "bake/score/synth/Instrument.h"

namespace score {

void PlayDrum(const Note& note, Stereo& out);        // the drum that the note names, of an acoustic kit
void PlayMachineDrum(const Note& note, Stereo& out); // the same drum of an electronic drum machine

} // namespace score
