#pragma once
#include "bake/score/Tempo.h"
#include "bake/score/synth/Stereo.h"

namespace score {

void AddRoom(const Stereo& from, Stereo& to); // reverberation of a small club
// Echo that alternates between the sides, every three sixteenths.
void AddEcho(const Stereo& from, const Tempo& tempo, Stereo& to);
// Lowers the band by some decibels while somebody sings, in the range of vowels.
void LowerBandForVoices(Stereo& band, const Stereo& voices);
void CutRumble(Stereo& sound, float hz);          // removes tones below hz, and any constant offset
void Lift(Stereo& sound, float hz, float narrow); // louder by 3.5 decibels around this frequency

// Loudness to the human ear in LUFS, without quiet parts: 0 is a wave at full scale, -14 a loud song.
double LoudnessOf(const Stereo& sound);

// Keeps two sounds and their sum below the ceiling. Both are turned down together, so that muting one doesn't make the other
// uneven.
void Limit(Stereo& a, Stereo& b, float ceiling);

} // namespace score
