#include "engine/sound/SoundClock.h"
#include <algorithm>
#include <cmath>

static constexpr double LEAP = 0.06;    // seconds; longer than the steps of any card
static constexpr double CORRECTION = 3; // share of the difference that is corrected per second

void SoundClock::Follow(double position, double passed, double loop) {
    double ahead = position - (time + passed);
    if (loop > 0) ahead = std::remainder(ahead, loop);
    if (std::abs(ahead) < LEAP) ahead *= std::min(1., CORRECTION * passed);
    time += std::max(0., passed + ahead);
    if (loop > 0 && time >= loop) time -= loop;
}
