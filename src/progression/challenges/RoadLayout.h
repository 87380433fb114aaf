#pragma once
#include "engine/Vec.h"
#include <vector>

// Where the stops of a road map lie, and how the roads run: row by row away from the start, each stop behind all that lead to it.
// A road that passes a row keeps a place of its own there, so that it meets no stop.
struct RoadLayout {
    struct Road {
        int from, to;
        std::vector<Vec> points; // from stop to stop, one in each row
    };
    std::vector<Vec> stops; // x from -1 to 1, y the row
    std::vector<Road> roads;
    int rows = 0;

    // `next` says for each stop which ones follow it. They come later in the list.
    explicit RoadLayout(const std::vector<std::vector<int>>& next);
};
