#pragma once

// Lets frames begin as late as the work of one allows, so that a touch is answered in the next picture.
class FramePacer {
public:
    explicit FramePacer(float refreshRate) : period(1 / double(refreshRate)) {}
    double AwaitFrame(void (*readEvents)()); // reads them every millisecond; gives the seconds since the last frame began
    void MarkDrawn();                        // the frame's own work is done

private:
    double period, start = 0, work = 0;
};
