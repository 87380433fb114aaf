#pragma once
#include "stage/events/NoteEventData.h"
#include "stage/events/NoteEventItem.h"

struct ChartText;
struct StageScript;

// A stretch of a song with one tempo.
struct BPMInfo {
    float startTime = 0; // seconds
    int toBpm = 0;
    int curStepAtStartTime = 0, curStepAtEndTime = 0; // the last step no longer lies in it
    int curBeatAtStartTime = 0, curBeatAtEndTime = 0;

    void Describe(Fields& fields);
};

// The events of a stage's song: sets each off once, when the song has reached it. They come from the listeners that say when
// they act; where none does, from the texts that the stage brings. Stands on the stage.
class DataEventHandler : public Component {
public:
    inline static Ref<DataEventHandler> ins;

    std::vector<NoteEventItem> listNoteEvents;                                 // the listeners; without any nothing happens
    Asset<ChartText> asset, eventJsonV2;                                       // with events of version 1 and 2
    Asset<StageScript> eventLua;                                               // see LuaScriptEventConverter
    bool isConvertEventV1ToV2 = false;                                         // tag those of version 1 by their values too
    std::vector<BPMInfo> listBPMChanged;                                       // gives the events of the script a time as well
    bool isShakePostion = true, isShakeRotation = false, isShakeScale = false; // what a shake of the screen moves

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;

    void SetData(Asset<ChartText> text) { asset = eventJsonV2 = text; } // before the start; it has events of both versions
    void TriggerEvent(double time);                                     // all that are due
    void SkipEventToTime(double time);                                  // they count as past
    const NoteEventData* GetNextEvent(const std::vector<std::string>& skipEventList) const; // by name; none: there is no more
    float GetTimeByCurStep(int step) const;                                                 // seconds; -1 without listBPMChanged
    float GetTimeByCurBeat(int beat) const;

private:
    void ExportNoteEventData();
    void ExportNoteEventDataFromJson();
    const NoteEventItem* ListenerOf(int id, const std::string& tag, bool isPlayersSide) const;
    void NameMissingListeners() const;
    void NameDeafListeners() const;
    template <class Visit> void EachDue(double time, Visit visit);

    std::vector<NoteEventData> listNoteEventsDataRuntime;
};
