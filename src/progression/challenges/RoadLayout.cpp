#include "progression/challenges/RoadLayout.h"
#include <algorithm>
#include <cmath>
#include <tuple>

namespace {
// A place in a row, for a stop or for a road that crosses the row.
struct Place {
    int row = 0;
    std::vector<std::size_t> before; // indices of the places in the previous row from which roads come
    float wanted = 0;                // x that would be best: the average of all places in `before`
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
    std::vector<Place> places(next.size()); // places of the stops, then those of crossing roads
    for (std::size_t from = 0; from < next.size(); from++)
        for (int to : next[from]) places[to].row = std::max(places[to].row, places[from].row + 1);

    std::vector<std::vector<std::size_t>> placesAlong; // by road: indices of the places from stop to stop
    for (std::size_t from = 0; from < next.size(); from++)
        for (std::size_t i = 0; i < next[from].size(); i++) {
            auto to = std::size_t(next[from][i]);
            std::vector<std::size_t> way{from};
            for (int row = places[from].row + 1; row < places[to].row; row++) {
                way.push_back(places.size());
                places.emplace_back().row = row;
            }
            way.push_back(to);
            for (std::size_t step = 1; step < way.size(); step++) places[way[step]].before.push_back(way[step - 1]);
            places[way[1]].order = int(i);
            roads.push_back({int(from), int(to), {}});
            placesAlong.push_back(way);
        }

    for (const Place& place : places) rows = std::max(rows, place.row + 1);
    for (int row = 0; row < rows; row++) {
        std::vector<std::size_t> here;
        for (std::size_t i = 0; i < places.size(); i++)
            if (places[i].row == row) here.push_back(i);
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
