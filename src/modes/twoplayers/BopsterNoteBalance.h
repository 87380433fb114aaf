#pragma once
#include "core/config/GameConfig.h"
#include "songs/chart/BoxBaseData.h"
#include <array>
#include <cmath>

// The song decides how much each of two players has to sing. Whoever has less gets more for it, so that both can win. A held note
// counts as the notes that would fill its length.
struct BopsterNoteBalance {
    std::array<int, 2> units{};         // by side
    std::array<double, 2> ratios{1, 1}; // what a hit is worth

    void Add(const BoxBaseData& note, int side, float speed) {
        float size = GameConfig::DEFAULT_BOX_SIZE;
        units[std::size_t(side)] += note.IsLongNote() ? int(std::ceil(std::max(note.length * speed, size) / size)) : 1;
        double first = std::round(200. * units[1] / (units[0] + units[1]));
        ratios = {first / 100, (200 - first) / 100};
    }
    bool IsForTwo() const { return units[0] > 0 && units[1] > 0; }
};
