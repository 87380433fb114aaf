/*
 * Turns a song and its notes into one line of JSON. Write picks the format by the number of tempo
 * entries: a single one gives WriteV1, a flat list under one tempo, and more give WriteV2,
 * sections that carry the changes.
 */
#include "bake/chart/Text.h"
#include <cmath>
#include <map>
#include <nlohmann/json.hpp>

namespace chart {

using Json = nlohmann::ordered_json;

// Rounds to the nearest, so that 1.2346 s gives 1235; version 1 divides this by 1000 again and so
// keeps at most three decimals.
static long Milliseconds(double seconds) { return std::lround(seconds * 1000); }

static Json WriteV1(const SungSong& song, const std::vector<Note>& notes) {
    Json list = Json::array();
    for (const Note& n : notes)
        list.push_back({{"start_time", double(Milliseconds(n.time)) / 1000},
                        {"note_id", n.lane},
                        {"length", double(Milliseconds(n.length)) / 1000},
                        {"mustHitSection", n.isPlayers},
                        {"midi", n.pitch}});
    return {{"bpm", std::lround(song.tempo.changes[0].bpm)},
            {"num_note", notes.size()},
            {"track_1", Json::array({{{"notes", Json::array({list})}}})}};
}

static Json WriteV2(const SungSong& song, const std::vector<Note>& notes) {
    // With bars of 4 beats and a change at beat 6, sections begin at 0, 4, 6 and 8. A change on a
    // bar line replaces that bar's empty entry.
    std::map<long, Json> sections; // by their first beat: bars, and parts of bars where the tempo changes
    for (int beat = 0; beat < song.beats; beat += song.beatsPerBar) sections[beat] = Json::object();
    for (auto& change : song.tempo.changes)
        sections[std::lround(change.beat)] = {{"changeBPM", true}, {"bpm", std::lround(change.bpm)}};

    // A section belongs to one side. If both sing in it, the opponent's notes go into an extra section at the end.
    Json list = Json::array(), others = Json::array();
    // Moves on through all sections without going back, so the notes have to be in order of time.
    auto note = notes.begin();
    for (auto section = sections.begin(); section != sections.end(); section++) {
        auto next = std::next(section);
        long end = next == sections.end() ? song.beats : next->first;
        // The loop below compares hundredths of a beat, so a note at 7.9999 counts as beat 8 and
        // goes into the next section.
        auto first = note;
        while (note != notes.end() && std::lround(note->beat * 100) < end * 100) note++;
        // One note of the player is enough to claim the section, so only the opponent's notes can
        // end up in `others`.
        bool isPlayers = std::any_of(first, note, [](const Note& n) { return n.isPlayers; });
        Json entries = Json::array();
        for (auto n = first; n != note; n++)
            (n->isPlayers == isPlayers ? entries : others)
                .push_back({Milliseconds(n->time), n->lane, Milliseconds(n->length), "", n->pitch});
        Json& made = list.emplace_back(section->second);
        made["sectionBeats"] = end - section->first;
        made["mustHitSection"] = isPlayers;
        made["sectionNotes"] = entries;
    }
    if (!others.empty()) list.push_back({{"mustHitSection", false}, {"sectionNotes", others}});
    return {{"song", {{"bpm", std::lround(song.tempo.changes[0].bpm)}, {"speed", 1}, {"notes", list}}}};
}

std::string Write(const SungSong& song, const std::vector<Note>& notes) {
    return (song.tempo.changes.size() > 1 ? WriteV2 : WriteV1)(song, notes).dump() + "\n";
}

} // namespace chart
