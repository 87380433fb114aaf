#pragma once
#include "stage/NoteEventData.h"
#include "stage/NoteEventItem.h"

struct ChartText;

// The events of a stage's song: sets each off once, when the song has reached it. They come from the listeners that say when
// they act; where none does, from the texts of charts. Stands on the stage.
class DataEventHandler : public Component {
public:
    inline static Ref<DataEventHandler> ins;

    std::vector<NoteEventItem> listNoteEvents;                                 // the listeners; without any nothing happens
    Asset<ChartText> asset, eventJsonV2;                                       // with events of version 1 and 2
    bool isConvertEventV1ToV2 = false;                                         // tag those of version 1 by their values too
    bool isShakePostion = true, isShakeRotation = false, isShakeScale = false; // what a shake of the screen moves

    void Describe(Fields& fields) override;
    void Wake() override { ins = this; }
    void Start() override;
    void Update() override;

    void TriggerEvent(double time);                                                         // all that are due
    void SkipEventToTime(double time);                                                      // they count as past
    const NoteEventData* GetNextEvent(const std::vector<std::string>& skipEventList) const; // by name; none: there is no more

private:
    void ExportNoteEventData();
    void ExportNoteEventDataFromJson();
    template <class Visit> void EachDue(double time, Visit visit);

    std::vector<NoteEventData> listNoteEventsDataRuntime;
};
