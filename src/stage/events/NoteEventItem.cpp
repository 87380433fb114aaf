/*
 * Builds a listener from an event, decides whether it hears something that happens, and keeps its
 * own moments in order. The constructor derives the battle's action from the event's name and
 * copies the event's data as the first values for that action. Times that are not set are dropped
 * on the way into the lists.
 */
#include "stage/events/NoteEventItem.h"
#include "engine/Log.h"
#include "engine/TypeName.h"
#include "engine/data/Number.h"
#include "engine/data/Trim.h"
#include "stage/events/NoteEventData.h"
#include <algorithm>

void NoteEventItem::Describe(Fields& fields) {
    fields(FIELD(name))(FIELD(eventType))(FIELD(onTrigger))(FIELD(delayTime))(FIELD(noteID))(FIELD(noteTag))(FIELD(eventName))(
        FIELD(eventData1))(FIELD(eventData2))(FIELD(eventData3))(FIELD(mustHitSection))(FIELD(ignoreGenerateNote))(
        FIELD(triggerType))(FIELD(mappingEventData1))(FIELD(mappingEventData2))(FIELD(mappingEventData3))(
        FIELD(mappingEventData2List))(FIELD(startTimes))(FIELD(curSteps))(FIELD(curBeats));
}

// "Set Cam Zoom" is Set_Cam_Zoom, and so is "8".
static NoteEventTriggerType TriggerTypeOf(std::string name) {
    constexpr auto& NAMES = NAMES_OF<NoteEventTriggerType>;
    std::ranges::replace(name, ' ', '_');
    auto found = std::ranges::find(NAMES, name);
    // The position in the list serves as the value, so the enum must count from 0 without gaps. A
    // text that is neither a listed name nor a number gives None.
    if (!name.empty() && found != NAMES.end()) return NoteEventTriggerType(found - NAMES.begin());
    return NoteEventTriggerType(ParseNumber<int>(name).value_or(0));
}

// Members are filled in the order of the class, so eventName and the event data are already
// trimmed when triggerType and the mapping values read them. The tag stays untrimmed: Hears()
// compares it exactly, blanks included.
NoteEventItem::NoteEventItem(const NoteEventData& event, NoteEventType type)
    : name(event.tag), eventType(type), noteID(event.id), noteTag(event.tag), eventName(Trimmed(event.eventName)),
      eventData1(Trimmed(event.eventData1)), eventData2(Trimmed(event.eventData2)), eventData3(Trimmed(event.eventData3)),
      mustHitSection(event.mustHitSection), triggerType(TriggerTypeOf(eventName)), mappingEventData1(eventData1),
      mappingEventData2(eventData2), mappingEventData3(eventData3) {
    AddStartTime(event.startTime);
    AddCurStep(event.curStep);
    AddCurBeat(event.curBeat);
}

// NONE hears nothing, not even NONE. A listener with noteID -2 hears any id, one with 5 only 5;
// type, tag and side must match in both cases.
bool NoteEventItem::Hears(NoteEventType type, int id, const std::string& tag, bool isPlayersSide) const {
    return type != NoteEventType::NONE && eventType == type && (noteID == ID_FOR_ALL_NOTE || noteID == id) && noteTag == tag &&
           mustHitSection == isPlayersSide;
}

// Adding 8 to 4, 16 gives 4, 8, 16; adding it again changes nothing.
template <class T> static void AddOnce(std::vector<T>& list, T value) {
    if (std::ranges::find(list, value) != list.end()) return;
    list.push_back(value);
    std::ranges::sort(list);
}

void NoteEventItem::AddStartTime(float seconds) {
    if (seconds >= 0) AddOnce(startTimes, seconds);
}

void NoteEventItem::AddCurStep(int step) {
    // Neither -1 nor 0 enters the list, whereas a start time of 0 does.
    if (step > 0) AddOnce(curSteps, step);
}

void NoteEventItem::AddCurBeat(int beat) {
    if (beat > 0) AddOnce(curBeats, beat);
}

std::string NoteEventItem::Text() const {
    auto flag = [](bool is) { return is ? "True" : "False"; };
    std::string times;
    for (float time : startTimes) times += Join(times.empty() ? "" : ",", time);
    return Join("name = ", name, " - eventType = ", NameOf(eventType), " - noteID = ", noteID, " - noteTag = ", noteTag,
                " - eventName = ", eventName, " - mappingEventData1 = ", mappingEventData1,
                " - mappingEventData2 = ", mappingEventData2, " - mappingEventData3 = ", mappingEventData3,
                " - mustHitSection = ", flag(mustHitSection), " - triggerType = ", NameOf(triggerType),
                " - ignoreGenerateNote = ", flag(ignoreGenerateNote), " - startTimes = ", times);
}
