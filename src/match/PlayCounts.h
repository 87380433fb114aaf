#pragma once
#include <string>

// How the notes of a play were hit, and the figures that follow from it. Percentages are cut off after two decimals.
struct PlayCounts {
    int perfectCount = 0, goodCount = 0, coolCount = 0, badCount = 0, missCount = 0;

    bool operator==(const PlayCounts&) const = default;
    int TotalNote() const { return perfectCount + goodCount + coolCount + badCount + missCount; }
    float GetAccuracy() const;                      // percent; 100 before the first note
    float GetPerfectPercent(int passedNotes) const; // perfect hits in percent of passedNotes; 0 before the first note
    int ClearPercent() const; // percent of notes that were judged as cool or better; 0 before the first note
    // How close the play came to one without a mistake: "SFC", "GFC", "FC", "SDCB" or "Clear"; "?" before the first note.
    std::string GetRatingFC() const;
};

// How good a play was, as achievements ask for it, from 1 to 99: the lower, the better.
int GetTopPercent(float accuracy, float perfectPercent);

enum class RatingLevel : int { None, Bad, Good, Great, Excellent, Perfect, PerfectGold }; // None: the play isn't rated
RatingLevel GetRatingLevel(int clearPercent, const std::string& ratingFC, bool isWon);
