#pragma once
#include "songs/chart/BoxBaseData.h"
#include <array>
#include <map>

// Leaves out notes of the player that follow another one too closely, or lie within a held one.
class NoteFilter {
public:
    float minTimeBetweenTwoNote = -1, minTimeBetweenTwoSpecialNote = -1; // seconds; depend on the difficulty

    bool Accept(const BoxBaseData& note, bool isSpecial); // true: the note is played, and later notes are compared with this one
    void Clear();                                         // called when the song jumps to another time
    float LastEnd() const { return lastEnd; }             // time in the chart at which the latest played note ends

private:
    struct Lane {
        float start = -10, length = -10;
    };
    std::array<Lane, 4> lanes;
    float lastStart = -10, lastEnd = -10;
    std::map<std::string, float> lastSpecialNoteTime; // start of the latest special note, by note_tag
};
