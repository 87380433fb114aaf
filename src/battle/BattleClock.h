#pragma once
#include "core/config/GameConfig.h"
#include <algorithm>

// Where the song is, and how fast its notes travel: all that places them. A distance to the line is `ahead`: the units that a
// note still has to go, below 0 once it has passed.
struct BattleClock {
    double songTime = 0;   // seconds; below 0 while notes are already under way and the music is still to start
    double musicStart = 0; // the time of the song from which it is heard, since it was last counted in
    double delay = 0;      // seconds by which a note reaches its line after its time in the chart
    float boxSpeed = 1;    // units a second
    float baseBoxSpeed = 1;
    float distanceMoving = 0; // units from where notes appear to their line

    float TimeMoving() const { return distanceMoving / boxSpeed; }
    double SpawnTime() const { return songTime + TimeMoving() - delay; } // notes up to this time of the chart are on the way
    float Ahead(double start) const { return float((start + delay - songTime) * boxSpeed); }

    // Touches are judged by distance. So that fast notes leave as much time, they are given more room.
    float TouchAreaScale() const { return std::min(GameConfig::MAX_MULTI_TOUCH_AREA, boxSpeed / baseBoxSpeed); }
};
