/*
 * Ranks a place in the bar, testing strong places before weak ones.
 */
#include "bake/score/Metre.h"
#include <cmath>

namespace score {

Strength StrengthAt(double beat, int beatsPerBar) {
    auto isWhole = [](double x) { return std::abs(x - std::round(x)) < 0.01; };
    if (isWhole(beat)) {
        double bar = beat / beatsPerBar;
        return isWhole(bar) ? BAR : isWhole(bar * 2) ? HALF_BAR : BEAT;
    }
    double part = beat - std::floor(beat);
    // Looks at the beat ahead: in a bar of 4, 1.5 leads to 2 and is a pickup, 0.5 isn't.
    if (part > 0.49 && (beatsPerBar % 2 == 1 || StrengthAt(std::ceil(beat), beatsPerBar) >= HALF_BAR)) return PICKUP;
    return isWhole(beat * 2) ? HALF_BEAT : part > 0.6 ? UPBEAT : BETWEEN;
}

} // namespace score
