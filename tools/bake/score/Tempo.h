#pragma once
#include <vector>

namespace score {

// Converts beats to seconds.
class Tempo {
public:
    struct Change {
        double beat, seconds, bpm;
    };
    std::vector<Change> changes; // the first one is at beat 0
    double swing = 0;            // how late every second sixteenth is played, as a share of a sixteenth; 1/3 gives triplets

    void Set(double beat, double bpm); // sets the tempo from this beat on; beats must come in rising order
    double SecondsAt(double beat) const;
    double SwungSecondsAt(double beat) const;
    double BpmAt(double seconds) const;
};

} // namespace score
