#pragma once
#include "core/config/GameConfig.h"
#include "songs/chart/BoxBaseData.h"
#include <array>
#include <cmath>

// The player with fewer notes gets more points for each, so that both can win. A held note counts as the short notes that would
// fill its length.
struct BopsterNoteBalance {
    std::array<int, 2> units{};         // number of notes by side; a held note counts as several
    std::array<double, 2> ratios{1, 1}; // factor on the points for a hit, by side; both factors add up to 2

    void Add(const BoxBaseData& note, int side, float speed) {
        units[side] += note.IsLongNote() ? UnitsOf(note.length * speed) : 1;
        double first = std::round(200. * units[1] / (units[0] + units[1]));
        ratios = {first / 100, (200 - first) / 100};
    }
    // The number of short notes that would fill a held note of this length.
    static int UnitsOf(float length) {
        constexpr float ROUNDING = 0.001f; // rounding errors don't add a note
        return std::max(1, int(std::ceil(length / GameConfig::DEFAULT_BOX_SIZE - ROUNDING)));
    }
    bool IsForTwo() const { return units[0] > 0 && units[1] > 0; }
};
