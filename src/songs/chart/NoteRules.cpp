/*
 * Marks the notes of a chart in place; no function adds, removes or reorders any. CombineNotes and
 * SetupNoteMainOrSub work on groups of pointers into the vector, the others on the vector itself.
 * Skip flags set by CombineNotes are read by SetupNoteMainOrSub and
 * CalculateOffsetSortingOrderForEachNote, so it has to run before them.
 */
#include "songs/chart/NoteRules.h"
#include "core/GameLog.h"
#include "core/config/GameConfig.h"
#include "songs/chart/TempoMap.h"
#include <cmath>
#include <map>
#include <random>

using Group = std::vector<BoxBaseData*>;

// Groups notes by side and tag, and keeps their order. Notes are compared only with neighbours in their group, so the time grows
// linearly with the length of the chart.
static std::map<std::pair<bool, std::string_view>, Group> GroupsOf(std::vector<BoxBaseData>& notes) {
    std::map<std::pair<bool, std::string_view>, Group> groups;
    // The keys view the notes' own tags and the groups point to the notes, so neither the vector
    // nor a tag may change while the groups are in use.
    for (BoxBaseData& note : notes) groups[{note.mustHitSection, note.note_tag}].push_back(&note);
    return groups;
}

void CombineNotes(std::vector<BoxBaseData>& notes, bool isPlayerSide, const TempoMap& tempo) {
    static std::minstd_rand random;
    auto draw = [](std::size_t low, std::size_t high) { return std::uniform_int_distribution(low, high)(random); };
    for (auto& [kind, group] : GroupsOf(notes)) {
        if (kind.first != isPlayerSide) continue;
        std::erase_if(group, [](BoxBaseData* note) { return note->isGenerate; });
        for (std::size_t first = 0; first < group.size(); first++) {
            if (group[first]->isSkip || group[first]->isCombineNote) continue;
            float start = group[first]->start_time;
            // At 120 BPM a beat lasts 60 / 120 = 0.5 s, which is then multiplied by the number of
            // beats.
            float end = start + 60.f / float(tempo.BpmByTime(start)) * GameConfig::NUM_BEAT_COMBINE_NOTE;
            // Looks at no more than four entries of the group, the first included. Skipped ones
            // among them use up a place but don't join the crowd.
            Group crowd;
            for (std::size_t i = first; i < std::min(first + 4, group.size()); i++)
                if (!group[i]->isSkip && group[i]->start_time <= end) crowd.push_back(group[i]);
            if (crowd.size() < 3) continue;
            // One note stays from the first two and one from the rest. In a crowd of four that is
            // 0 or 1, and 2 or 3; in a crowd of three the second is always 2.
            std::size_t one = draw(0, 1), other = draw(2, crowd.size() - 1);
            GameLog::Log("There are ", crowd.size(), " boxes at same row, keep box ", one, " ", other);
            for (std::size_t i = 0; i < crowd.size(); i++) {
                // The crowd holds no note that was skipped before, so this can't bring one back.
                // The mark below keeps the two that stay from starting another crowd.
                crowd[i]->isSkip = i != one && i != other;
                crowd[i]->isCombineNote = true;
            }
        }
    }
}

void SetupNoteMainOrSub(std::vector<BoxBaseData>& notes, bool isGrouped) {
    for (BoxBaseData& note : notes) note.isMainNote = true;
    if (!isGrouped) return;
    const float window = GameConfig::MIN_TIME_SHOW_MULTI_NOTE_HIT_FADE_EFFECT;
    for (auto& [kind, group] : GroupsOf(notes)) {
        std::erase_if(group, [](BoxBaseData* note) { return note->isSkip; });
        for (std::size_t i = 0; i < group.size(); i++) {
            if (!group[i]->isMainNote) continue;
            float start = group[i]->start_time;
            // The window reaches both ways from note i, so it can take in notes that an earlier
            // round has already judged.
            std::size_t first = i, end = i + 1;
            while (first > 0 && start - group[first - 1]->start_time <= window) first--;
            while (end < group.size() && group[end]->start_time - start <= window) end++;
            // The note that ends last becomes the main one; on a tie, the earliest of them.
            BoxBaseData* longest = group[first];
            for (std::size_t k = first; k < end; k++)
                if (group[k]->EndTime() > longest->EndTime()) longest = group[k];
            for (std::size_t k = first; k < end; k++) group[k]->isMainNote = group[k] == longest;
        }
    }
}

// Each side has its own count of turns, from 0. With a limit of 2 s, for example, notes of one
// side at 0, 1 and 5 s get the turns 0, 0 and 1, and the last two of them end a turn.
void SetupTurnInfo(std::vector<BoxBaseData>& notes) {
    BoxBaseData* last[2] = {}; // latest note of each side
    for (BoxBaseData& note : notes) {
        BoxBaseData*& before = last[note.mustHitSection];
        bool isNewTurn = before && note.start_time - before->start_time > GameConfig::MIN_TIME_BETWEEN_TWO_TURN;
        note.turnIndex = before ? before->turnIndex + isNewTurn : 0;
        // Holds until a later note of this side shows, in the next line but one, whether the turn
        // went on.
        note.isLastNoteOfTurn = true;
        if (before) before->isLastNoteOfTurn = isNewTurn;
        before = &note;
    }
}

void CalculateOffsetSortingOrderForEachNote(std::vector<BoxBaseData>& notes, float speed) {
    const BoxBaseData* later[2][4] = {}; // the following note of each side and lane
    // Runs backwards, since a note's order builds on that of the following note: if three notes
    // each overlap the next, they get 2, 1 and 0.
    for (std::size_t i = notes.size(); i-- > 0;) {
        BoxBaseData& note = notes[i];
        // Negative ids have no lane to look up. Notes passed over here keep their order and don't
        // count as neighbours.
        if (note.isSkip || note.note_id < 0) continue;
        const BoxBaseData*& next = later[note.mustHitSection][note.Lane()];
        bool isOverlapping = next && (next->start_time - note.start_time) * speed < GameConfig::DEFAULT_BOX_SIZE;
        note.offsetSortingOrder = isOverlapping ? next->offsetSortingOrder + 1 : 0;
        next = &note;
    }
}

float CalculateAvarageTimeBetweenTwoNote(const std::vector<BoxBaseData>& notes) {
    double sum = 0;
    int count = 0;
    for (std::size_t i = 1; i < notes.size(); i++) {
        // A pair with a negative id is left out, and the gap isn't bridged: with notes at 1, 1.5
        // (negative), 2 and 2.4 s, only 0.4 counts.
        if (notes[i].note_id < 0 || notes[i - 1].note_id < 0) continue;
        sum += notes[i].start_time - notes[i - 1].start_time;
        count++;
    }
    return count > 0 ? float(sum / count) : 0;
}
