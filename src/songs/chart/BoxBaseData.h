#pragma once
#include <string>

// One note of a chart, and its state during a play.
struct BoxBaseData {
    int note_id = 0;             // 0 to 3: the lane; 4 to 7: the same lanes in a second set; negative: not playable
    bool mustHitSection = false; // true: the player's note; false: the opponent's
    bool gfSection = false;      // the companion sings this note
    std::string note_tag;        // names the kind of a special note; empty: an ordinary note
    float start_time = 0;        // seconds of the song
    float length = 0;            // seconds for which the note is held; 0: a short note
    int midi = 0;                // pitch at which the note is sung

    bool isAnnounced = false;   // the stage has been told that the note is due
    bool isReplaced = false;    // the stage does something else in place of this note
    bool isGenerate = false;    // the note was played already, so it neither changes nor comes again
    bool isUnderWay = false;    // the note is on its way to the receptors, so it no longer changes
    bool isSideSet = false;     // mustHitSection already takes into account that the player has swapped sides
    bool isSkip = false;        // the note never appears
    bool isCombineNote = false; // CombineNotes has already thinned out the notes around this one
    bool isMainNote = true;     // a hit on the note shows an effect; only one of several simultaneous notes may do so
    int turnIndex = 0;          // number of the turn: notes that one side sings without a long pause
    bool isLastNoteOfTurn = false;
    int offsetSortingOrder = 0;                // notes with a higher value are drawn on top
    bool isBfVoice = false, isOpVoice = false; // in a voice chart: the player's singer, or the opponent, sings this note

    bool operator==(const BoxBaseData&) const = default;
    int Lane() const { return note_id % 4; }
    bool IsLongNote() const { return length > 0; }
    float EndTime() const { return start_time + length; }
};
