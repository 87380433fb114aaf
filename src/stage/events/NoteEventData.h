#pragma once
#include "engine/Document.h"
#include <vector>

// An event of a song. It is due at a time, a step or a beat; the others are below 0.
struct NoteEventData {
    int id = 0;
    std::string tag, eventName, eventData1, eventData2, eventData3; // the last four as the chart has them
    float startTime = -1;                                           // seconds
    int curStep = -1, curBeat = -1;
    bool mustHitSection = false; // it is on the player's side
    bool isTrigger = false;      // it has been

    std::string name() const; // for whoever looks for it: "12.5 - refrain", and " - Done" once it has been
    bool IsDue(double time, int step, int beat) const;
};

// The events that stand in the text of a chart. What is no event is left out.
//
// Version 1 has them among the notes, with up to three values behind the name. Their tag is the name, or also the first two
// values, and their side that of the section.
//   { "song": { "notes": [{ "mustHitSection": true, "sectionNotes": [[3000, 5, "Lyric", "a", "b"]] }] } }
std::vector<NoteEventData> ReadEventsV1(Value text, bool isTaggedByValues);

// Version 2 has lists of them by time. Their tag is the name and the first two values; they are on the player's side, like those
// of scripts.
//   { "song": { "events": [[12500, [["Set Cam Zoom", "1.2", "0.5"]]]] } }
std::vector<NoteEventData> ReadEventsV2(Value text);
