#pragma once
#include "engine/Fields.h"
#include "engine/SceneObject.h"
#include "songs/chart/BoxBaseData.h"

// Selects notes by id (or all ids), tag and side (or both sides).
struct NoteSelection {
    static constexpr int ID_FOR_ALL_NOTE = -2;
    enum Side : int { BOTH, OPPONENT, PLAYER };

    int id = ID_FOR_ALL_NOTE;
    std::string tag;
    int noteType = BOTH;

    bool Holds(int noteId, const std::string& noteTag, bool isPlayerNote) const;
};

// Turns notes of a chart into others, or hides them.
struct NoteMappingItem : NoteSelection {
    static constexpr int HIDDEN = -1;

    int mappingId = ID_FOR_ALL_NOTE; // the new note_id; ID_FOR_ALL_NOTE: unchanged
    std::string mappingTag;
    int mappingNoteType = 0; // the new side, PLAYER or OPPONENT; HIDDEN: the note never appears; else unchanged

    void ApplyTo(BoxBaseData& note) const;
    void Describe(Fields& fields) {
        fields(FIELD(id))(FIELD(mappingId))(FIELD(tag))(FIELD(mappingTag))(FIELD(noteType))(FIELD(mappingNoteType));
    }
};

// Gives the selected notes a look of their own.
struct NoteMappingTemplate : NoteSelection {
    Ref<SceneObject> shortNote, longNote;
    bool isShortNoteOnly = false; // held notes are drawn as short ones, too

    SceneObject* GetTemplate(bool isLong) const { return (isLong && !isShortNoteOnly ? longNote : shortNote).Get(); }
    void Describe(Fields& fields) {
        fields(FIELD(id))(FIELD(tag))("template", shortNote)("templateLong", longNote)(FIELD(isShortNoteOnly))(FIELD(noteType));
    }
};

// How a stage changes the notes of its song. The first entry that selects a note applies.
struct NoteMappingData {
    std::vector<NoteMappingItem> list;
    std::vector<NoteMappingItem> listRuntime; // added by the stage during a play; checked before `list`
    std::vector<NoteMappingTemplate> listNoteTemplate;
    // All notes with ids 4 to 7 go to the opponent, or to the player.
    bool isConvertBfToOpId4_7 = false, isConvertOpToBfId4_7 = false;
    float dataOffsetTime = 0; // milliseconds by which all notes are delayed

    const NoteMappingItem* FindMappingItem(int noteId, const std::string& tag, bool isPlayerNote) const;
    const NoteMappingTemplate* FindNoteTemplate(int noteId, const std::string& tag, bool isPlayerNote) const;

    void Describe(Fields& fields) {
        fields(FIELD(list))(FIELD(isConvertBfToOpId4_7))(FIELD(isConvertOpToBfId4_7))(FIELD(dataOffsetTime))(
            FIELD(listNoteTemplate));
    }
};
