#pragma once

// The position of a sound, which moves smoothly although the sound card reports it in coarse steps.
class SoundClock {
public:
    double time = 0; // seconds; may be set at any time

    // position: seconds that the card reports. passed: seconds that should have been played since the last call. loop: length of
    // a looping sound, at which the time goes back to 0; other times never go back, but wait for the card.
    void Follow(double position, double passed, double loop = 0);
};
