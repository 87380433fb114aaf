#pragma once

// The position of a sound, which moves smoothly although the sound card reports it in coarse steps.
class SoundClock {
public:
    double time = 0; // seconds; may be set at any time

    // `position` is what the card reports, `passed` the seconds that should have been played since the last call. Looping sounds
    // go back to 0 at `loop`. Otherwise time never goes back, but waits for the card.
    void Follow(double position, double passed, double loop = 0);
};
