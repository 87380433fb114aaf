#pragma once

// Where a sound stands, told smoothly although the sound card counts in coarse steps.
class SoundClock {
public:
    double time = 0; // seconds; may be set at any time

    // `position` is what the card says, `passed` what should have been played since the last call. A sound that loops goes back
    // to 0 at `loop`. It never goes back otherwise: while the card is behind, it waits.
    void Follow(double position, double passed, double loop = 0);
};
