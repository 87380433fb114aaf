#pragma once
#include "songs/chart/BoxBaseData.h"
#include <vector>

// A platform on which the ball lands when the song reaches its note. A long note has several.
struct Platform {
    enum State : int { AHEAD, HIT, MISSED };

    const BoxBaseData* note = nullptr;
    float time = 0;                     // chart time in seconds at which the ball lands
    int lane = 0;                       // lane of the road, from 0 to 4
    bool isFirst = true, isLast = true; // first or last platform of its note
    bool isMoving = false;              // slides from side to side
    float phase = 0;                    // seconds by which the sliding is ahead of other platforms
    State state = AHEAD;

    float XAt(double time) const; // position across the road at this chart time
};

// Chooses which notes of a song get platforms, and in which lanes, so that fingers can always follow.
class LevelGenerator {
public:
    std::vector<Platform> Lay(const std::vector<const BoxBaseData*>& notes); // notes: in order of time

private:
    static int ChooseLane(const Platform& before, const Platform& next);
    bool IsPlatformMoving(float gapBefore, float gapAfter);

    int movingChance = 0; // chance in percent that the next platform moves, if it can
};
