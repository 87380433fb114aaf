/*
 * Delays each frame until its expected work just fits before the next picture, and reads events
 * meanwhile. MarkDrawn measures from the start that AwaitFrame noted, so it belongs after it in
 * each frame.
 */
#include "engine/platform/FramePacer.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>

static double Now() { return double(SDL_GetPerformanceCounter()) / SDL_GetPerformanceFrequency(); }

double FramePacer::Period() const {
    // At 120 pictures a second and a target of 50, 2.4 rounds to 2, so a frame lasts 2/120 s.
    double wanted = targetRate > 0 ? std::round(refreshRate / targetRate) : 1;
    return std::max(wanted, 1.) / refreshRate;
}

// The last picture has just appeared, so the next one is due a period later.
double FramePacer::AwaitFrame(void (*readEvents)()) {
    constexpr double SPARE = 0.002; // seconds
    double period = Period(), lastPicture = Now(), nextPicture = lastPicture + period;
    bool isFirst = lastStart == 0;
    if (isFirst) lastStart = lastPicture;
    double latestStart = nextPicture - workTime - SPARE;
    // At least a period after the last start, but no later than the next picture.
    double start = isFirst ? lastPicture : std::min(std::max(lastStart + period, latestStart), nextPicture);
    do {
        readEvents();
        std::this_thread::sleep_for(std::chrono::duration<double>(std::min(start - Now(), 0.001)));
    } while (Now() < start);
    double now = Now(), dt = now - lastStart;
    lastStart = now;
    return dt;
}

// Longer work counts at once, shorter work lowers the estimate by at most 2% a frame, so one quick
// frame doesn't make the next start too late.
void FramePacer::MarkDrawn() { workTime = std::max(Now() - lastStart, workTime * 0.98); }
