#pragma once

namespace score {

// How strong a place of the music is. An upbeat leads into the next beat, a pickup into a
// new bar or half of it, and into any beat of a waltz.
enum Strength : int { BETWEEN, UPBEAT, HALF_BEAT, PICKUP, BEAT, HALF_BAR, BAR, NONE };

Strength StrengthAt(double beat, int beatsPerBar);

} // namespace score
