/*
 * Compares each note with those accepted before it and remembers only accepted ones, so a rejected
 * note never shifts the gaps measured for later notes.
 */
#include "battle/notes/NoteFilter.h"
#include "core/config/GameConfig.h"

bool NoteFilter::Accept(const BoxBaseData& note, bool isSpecial) {
    Lane& lane = lanes[note.Lane()];
    float start = note.start_time, sinceLane = start - lane.start;
    if (sinceLane == 0) return false;
    if (isSpecial) {
        // The first note of a tag passes here, since nothing precedes it. Special notes skip the
        // checks for held notes and minTimeBetweenTwoNote.
        auto [last, isFirst] = lastSpecialNoteTime.try_emplace(note.note_tag, start);
        if (!isFirst && start - last->second < minTimeBetweenTwoSpecialNote) return false;
        last->second = start;
    } else if (sinceLane <= GameConfig::TIME_BETWEEN_2_NOTE_CAN_IGNORE || note.EndTime() < lane.start + lane.length ||
               start - lastStart < minTimeBetweenTwoNote)
        return false;
    lane = {start, note.length};
    lastStart = start;
    lastEnd = note.EndTime();
    return true;
}

void NoteFilter::Clear() {
    lanes.fill({});
    lastStart = lastEnd = -10;
    lastSpecialNoteTime.clear();
}
