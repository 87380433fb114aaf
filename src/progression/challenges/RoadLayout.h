#pragma once
#include "engine/Vec.h"
#include <vector>

// The places of a road map's stops, and the course of its roads. Each stop is in a later row than all that lead to it. A road
// that crosses a row gets a place there, so that it touches no stop.
struct RoadLayout {
    struct Road {
        int from, to;
        std::vector<Vec> points; // course of the road from stop to stop, with a point in each row
    };
    std::vector<Vec> stops; // places of the stops; x: from -1 to 1; y: number of the row
    std::vector<Road> roads;
    int rows = 0;

    // `next` lists for each stop the indices of the stops that follow. These must be greater than its own.
    explicit RoadLayout(const std::vector<std::vector<int>>& next);
};
