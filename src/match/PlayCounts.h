#pragma once
#include <string>

// How the notes of a play were hit, and the figures that follow from it. Percentages are cut off after two decimals.
struct PlayCounts {
    int perfectCount = 0, goodCount = 0, coolCount = 0, badCount = 0, missCount = 0;

    bool operator==(const PlayCounts&) const = default;
    int TotalNote() const { return perfectCount + goodCount + coolCount + badCount + missCount; }
    float GetAccuracy() const;                      // percent; 100 before the first note
    float GetPerfectPercent(int passedNotes) const; // of the player's notes that have passed; 0 before the first one
    int ClearPercent() const;                       // whole percent of notes that were hit well; 0 before the first note
    std::string GetRatingFC() const;                // from "SFC" to "Clear": how close the play came to one without a mistake
};

// 1 to 99: the lower, the better.
int GetTopPercent(float accuracy, float perfectPercent);

enum class RatingLevel : int { None, Bad, Good, Great, Excellent, Perfect, PerfectGold }; // None: the play counts for nothing
RatingLevel GetRatingLevel(int clearPercent, const std::string& ratingFC, bool isWon);
