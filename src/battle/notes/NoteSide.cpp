/*
 * Reads the row and its spawn points from the scene in Measure, so that LaneAt can search the
 * stored laneX. DistanceMoving reads the scene anew instead.
 */
#include "battle/notes/NoteSide.h"
#include "battle/notes/Judgement.h"
#include "battle/notes/TapAreaController.h"
#include <algorithm>
#include <cmath>

void NoteSide::Measure(float top, float bottom) {
    lineY = row->object->WorldAt().y;
    laneX.resize(spawnPoints.size());
    for (std::size_t lane = 0; lane < laneX.size(); lane++) laneX[lane] = spawnPoints[lane]->WorldAt().x;
    laneWidth = laneX.size() > 1 ? std::abs(laneX[1] - laneX[0]) : LANE_WIDTH;
    // Where lanes are spaced unevenly, the narrowest gap counts.
    for (std::size_t lane = 2; lane < laneX.size(); lane++)
        laneWidth = std::min(laneWidth, std::abs(laneX[lane] - laneX[lane - 1]));
    // With edges at 5 and -5 and the line at -3, falling notes enter over 8 units and leave over
    // 2.
    float above = std::max(top, bottom) - lineY, below = lineY - std::min(top, bottom); // scenes of rising notes swap the two
    entryDistance = direction < 0 ? above : below;
    exitDistance = direction < 0 ? below : above;
}

float NoteSide::DistanceMoving() const { return std::abs(spawnPoints.at(0)->WorldAt().y - row->object->WorldAt().y); }

int NoteSide::LaneAt(float x) const {
    int nearest = -1;
    for (std::size_t lane = 0; lane < laneX.size(); lane++)
        if (nearest < 0 || std::abs(laneX[lane] - x) < std::abs(laneX[nearest] - x)) nearest = int(lane);
    return nearest;
}
