#pragma once
#include "engine/PerRun.h"

// Starts each frame as late as its work allows, so that the next picture already shows the answer to a touch.
class FramePacer {
public:
    // Frames a second that the player has chosen; 0: as many as the screen shows.
    inline static int targetRate = PerRun(targetRate, 0);

    explicit FramePacer(float refreshRate) : refreshRate(refreshRate) {}
    double AwaitFrame(void (*readEvents)()); // calls readEvents every millisecond; gives the seconds since the last frame began
    void MarkDrawn();                        // call it when the frame's work is done

private:
    double Period() const; // seconds between two frames, a multiple of the time that the screen shows a picture
    double refreshRate;    // pictures a second that the screen shows
    double lastStart = 0;  // when the last frame began, in seconds of the machine's clock; 0: no frame has begun yet
    double workTime = 0;   // seconds that a frame's work takes
};
