/*
 * Derives accuracy, clear percentage, combo label and rating level from the counts of a play.
 */
#include "match/PlayCounts.h"
#include <algorithm>

// A perfect hit is worth four quarters of a note. Two perfect and one good make 11 quarters: 11 *
// 2500 / 3 = 9166, so 91.66. Callers must rule out zero notes.
static float Percent(int quarters, int notes) { return float(quarters * 2500ll / notes) / 100; }

float PlayCounts::GetAccuracy() const {
    int quarters = perfectCount * 4 + goodCount * 3 + coolCount * 2 + badCount;
    return TotalNote() > 0 ? Percent(quarters, TotalNote()) : 100;
}

float PlayCounts::GetPerfectPercent(int passedNotes) const {
    return passedNotes > 0 ? Percent(perfectCount * 4, passedNotes) : 0;
}

int PlayCounts::ClearPercent() const { return TotalNote() > 0 ? (perfectCount + goodCount + coolCount) * 100 / TotalNote() : 0; }

std::string PlayCounts::GetRatingFC() const {
    if (missCount > 0) return missCount < 10 ? "SDCB" : "Clear";
    if (coolCount + badCount > 0) return "FC";
    return goodCount > 0 ? "GFC" : perfectCount > 0 ? "SFC" : "?";
}

int GetTopPercent(float accuracy, float perfectPercent) {
    // Accuracy 80 with 40 percent perfect hits gives 200 - 160 - 20 = 20; a flawless play gives
    // -50, which becomes 1.
    return std::clamp(int(200 - 2 * accuracy - 0.5f * perfectPercent), 1, 99);
}

RatingLevel GetRatingLevel(int clearPercent, const std::string& ratingFC, bool isWon) {
    using enum RatingLevel;
    if (!isWon || clearPercent < 50) return Bad;
    if (clearPercent >= 100) return ratingFC == "SFC" ? PerfectGold : Perfect;
    return clearPercent >= 90 ? Excellent : clearPercent >= 70 ? Great : Good;
}
