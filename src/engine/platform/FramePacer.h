#pragma once
#include "engine/PerRun.h"

// Starts each frame as late as its work allows, so that the next picture already shows the answer to a touch.
class FramePacer {
public:
    inline static int targetRate =
        PerRun(targetRate, 0); // frames a second that the player has chosen; 0: as many as the screen shows

    explicit FramePacer(float refreshRate) : refreshRate(refreshRate) {}
    double AwaitFrame(void (*readEvents)()); // calls readEvents every millisecond; gives the seconds since the last frame began
    void MarkDrawn();                        // call it when the frame's work is done

private:
    double Period() const; // seconds; a multiple of the screen's own
    double refreshRate, start = 0, work = 0;
};
