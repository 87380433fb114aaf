#pragma once
#include "songs/chart/BoxBaseData.h"
#include <array>
#include <map>

// Leaves out notes of the player that no thumb could tell from the one before, or that lie within one that is held.
class NoteFilter {
public:
    float minTimeBetweenTwoNote = -1, minTimeBetweenTwoSpecialNote = -1; // seconds, by the difficulty

    bool Takes(const BoxBaseData& note, bool isSpecial); // and remembers it
    void Clear();                                        // the song goes on from another place
    float LastEnd() const { return lastEnd; }            // of all taken

private:
    struct Lane {
        float start = -10, length = -10;
    };
    std::array<Lane, 4> lanes;
    float lastStart = -10, lastEnd = -10;
    std::map<std::string, float> lastSpecialNoteTime; // by tag
};
