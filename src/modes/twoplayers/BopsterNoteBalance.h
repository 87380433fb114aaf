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
        units[std::size_t(side)] += note.IsLongNote() ? UnitsOf(note.length * speed) : 1;
        double first = std::round(200. * units[1] / (units[0] + units[1]));
        ratios = {first / 100, (200 - first) / 100};
    }
    static int UnitsOf(float length) {     // of a note that is held
        constexpr float ROUNDING = 0.001f; // the same on every screen
        return std::max(1, int(std::ceil(length / GameConfig::DEFAULT_BOX_SIZE - ROUNDING)));
    }
    bool IsForTwo() const { return units[0] > 0 && units[1] > 0; }
};
