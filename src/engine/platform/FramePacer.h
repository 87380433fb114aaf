#pragma once
#include "engine/PerRun.h"

// Lets frames begin as late as the work of one allows, so that a touch is answered in the next picture.
class FramePacer {
public:
    inline static int targetRate = PerRun(targetRate, 0); // frames a second that the player wants; 0: as many as the screen shows

    explicit FramePacer(float refreshRate) : refreshRate(double(refreshRate)) {}
    double AwaitFrame(void (*readEvents)()); // reads them every millisecond; gives the seconds since the last frame began
    void MarkDrawn();                        // the frame's own work is done

private:
    double Period() const; // a whole number of the screen's own
    double refreshRate, start = 0, work = 0;
};
