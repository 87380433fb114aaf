#pragma once
#include "engine/Component.h"

struct NoteEventData;

// What can happen in a play that a stage may answer to.
enum class NoteEventType : int {
    GENERATE_NOTE,      // a note of the chart is due
    TOUCHED_NOTE,       // the player hits a note
    DATA_MUSIC_TRIGGER, // the song has reached an event
    MISS_NOTE,          // the player lets a note pass
    NONE
};

// What the battle itself can do at an event of the song. Charts write these names with blanks.
enum class NoteEventTriggerType : int {
    None,
    Add_Camera_Zoom,
    Play_Animation,
    Change_Character,
    Lyric,
    Screen_Shake,
    Change_Scroll_Speed,
    Add_Map_Zoom,
    Set_Cam_Zoom
};

// A listener on the stage: what it waits for, and what it does then. It has its own actions; at an event of the song the battle
// can also do something for it. Only the tag connects it to an event or to a kind of note.
struct NoteEventItem {
    static constexpr int ID_FOR_ALL_NOTE = -2;

    std::string name;
    NoteEventType eventType = NoteEventType::NONE;
    Event<> onTrigger;
    float delayTime = 0; // seconds from the event to the actions
    int noteID = ID_FOR_ALL_NOTE;
    std::string noteTag;
    std::string eventName, eventData1, eventData2, eventData3; // name and data of the event, as in the chart
    bool mustHitSection = false;     // true: hears only events on the player's side; false: only events on the opponent's side
    bool ignoreGenerateNote = false; // keeps the note that is due from coming

    NoteEventTriggerType triggerType = NoteEventTriggerType::None;
    std::string mappingEventData1, mappingEventData2, mappingEventData3; // values for triggerType, see GameControllerEvents.cpp
    std::vector<std::string> mappingEventData2List;                      // mappingEventData2 in each language

    // Moments of the song at which the listener acts by itself; in order, each once.
    std::vector<float> startTimes; // seconds
    std::vector<int> curSteps, curBeats;

    NoteEventItem() = default;
    NoteEventItem(const NoteEventData& event, NoteEventType type); // a listener for an event of a chart
    void Describe(Fields& fields);

    // Whether the listener waits for this event. For events of charts and scripts, NoteEventData tells the side; events from a
    // listener's own times are on the listener's side.
    bool Hears(NoteEventType type, int id, const std::string& tag, bool isPlayersSide) const;
    bool HasTimes() const { return !startTimes.empty() || !curSteps.empty() || !curBeats.empty(); }

    void AddStartTime(float seconds);
    void AddCurStep(int step);
    void AddCurBeat(int beat);
    std::string Text() const;
};
