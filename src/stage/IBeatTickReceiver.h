#pragma once

// A component that moves with the music.
class IBeatTickReceiver {
public:
    virtual ~IBeatTickReceiver() = default;
    virtual void Tick(int bpm) = 0; // is called on each beat
};
