#pragma once
#include <string>

// One note of a chart, and what becomes of it in a play.
struct BoxBaseData {
    int note_id = 0;             // 0 to 3 is its lane, 4 to 7 the same lanes once more; below 0 there is nothing to play
    bool mustHitSection = false; // the player's note; else the opponent's
    bool gfSection = false;      // the companion sings it
    std::string note_tag;        // its kind, for stages that have special notes
    float start_time = 0;        // seconds of the song
    float length = 0;            // seconds; above 0 it is held
    int midi = 0;                // the pitch it is sung at

    bool isAnnounced = false;   // the stage has heard that it is due
    bool isReplaced = false;    // and does something else in its place
    bool isGenerate = false;    // has been played: it stays as it was, and counts no more. The player's doesn't come again
    bool isUnderWay = false;    // on the screen, or soon: it stays as it is
    bool isSideSet = false;     // mustHitSection holds for this play, in which the sides may be swapped
    bool isSkip = false;        // never comes
    bool isCombineNote = false; // was one of a crowd, see CombineNotes
    bool isMainNote = true;     // shows the effect of a hit for all that are struck with it
    int turnIndex = 0;          // of the notes that its side sings in one go
    bool isLastNoteOfTurn = false;
    int offsetSortingOrder = 0;                // is drawn that far above the others
    bool isBfVoice = false, isOpVoice = false; // of a voice chart: who sings it

    bool operator==(const BoxBaseData&) const = default;
    int Lane() const { return note_id % 4; }
    bool IsLongNote() const { return length > 0; }
    float EndTime() const { return start_time + length; }
};
