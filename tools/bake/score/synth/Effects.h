#pragma once
#include "bake/score/Tempo.h"
#include "bake/score/synth/Stereo.h"

namespace score {

void AddRoom(const Stereo& from, Stereo& to);                     // the sound of a club that is not too large
void AddEcho(const Stereo& from, const Tempo& tempo, Stereo& to); // from side to side, three sixteenths apart
void StepBack(Stereo& band, const Stereo& voices); // by some decibels, where voices have their vowels, while they sing
void CutRumble(Stereo& sound, float hz);           // what no speaker plays, and any constant offset
void Lift(Stereo& sound, float hz, float narrow);  // by 3.5 decibels around this frequency

double LoudnessOf(
    const Stereo& sound); // as people hear it, in LUFS: 0 is a full-scale wave, -14 a loud song; quiet stretches don't count

// Keeps each of two sounds, and their sum, below the ceiling. Both are turned down together, so neither pumps when the other is
// muted.
void Limit(Stereo& a, Stereo& b, float ceiling);

} // namespace score
