/*
 * Turns the events of a chart into NoteEventData and tells when one is due. ReadEventsV1() finds
 * them among the notes of each section, ReadEventsV2() in a list of their own; both turn
 * milliseconds into seconds.
 */
#include "stage/NoteEventData.h"
#include "engine/Log.h"
#include "songs/chart/ChartValue.h"

using namespace ChartValue;

// A negative start is unset, and one reached start is enough: with startTime 2 and curStep 16,
// whichever comes first counts. It stays true afterwards, so the caller has to remember what has
// already run.
bool NoteEventData::IsDue(double time, int step, int beat) const {
    return !isTrigger &&
           ((startTime >= 0 && startTime <= time) || (curStep >= 0 && step >= curStep) || (curBeat >= 0 && beat >= curBeat));
}

static std::string TagOf(Value name, Value first, Value second) { return Join(Text(name), "-", Text(first), "-", Text(second)); }

template <class Visit> static void EachItem(Value list, Visit visit) {
    for (std::size_t i = 0; i < list.Size(); i++) visit(list[i]);
}

std::vector<NoteEventData> ReadEventsV1(Value text, bool isTaggedByValues) {
    std::vector<NoteEventData> events;
    EachItem(text["song"]["notes"], [&](Value section) {
        EachItem(section["sectionNotes"], [&](Value entry) {
            if (!entry.IsList()) return;
            NoteEventData& event = events.emplace_back();
            event.startTime = float(Number(entry[0]) / 1000);
            event.id = Integer(entry[1]);
            event.eventName = Text(entry[2]);
            // With values the tag is like "Zoom-a-b", otherwise just "Zoom".
            event.tag = isTaggedByValues ? TagOf(entry[2], entry[3], entry[4]) : event.eventName;
            event.mustHitSection = Flag(section["mustHitSection"]);
        });
    });
    return events;
}
std::vector<NoteEventData> ReadEventsV2(Value text) {
    std::vector<NoteEventData> events;
    // An element [1500, [[...], [...]]] gives two events, both at 1.5 seconds.
    EachItem(text["song"]["events"], [&](Value element) {
        EachItem(element[1], [&](Value item) {
            if (!item.IsList()) return;
            NoteEventData& event = events.emplace_back();
            event.startTime = float(Number(element[0]) / 1000);
            // This form has neither a lane nor a section, so fixed values stand in for both.
            event.id = -1;
            event.eventName = Text(item[0]);
            event.tag = TagOf(item[0], item[1], item[2]);
            event.mustHitSection = true;
        });
    });
    return events;
}
