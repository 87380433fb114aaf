#pragma once
#include "engine/Component.h"

struct NoteEventData;

// What can happen in a play that a stage may answer to.
enum class NoteEventType : int {
    GENERATE_NOTE,      // a note of the chart is due
    TOUCHED_NOTE,       // the player hits one
    DATA_MUSIC_TRIGGER, // the song has reached an event
    MISS_NOTE,          // the player lets one pass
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

// One thing that a stage waits for, and what it does then: its own actions, and at an event of the song also something that the
// battle does for it. The tag is all that connects it to an event or to a kind of note.
struct NoteEventItem {
    static constexpr int ID_FOR_ALL_NOTE = -2;

    std::string name;
    NoteEventType eventType = NoteEventType::NONE;
    Event<> onTrigger;
    float delayTime = 0; // seconds until it acts
    int noteID = ID_FOR_ALL_NOTE;
    std::string noteTag;
    std::string eventName, eventData1, eventData2, eventData3; // as a chart writes it
    bool mustHitSection = false;                               // it hears the player's side alone; else the opponent's alone
    bool ignoreGenerateNote = false;                           // the note doesn't come

    NoteEventTriggerType triggerType = NoteEventTriggerType::None;
    std::string mappingEventData1, mappingEventData2, mappingEventData3; // its values, see ChartEvents.cpp
    std::vector<std::string> mappingEventData2List;                      // the second one by language

    // When it happens by itself, in the song; in order, each once.
    std::vector<float> startTimes; // seconds
    std::vector<int> curSteps, curBeats;

    NoteEventItem() = default;
    NoteEventItem(const NoteEventData& event, NoteEventType type); // that does what the event of a chart says. Logs itself
    void Describe(Fields& fields);

    // Whether this is what it waits for. Charts and scripts say on which side an event is, see NoteEventData; one of the
    // listener's own times is on the listener's side.
    bool Hears(NoteEventType type, int id, const std::string& tag, bool isPlayersSide) const;
    bool HasTimes() const { return !startTimes.empty() || !curSteps.empty() || !curBeats.empty(); }

    void AddStartTime(float seconds);
    void AddCurStep(int step);
    void AddCurBeat(int beat);
    std::string Text() const;
};
