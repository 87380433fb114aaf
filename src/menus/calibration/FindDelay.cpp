#include "menus/calibration/FindDelay.h"
#include <algorithm>
#include <cmath>
#include <limits>

double PastNearest(std::span<const double> notes, double time) {
    constexpr double NEVER = std::numeric_limits<double>::infinity();
    auto next = std::ranges::lower_bound(notes, time);
    double late = next == notes.begin() ? NEVER : time - next[-1];
    double early = next == notes.end() ? NEVER : *next - time;
    return late < early ? late : -early;
}

// A late touch is often nearer to the next note than to its own. So each delay that explains one touch is tried on all of them.
std::optional<double> FindDelay(std::span<const double> notes, std::span<const double> touches) {
    constexpr double LONGEST = 1;  // seconds of the longest delay
    constexpr double ALIKE = 0.06; // seconds by which touches that agree may differ
    constexpr int FEWEST = 5;      // touches that have to agree
    // With an even beat, a delay that is one beat longer fits as well. Then the more usual delay wins.
    auto likelihood = [](double delay) { return 1 - std::abs(delay - 0.2) / 5; };

    std::optional<double> found;
    double best = 0;
    for (double touch : touches)
        for (double note : notes) {
            double delay = touch - note, rest = 0;
            if (std::abs(delay) > LONGEST) continue;
            int count = 0;
            for (double other : touches)
                if (double past = PastNearest(notes, other - delay); std::abs(past) < ALIKE) {
                    rest += past;
                    count++;
                }
            if (count < FEWEST || count * likelihood(delay) <= best) continue;
            best = count * likelihood(delay);
            found = delay + rest / count;
        }
    return found;
}
