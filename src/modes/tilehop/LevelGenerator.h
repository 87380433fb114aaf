#pragma once
#include "songs/chart/BoxBaseData.h"
#include <vector>

// One on which the ball lands when the song reaches its note. A long note has several.
struct Platform {
    enum State : int { AHEAD, HIT, MISSED };

    const BoxBaseData* note = nullptr;
    float time = 0;                     // seconds of the chart
    int lane = 0;                       // 0 to 4
    bool isFirst = true, isLast = true; // of its note
    bool isMoving = false;              // from side to side
    float phase = 0;                    // seconds by which that is ahead of others
    State state = AHEAD;

    float XAt(double time) const; // of the chart
};

// Lays the road of a song: which notes get a platform, and in which lane. No finger has to be quicker than it can.
class LevelGenerator {
public:
    std::vector<Platform> Lay(const std::vector<const BoxBaseData*>& notes); // in order of their time

private:
    static int ChooseLane(const Platform& before, const Platform& next);
    bool IsPlatformMoving(float gapBefore, float gapAfter);

    int movingChance = 0; // percent
};
