/*
 * Keeps a list of tempo changes, each with the second at which it starts, so that any beat or time
 * is converted from the last change before it.
 */
#include "bake/score/Tempo.h"
#include <cmath>

namespace score {

void Tempo::Set(double beat, double bpm) {
    // Worked out before a change at the same beat is removed, because SecondsAt needs at least one
    // entry.
    double seconds = changes.empty() ? 0 : SecondsAt(beat);
    if (!changes.empty() && changes.back().beat == beat) changes.pop_back();
    if (changes.empty() || changes.back().bpm != bpm) changes.push_back({beat, seconds, bpm});
}

double Tempo::SecondsAt(double beat) const {
    std::size_t i = changes.size() - 1;
    while (i > 0 && changes[i].beat > beat) i--;
    return changes[i].seconds + (beat - changes[i].beat) * 60 / changes[i].bpm;
}

double Tempo::SwungSecondsAt(double beat) const {
    // With a swing of 1/3, beat 0.25 has part 0.5, which becomes 2/3, so it is played at beat 1/3.
    double eighth = std::floor(beat * 2 + 1e-6), part = beat * 2 - eighth;
    part = part < 0.5 ? part * (1 + swing) : (1 + swing) / 2 + (part - 0.5) * (1 - swing);
    return SecondsAt((eighth + part) / 2);
}

double Tempo::BpmAt(double seconds) const {
    std::size_t i = changes.size() - 1;
    while (i > 0 && changes[i].seconds > seconds) i--;
    return changes[i].bpm;
}

} // namespace score
