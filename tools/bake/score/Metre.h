#pragma once

namespace score {

// How strong a place in the music is. An upbeat leads into the next beat. A pickup leads into a new bar or its second half, in a
// waltz into any beat.
enum Strength : int { BETWEEN, UPBEAT, HALF_BEAT, PICKUP, BEAT, HALF_BAR, BAR, NONE };

Strength StrengthAt(double beat, int beatsPerBar);

} // namespace score
