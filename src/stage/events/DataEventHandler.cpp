/*
 * Collects the timed events of a song at the start and passes each on to the EventHandler when the
 * song's clock reaches it. Start hands the stage's listeners to the EventHandler and builds the
 * runtime list, either from the times in those listeners or from the stage's texts. Update then
 * asks the battle's clock, marks what is due and sends it by id, tag and side, so the EventHandler
 * decides which listener answers. Skipping uses the same marking without sending.
 */
#include "stage/events/DataEventHandler.h"
#include "core/GameLog.h"
#include "core/GameStatic.h"
#include "core/SettingController.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/debug/Console.h"
#include "songs/chart/ChartValue.h"
#include "stage/BPMTick.h"
#include "stage/IStageBattle.h"
#include "stage/events/EventHandler.h"
#include "stage/events/LuaScriptEventConverter.h"
#include <algorithm>
#include <stdexcept>

COMPONENT(DataEventHandler, Component);

struct ChartText {
    Document document;
};

// Loads a chart for the asset system. A failure of either kind, an unreadable file or text that
// can't be parsed, comes back as null with the reason in error, and no exception for bad text
// leaves the function.
static std::shared_ptr<const void> ReadChartText(const std::string& path, std::string& error) {
    auto text = std::make_shared<ChartText>();
    std::string json = Resources::ReadText(path + ".json", &error);
    if (!error.empty()) return nullptr;
    try {
        text->document = ChartValue::Parse(json);
        return text;
    } catch (const std::runtime_error& wrong) {
        error = wrong.what();
        return nullptr;
    }
}

ASSET(ChartText, ReadChartText);

struct StageScript {
    std::string text;
};

static std::shared_ptr<const void> ReadScript(const std::string& path, std::string& error) {
    auto script = std::make_shared<StageScript>(Resources::ReadText(path + ".lua", &error));
    return error.empty() ? script : nullptr;
}

ASSET(StageScript, ReadScript);

void BPMInfo::Describe(Fields& fields) {
    fields(FIELD(startTime))(FIELD(toBpm))(FIELD(curStepAtStartTime))(FIELD(curStepAtEndTime))(FIELD(curBeatAtStartTime))(
        FIELD(curBeatAtEndTime));
}

void DataEventHandler::Describe(Fields& fields) {
    fields(FIELD(listNoteEvents))(FIELD(asset))(FIELD(eventJsonV2))(FIELD(eventLua))(FIELD(isConvertEventV1ToV2))(
        FIELD(listBPMChanged))(FIELD(isShakePostion))(FIELD(isShakeRotation))(FIELD(isShakeScale));
}

void DataEventHandler::Start() {
    ins = this;
    // The EventHandler gets copies of the listeners, so changes made to listNoteEvents after this
    // point don't reach it.
    if (EventHandler::ins) EventHandler::ins->AppendNoteEventListener(listNoteEvents);
    LogDeafListeners();
    ExportNoteEventData();
    // The texts are read only if no listener brought a time, so a single timed listener is enough
    // to leave them out.
    if (listNoteEventsDataRuntime.empty()) ExportNoteEventDataFromJson();
    // The command goes through ins instead of capturing this, so it speaks for the handler that
    // started last and does nothing when there is none.
    Console::Add("MissingListeners", "Name the events of the song that the stage has no listener for", [] {
        if (ins) ins->LogMissingListeners();
    });
}

// ---- where the events come from
void DataEventHandler::ExportNoteEventData() {
    auto& events = listNoteEventsDataRuntime;
    events.clear();
    // Events are kept in order. When a song begins in its middle, all earlier ones come at once, and the last zoom has to win.
    auto place = [](const NoteEventData& event) {
        // The key is the time, then the step, with beats counted as four steps: beat 3 sorts like
        // step 12. Events given by step or beat have the time -1 and so come before those given in
        // seconds.
        return std::pair(event.startTime, std::max(event.curStep, event.curBeat * 4));
    };
    for (const NoteEventItem& item : listNoteEvents) {
        auto add = [&](float time, int step, int beat) {
            NoteEventData event{item.noteID, item.noteTag, item.eventName, item.eventData1,    item.eventData2, item.eventData3,
                                time,        step,         beat,           item.mustHitSection};
            // Inserting behind equal keys keeps events of the same moment in the order of their
            // listeners.
            events.insert(std::ranges::upper_bound(events, place(event), {}, place), event);
        };
        // One listener can yield many events, one for each moment. The two measures that aren't
        // used are set to -1.
        for (float time : item.startTimes) add(time, -1, -1);
        for (int step : item.curSteps) add(-1, step, -1);
        for (int beat : item.curBeats) add(-1, -1, beat);
    }
}

void DataEventHandler::ExportNoteEventDataFromJson() {
    auto add = [this](std::vector<NoteEventData> events) {
        std::ranges::move(events, std::back_inserter(listNoteEventsDataRuntime));
    };
    if (asset) add(ReadEventsV1(asset->document.Root(), isConvertEventV1ToV2));
    if (eventJsonV2) add(ReadEventsV2(eventJsonV2->document.Root()));
    if (!eventLua) return;
    auto events = LuaScriptEventConverter::Convert(eventLua->text);
    // The script gives beats or steps, and a beat of 0 or more takes precedence. Without
    // listBPMChanged the time becomes -1.
    for (NoteEventData& event : events)
        event.startTime = event.curBeat >= 0 ? GetTimeByCurBeat(event.curBeat) : GetTimeByCurStep(event.curStep);
    add(std::move(events));
}

// The time of a step or a beat, which has `steps` steps.
static float TimeOf(int moment, float steps, const std::vector<BPMInfo>& tempos, int BPMInfo::*start, int BPMInfo::*end) {
    if (tempos.empty()) return -1;
    // A step is a quarter of a beat, so it lasts 60 / 4 = 15 seconds divided by the tempo: 0.125
    // seconds at 120 BPM, and 0.5 for a beat with its four steps. A tempo below 1 counts as 1,
    // which avoids a division by zero.
    auto seconds = [&](int moments, const BPMInfo& tempo) { return moments * steps * 15 / std::max(1, tempo.toBpm); };
    for (const BPMInfo& tempo : tempos)
        if (tempo.*start <= moment && moment < tempo.*end) return tempo.startTime + seconds(moment - tempo.*start, tempo);
    // A moment outside all stretches is counted from the beginning of the song at the first tempo.
    return seconds(moment, tempos[0]);
}

float DataEventHandler::GetTimeByCurStep(int step) const {
    return TimeOf(step, 1, listBPMChanged, &BPMInfo::curStepAtStartTime, &BPMInfo::curStepAtEndTime);
}

float DataEventHandler::GetTimeByCurBeat(int beat) const {
    return TimeOf(beat, 4, listBPMChanged, &BPMInfo::curBeatAtStartTime, &BPMInfo::curBeatAtEndTime);
}

// ---- for whoever writes a stage
const NoteEventItem* DataEventHandler::ListenerOf(int id, const std::string& tag, bool isPlayersSide) const {
    // Asks the same question as EventHandler::GetEvent and also takes the first match, so the
    // answer here shows who would act in play. The pointer leads into listNoteEvents and holds
    // only until that vector changes.
    auto hears = [&](const NoteEventItem& item) { return item.Hears(NoteEventType::DATA_MUSIC_TRIGGER, id, tag, isPlayersSide); };
    auto found = std::ranges::find_if(listNoteEvents, hears);
    return found == listNoteEvents.end() ? nullptr : &*found;
}

void DataEventHandler::LogMissingListeners() const {
    for (const NoteEventData& event : listNoteEventsDataRuntime)
        if (!ListenerOf(event.id, event.tag, event.mustHitSection))
            GameLog::Log("NoteEventItem: ", NoteEventItem(event, NoteEventType::DATA_MUSIC_TRIGGER).Text());
}

// The first listener with an event's tag takes it, so later ones with the same tag would never act.
void DataEventHandler::LogDeafListeners() const {
    for (const NoteEventItem& item : listNoteEvents) {
        const NoteEventItem* taker = ListenerOf(item.noteID, item.noteTag, item.mustHitSection);
        // A listener without times makes no events of its own, and one that finds itself first
        // will hear them. Whatever is left has times but wouldn't act on them.
        if (!item.HasTimes() || taker == &item) continue;
        // The distance from the start of the vector is the index under which the author finds the
        // listener.
        std::string place = Join(Where(), ", listNoteEvents[", &item - listNoteEvents.data(), "]: ");
        if (item.eventType != NoteEventType::DATA_MUSIC_TRIGGER)
            LogError(place, "only a DATA_MUSIC_TRIGGER acts at times of the song");
        else
            LogError(place, "the listener before it with the tag \"", item.noteTag,
                     "\" takes its events; each needs a tag of its own");
    }
}

// ---- when they come
void DataEventHandler::Update() {
    auto battle = GameStatic::Battle<IStageBattle>();
    // With no listeners nothing could answer, so events from the texts aren't set off either and
    // stay unmarked.
    if (battle && battle->IsPlaying() && !listNoteEvents.empty()) TriggerEvent(battle->SongClock().GetCurrentTimePlay());
}

template <class Visit> void DataEventHandler::EachDue(double time, Visit visit) {
    auto battle = GameStatic::Battle<IStageBattle>();
    // Steps and beats come from the same time, with four steps to a beat: step 10 lies in beat 2.
    // Without a battle both are -1.
    int step = battle ? battle->SongClock().GetStepAtTime(time) : -1, beat = battle ? step / 4 : -1;
    for (NoteEventData& event : listNoteEventsDataRuntime) {
        if (!event.IsDue(time, step, beat)) continue;
        // Marked whatever the visit does with it, so GetNextEvent passes over events that were
        // skipped or suppressed as well.
        event.isTrigger = true;
        visit(event);
    }
}

void DataEventHandler::TriggerEvent(double time) {
    // Leaves before anything is marked, so the events aren't used up while there is nobody to hear
    // them.
    if (!EventHandler::ins) return;
    EachDue(time, [](const NoteEventData& event) {
        // With the flash setting off, an event with "flash" anywhere in its name, in upper or
        // lower case, is marked as done but not sent.
        if (SettingController::isFlashLightEnable() || !TextUtility::ContainsIgnoringCase(event.eventName, "flash"))
            EventHandler::ins->HandleEvent(NoteEventType::DATA_MUSIC_TRIGGER, event.id, event.tag, event.mustHitSection);
    });
}

void DataEventHandler::SkipEventToTime(double time) {
    EachDue(time, [](const NoteEventData&) {});
}

// Searches in the order of the list and takes the first unmarked event, without looking at the
// clock. The pointer leads into the runtime list, so it mustn't be kept while that list is
// rebuilt.
const NoteEventData* DataEventHandler::GetNextEvent(const std::vector<std::string>& skipEventList) const {
    auto next = std::ranges::find_if(listNoteEventsDataRuntime, [&](const NoteEventData& event) {
        return !event.isTrigger && std::ranges::find(skipEventList, event.eventName) == skipEventList.end();
    });
    return next == listNoteEventsDataRuntime.end() ? nullptr : &*next;
}
