/*
 * Decides which mapping entry or template applies to a note, and rewrites the note by it. Both
 * lookups go through Find, which asks Holds of one entry after another, so the order of a list is
 * its priority. The caller passes the entry found to ApplyTo's note itself.
 */
#include "songs/chart/NoteMappingData.h"
#include "engine/data/RecordAsset.h"
#include <algorithm>

ASSET(NoteMappingData, ReadRecord<NoteMappingData>);

bool NoteSelection::Holds(int noteId, const std::string& noteTag, bool isPlayerNote) const {
    return (id == ID_FOR_ALL_NOTE || id == noteId) && tag == noteTag &&
           (noteType == BOTH || noteType == (isPlayerNote ? PLAYER : OPPONENT));
}

void NoteMappingItem::ApplyTo(BoxBaseData& note) const {
    if (mappingId != ID_FOR_ALL_NOTE) note.note_id = mappingId;
    // Unlike id and side, the tag is replaced without a condition, so an entry that should keep it
    // must repeat it.
    note.note_tag = mappingTag;
    if (mappingNoteType == HIDDEN) note.isSkip = true;
    if (mappingNoteType == PLAYER || mappingNoteType == OPPONENT) note.mustHitSection = mappingNoteType == PLAYER;
}

// The result points into the vector and is invalid once that list grows or shrinks.
template <class Entry>
static const Entry* Find(const std::vector<Entry>& entries, int id, const std::string& tag, bool isPlayerNote) {
    auto found = std::ranges::find_if(entries, [&](const Entry& entry) { return entry.Holds(id, tag, isPlayerNote); });
    return found == entries.end() ? nullptr : &*found;
}

const NoteMappingItem* NoteMappingData::FindMappingItem(int noteId, const std::string& tag, bool isPlayerNote) const {
    const NoteMappingItem* found = Find(listRuntime, noteId, tag, isPlayerNote);
    return found ? found : Find(list, noteId, tag, isPlayerNote);
}

const NoteMappingTemplate* NoteMappingData::FindNoteTemplate(int noteId, const std::string& tag, bool isPlayerNote) const {
    return Find(listNoteTemplate, noteId, tag, isPlayerNote);
}
