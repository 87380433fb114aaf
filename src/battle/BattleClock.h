#pragma once
#include "core/config/GameConfig.h"
#include <algorithm>

// The song time and the speed of notes, which decide where notes are.
struct BattleClock {
    double songTime = 0;                                // seconds; negative during a count-in before the start of the song
    double musicStart = 0;                              // song time at which the music sets in after the latest count-in
    double delay = 0;                                   // seconds from a note's time in the chart to its arrival at the line
    float boxSpeed = 1;                                 // units that notes travel in a second
    float baseBoxSpeed = GameConfig::DEFAULT_BOX_SPEED; // the usual boxSpeed in this game mode
    float distanceMoving = 0;                           // units from where notes appear to their line

    float TimeMoving() const { return distanceMoving / boxSpeed; }       // seconds from a note's appearance to its line
    double SpawnTime() const { return songTime + TimeMoving() - delay; } // notes up to this time of the chart have appeared
    // Units that the note with this start in the chart still has to travel to its line; negative once the note has passed.
    float Ahead(double start) const { return float((start + delay - songTime) * boxSpeed); }

    // Touches are judged by distance. A larger area for fast notes gives players as much time as for slow ones.
    float TouchAreaScale() const { return std::min(GameConfig::MAX_MULTI_TOUCH_AREA, boxSpeed / baseBoxSpeed); }
};
