#pragma once
#include "stage/events/NoteEventData.h"
#include "stage/events/NoteEventItem.h"

struct ChartText;
struct StageScript;

// A stretch of a song with one tempo.
struct BPMInfo {
    float startTime = 0; // seconds
    int toBpm = 0;
    int curStepAtStartTime = 0, curStepAtEndTime = 0; // the step at the end belongs to the next stretch
    int curBeatAtStartTime = 0, curBeatAtEndTime = 0; // the beat at the end belongs to the next stretch

    void Describe(Fields& fields);
};

// Sets off the events of a stage's song, each once, when the song has reached it. Events come from the listeners that have times;
// if none has, from the texts that the stage brings. Stands on the stage.
class DataEventHandler : public Component {
public:
    inline static Ref<DataEventHandler> ins;

    std::vector<NoteEventItem> listNoteEvents; // the stage's listeners; if empty, the song has no events
    Asset<ChartText> asset, eventJsonV2;       // texts with events of version 1, and of version 2
    Asset<StageScript> eventLua;               // see LuaScriptEventConverter
    bool isConvertEventV1ToV2 = false;         // also puts the values of version 1 events into their tags
    std::vector<BPMInfo> listBPMChanged;       // tempos of the song, which give the script's events a time
    bool isShakePostion = true, isShakeRotation = false, isShakeScale = false; // what a shake of the screen moves

    void Describe(Fields& fields) override;
    void Start() override;
    void Update() override;

    void TriggerEvent(double time);    // sets off all events that are due
    void SkipEventToTime(double time); // events before this time are left out
    // The next event whose name isn't in the list; null: none is left.
    const NoteEventData* GetNextEvent(const std::vector<std::string>& skipEventList) const;
    float GetTimeByCurStep(int step) const; // seconds; -1 without listBPMChanged
    float GetTimeByCurBeat(int beat) const; // seconds; -1 without listBPMChanged

private:
    void ExportNoteEventData();
    void ExportNoteEventDataFromJson();
    const NoteEventItem* ListenerOf(int id, const std::string& tag, bool isPlayersSide) const;
    void LogMissingListeners() const; // logs events that no listener hears
    void LogDeafListeners() const;    // logs listeners that never hear their events
    template <class Visit> void EachDue(double time, Visit visit);

    std::vector<NoteEventData> listNoteEventsDataRuntime;
};
