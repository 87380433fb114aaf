#include "progression/challenges/RoadLayout.h"
#include <algorithm>
#include <cmath>
#include <tuple>

namespace {
// A place in a row, for a stop or for a road that crosses the row.
struct Place {
    std::vector<std::size_t> before; // connected places in the previous row
    float wanted = 0;                // average x of `before`
    int order = 0;                   // number of the road among those that leave the same stop
    Vec at;
};
} // namespace

// x of a place within its row. A single one swings from side to side.
static float Across(std::size_t place, std::size_t count, int row) {
    if (count == 1) return row == 0 ? 0 : 0.5f * std::sin(row * 1.9f);
    float edge = count == 2 ? 0.6f : 1;
    return edge * (2 * float(place) / (count - 1) - 1);
}

RoadLayout::RoadLayout(const std::vector<std::vector<int>>& next) {
    std::vector<int> rowOf(next.size());
    for (std::size_t from = 0; from < next.size(); from++)
        for (int to : next[from]) rowOf[to] = std::max(rowOf[to], rowOf[from] + 1);

    std::vector<Place> places(next.size());            // places of the stops, then those of crossing roads
    std::vector<std::vector<std::size_t>> placesAlong; // indices of the places along each road
    for (std::size_t from = 0; from < next.size(); from++)
        for (std::size_t i = 0; i < next[from].size(); i++) {
            auto to = std::size_t(next[from][i]);
            std::vector<std::size_t> way{from};
            for (int row = rowOf[from] + 1; row < rowOf[to]; row++) {
                way.push_back(places.size());
                places.emplace_back();
                rowOf.push_back(row);
            }
            way.push_back(to);
            for (std::size_t step = 1; step < way.size(); step++) places[way[step]].before.push_back(way[step - 1]);
            places[way[1]].order = int(i);
            roads.push_back({int(from), int(to), {}});
            placesAlong.push_back(way);
        }

    rows = rowOf.empty() ? 0 : *std::ranges::max_element(rowOf) + 1;
    for (int row = 0; row < rows; row++) {
        std::vector<std::size_t> here;
        for (std::size_t i = 0; i < places.size(); i++)
            if (rowOf[i] == row) here.push_back(i);
        for (std::size_t i : here) {
            Place& place = places[i];
            for (std::size_t from : place.before) place.wanted += places[from].at.x / place.before.size();
        }
        std::ranges::sort(here, {}, [&places](std::size_t i) { return std::tuple(places[i].wanted, places[i].order, i); });
        for (std::size_t i = 0; i < here.size(); i++) places[here[i]].at = {Across(i, here.size(), row), float(row)};
    }
    for (std::size_t i = 0; i < next.size(); i++) stops.push_back(places[i].at);
    for (std::size_t i = 0; i < roads.size(); i++)
        for (std::size_t place : placesAlong[i]) roads[i].points.push_back(places[place].at);
}
