#pragma once
#include <vector>

namespace score {

// Where each beat of the music lies in time.
class Tempo {
public:
    struct Change {
        double beat, seconds, bpm;
    };
    std::vector<Change> changes; // the first at 0
    double swing = 0;            // how late every second sixteenth comes, as a part of a sixteenth: 1/3 is a triplet

    void Set(double beat, double bpm); // from there on; beats in rising order
    double SecondsAt(double beat) const;
    double SwungSecondsAt(double beat) const;
    double BpmAt(double seconds) const;
};

} // namespace score
