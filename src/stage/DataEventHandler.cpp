/*
 * Builds one list of events at the start and, while the battle plays, hands those that have come
 * due to EventHandler. Times, steps and beats of the listeners fill the list; only if they give
 * none are the chart texts read. EachDue() marks an event as it finds it due, and setting off,
 * skipping and looking ahead all rely on that mark.
 */
#include "stage/DataEventHandler.h"
#include "audio/SettingController.h"
#include "core/GameStatic.h"
#include "core/util/TextUtility.h"
#include "engine/Resources.h"
#include "stage/BPMTick.h"
#include "stage/EventHandler.h"
#include "stage/IStageBattle.h"
#include <algorithm>

COMPONENT(DataEventHandler, Component);

struct ChartText {
    Document document;
};
static std::shared_ptr<const void> ReadChartText(const std::string& path, std::string& error) {
    auto text = std::make_shared<ChartText>();
    std::string json = Resources::ReadText(path + ".json", &error);
    // A failed read skips the parsing, so its message is the one that is reported.
    if (error.empty()) text->document = Document::Parse(json, error);
    return error.empty() ? text : nullptr;
}
ASSET(ChartText, ReadChartText);

void DataEventHandler::Describe(Fields& fields) {
    fields(FIELD(listNoteEvents))(FIELD(asset))(FIELD(eventJsonV2))(FIELD(isConvertEventV1ToV2))(FIELD(isShakePostion))(
        FIELD(isShakeRotation))(FIELD(isShakeScale));
}
void DataEventHandler::Start() {
    if (EventHandler::ins) EventHandler::ins->AppendNoteEventListener(listNoteEvents);
    ExportNoteEventData();
    if (listNoteEventsDataRuntime.empty()) ExportNoteEventDataFromJson();
}

void DataEventHandler::ExportNoteEventData() {
    auto& events = listNoteEventsDataRuntime;
    for (const NoteEventItem& item : listNoteEvents) {
        // Keeps the list sorted by start time, with equal times in the order in which they were
        // added. Events tied to a step or beat have the time -1 and so stand in front: times 4 and
        // 2 and step 16 give -1, 2, 4.
        auto add = [&](float time, int step, int beat) {
            events.insert(std::ranges::upper_bound(events, time, {}, &NoteEventData::startTime),
                          {item.noteID, item.noteTag, item.eventName, time, step, beat, item.mustHitSection});
        };
        for (float time : item.startTimes) add(time, -1, -1);
        for (int step : item.curSteps) add(-1, step, -1);
        for (int beat : item.curBeats) add(-1, -1, beat);
    }
}
void DataEventHandler::ExportNoteEventDataFromJson() {
    if (asset) listNoteEventsDataRuntime = ReadEventsV1(asset->document.Root(), isConvertEventV1ToV2);
    if (eventJsonV2) std::ranges::copy(ReadEventsV2(eventJsonV2->document.Root()), std::back_inserter(listNoteEventsDataRuntime));
}

void DataEventHandler::Update() {
    auto battle = GameStatic::Battle<IStageBattle>();
    if (battle && battle->IsPlaying() && !listNoteEvents.empty()) TriggerEvent(battle->SongClock().GetCurrentTimePlay());
}
template <class Visit> void DataEventHandler::EachDue(double time, Visit visit) {
    auto battle = GameStatic::Battle<IStageBattle>();
    int step = battle ? battle->SongClock().currentStep : -1, beat = battle ? battle->SongClock().currentBeat : -1;
    for (NoteEventData& event : listNoteEventsDataRuntime) {
        if (!event.IsDue(time, step, beat)) continue;
        // Marked before the visit, so that a handler that leads back here doesn't set off the
        // event again.
        event.isTrigger = true;
        visit(event);
    }
}
void DataEventHandler::TriggerEvent(double time) {
    // Returning before EachDue() leaves the events unmarked, so they aren't lost while there is no
    // handler.
    if (!EventHandler::ins) return;
    EachDue(time, [](const NoteEventData& event) {
        // A flash that the setting suppresses is marked all the same, and doesn't come later when
        // flashes are switched on.
        if (SettingController::isFlashLightEnable() || !TextUtility::Contains(event.eventName, "flash"))
            EventHandler::ins->HandleEvent(NoteEventType::DATA_MUSIC_TRIGGER, event.id, event.tag, event.mustHitSection);
    });
}
// Steps and beats are still taken from the battle's clock, not worked out from the given time.
void DataEventHandler::SkipEventToTime(double time) {
    EachDue(time, [](const NoteEventData&) {});
}
const NoteEventData* DataEventHandler::GetNextEvent(const std::vector<std::string>& skipEventList) const {
    auto next = std::ranges::find_if(listNoteEventsDataRuntime, [&](const NoteEventData& event) {
        return !event.isTrigger && std::ranges::find(skipEventList, event.eventName) == skipEventList.end();
    });
    return next == listNoteEventsDataRuntime.end() ? nullptr : &*next;
}
