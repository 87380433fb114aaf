/*
 * Reads the events of a song from two layouts of chart text and tells when an event is due. Both
 * readers walk nested lists, skip entries without a numeric time and turn milliseconds into
 * seconds. They leave step and beat at -1, so their events go by time alone.
 */
#include "stage/events/NoteEventData.h"
#include "engine/Log.h"
#include "songs/chart/ChartValue.h"

using namespace ChartValue;

std::string NoteEventData::name() const { return Join(startTime, " - ", tag, isTrigger ? " - Done" : ""); }

// A moment that has passed counts too, so an event isn't lost if the check comes late. While
// isTrigger is set, the event is not due again.
bool NoteEventData::IsDue(double time, int step, int beat) const {
    return !isTrigger &&
           ((startTime >= 0 && startTime <= time) || (curStep >= 0 && step >= curStep) || (curBeat >= 0 && beat >= curBeat));
}

static std::string TagOf(Value name, Value first, Value second) { return Join(Text(name), "-", Text(first), "-", Text(second)); }

std::vector<NoteEventData> ReadEventsV1(Value text, bool isTaggedByValues) {
    std::vector<NoteEventData> events;
    for (Value section : Items(text["song"]["notes"]))
        for (Value entry : Items(section["sectionNotes"])) {
            // Time and id must both be numbers: [3000, 5, "Lyric", "a", "b"] comes at 3 seconds
            // with id 5.
            if (!IsNumber(entry[0]) || !IsNumber(entry[1])) continue;
            NoteEventData& event = events.emplace_back();
            event.startTime = float(Number(entry[0]) / 1000);
            event.id = Integer(entry[1]);
            event.eventName = Text(entry[2]);
            event.eventData1 = Text(entry[3]);
            event.eventData2 = Text(entry[4]);
            event.eventData3 = Text(entry[5]);
            event.tag = isTaggedByValues ? TagOf(entry[2], entry[3], entry[4]) : event.eventName;
            event.mustHitSection = Flag(section["mustHitSection"]);
        }
    return events;
}

std::vector<NoteEventData> ReadEventsV2(Value text) {
    std::vector<NoteEventData> events;
    for (Value element : Items(text["song"]["events"]))
        for (Value item : Items(element[1])) {
            // The items of one element share its time. The example in the header comes at 12.5
            // seconds with the tag "Set Cam Zoom-1.2-0.5".
            if (!item[0] || !IsNumber(element[0])) continue;
            NoteEventData& event = events.emplace_back();
            event.startTime = float(Number(element[0]) / 1000);
            event.id = -1;
            event.eventName = Text(item[0]);
            event.eventData1 = Text(item[1]);
            event.eventData2 = Text(item[2]);
            event.eventData3 = item[3].IsText() ? Join('"', item[3].Text(), '"') : Text(item[3]); // a text keeps its quotes
            event.tag = TagOf(item[0], item[1], item[2]);
            event.mustHitSection = true;
        }
    return events;
}
