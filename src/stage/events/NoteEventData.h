#pragma once
#include "engine/Document.h"
#include <vector>

// An event of a song. Only one of startTime, curStep and curBeat says when the event is due; the other two are below 0.
struct NoteEventData {
    int id = 0;
    std::string tag, eventName, eventData1, eventData2, eventData3; // name and data as the chart has them
    float startTime = -1;                                           // seconds
    int curStep = -1, curBeat = -1;
    bool mustHitSection = false; // the event is on the player's side
    bool isTrigger = false;      // the event was set off, or skipped

    std::string name() const; // for debugging: "12.5 - refrain", with " - Done" once the event is over
    bool IsDue(double time, int step, int beat) const;
};

// The events in the text of a chart. Everything else is ignored.
//
// Version 1 has events among the notes, with up to three values behind the name. An event's tag is its name, or the name with the
// first two values. Its side is that of the section.
//   { "song": { "notes": [{ "mustHitSection": true, "sectionNotes": [[3000, 5, "Lyric", "a", "b"]] }] } }
std::vector<NoteEventData> ReadEventsV1(Value text, bool isTaggedByValues);

// Version 2 has lists of events by time. An event's tag is the name with the first two values. All are on the player's side, as
// those of scripts are.
//   { "song": { "events": [[12500, [["Set Cam Zoom", "1.2", "0.5"]]]] } }
std::vector<NoteEventData> ReadEventsV2(Value text);
