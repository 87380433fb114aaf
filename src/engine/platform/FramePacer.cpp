#include "engine/platform/FramePacer.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <chrono>
#include <cmath>
#include <thread>

static double Now() { return double(SDL_GetPerformanceCounter()) / SDL_GetPerformanceFrequency(); }

double FramePacer::Period() const {
    double wanted = targetRate > 0 ? std::round(refreshRate / targetRate) : 1;
    return std::max(wanted, 1.) / refreshRate;
}

// The last picture has just appeared, so the next one is due a period later.
double FramePacer::AwaitFrame(void (*readEvents)()) {
    constexpr double SPARE = 0.002; // seconds
    double period = Period(), shown = Now();
    bool isFirst = start == 0;
    if (isFirst) start = shown;
    double latest = shown + period, wanted = std::max(start + period, latest - work - SPARE);
    double begin = isFirst ? shown : std::min(wanted, latest);
    do {
        readEvents();
        std::this_thread::sleep_for(std::chrono::duration<double>(std::min(begin - Now(), 0.001)));
    } while (Now() < begin);
    double now = Now(), dt = now - start;
    start = now;
    return dt;
}

void FramePacer::MarkDrawn() { work = std::max(Now() - start, work * 0.98); }
