#pragma once
#include "engine/Fields.h"
#include "engine/SceneObject.h"
#include "songs/chart/BoxBaseData.h"

// Which notes an entry of a stage means: those of one id, or of all; of one tag; of one side, or of both.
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

    int mappingId = ID_FOR_ALL_NOTE; // this leaves the note's own
    std::string mappingTag;
    int mappingNoteType = 0; // PLAYER, OPPONENT or HIDDEN; else the note stays on its side

    void ApplyTo(BoxBaseData& note) const;
    void Describe(Fields& fields) {
        fields(FIELD(id))(FIELD(mappingId))(FIELD(tag))(FIELD(mappingTag))(FIELD(noteType))(FIELD(mappingNoteType));
    }
};

// What such notes look like.
struct NoteMappingTemplate : NoteSelection {
    Ref<SceneObject> shortNote, longNote;
    bool isShortNoteOnly = false; // is drawn short, however long it is held

    SceneObject* GetTemplate(bool isLong) const { return (isLong && !isShortNoteOnly ? longNote : shortNote).Get(); }
    void Describe(Fields& fields) {
        fields(FIELD(id))(FIELD(tag))("template", shortNote)("templateLong", longNote)(FIELD(isShortNoteOnly))(FIELD(noteType));
    }
};

// How a stage changes the notes of its song. The first entry that fits a note counts.
struct NoteMappingData {
    std::vector<NoteMappingItem> list;
    std::vector<NoteMappingItem> listRuntime; // added by the stage's animations in a play; they come first
    std::vector<NoteMappingTemplate> listNoteTemplate;
    bool isConvertBfToOpId4_7 = false, isConvertOpToBfId4_7 = false; // such ids of the player, or of the opponent, change sides
    float dataOffsetTime = 0;                                        // milliseconds by which all notes come later

    const NoteMappingItem* FindMappingItem(int noteId, const std::string& tag, bool isPlayerNote) const;
    const NoteMappingTemplate* FindNoteTemplate(int noteId, const std::string& tag, bool isPlayerNote) const;

    void Describe(Fields& fields) {
        fields(FIELD(list))(FIELD(isConvertBfToOpId4_7))(FIELD(isConvertOpToBfId4_7))(FIELD(dataOffsetTime))(
            FIELD(listNoteTemplate));
    }
};
