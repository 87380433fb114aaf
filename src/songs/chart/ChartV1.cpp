/*
 * Reads charts of version 1. WriteOutKeys first expands the short keys, so that LoadV1 needs to
 * know only the full names. Notes are then added in file order, while tempo changes found on them
 * are collected and applied after the last note.
 */
#include "songs/chart/Chart.h"
#include "songs/chart/ChartValue.h"
#include <map>
#include <stdexcept>

// Most charts have short keys to save space, such as "b1" for "start_time". This puts the full names in place of all quoted short
// ones, even in tags.
static std::string WriteOutKeys(std::string_view text) {
    // Indexed by the key's letter, counted from 'a'. An empty entry has no full name, and such a
    // key is copied as it is.
    static constexpr std::string_view KEYS[] = {// full names of the keys a1 to q1
                                                "singer",  "start_time", "min_length", "max_length", "num_note", "mustHitSection",
                                                "track_1", "note_id",    "sub_size_y", "",           "size_y",   "extra_notes",
                                                "",        "length",     "notes",      "num",        "note_tag"};
    std::string full;
    full.reserve(text.size() * 2);
    bool isQuoted = false;
    for (std::size_t i = 0; i < text.size(); i++) {
        bool isKey = isQuoted && text[i] >= 'a' && text[i] <= 'q' && i + 1 < text.size() && text[i + 1] == '1';
        if (isKey && !KEYS[text[i] - 'a'].empty()) {
            // For "b1", the letter gives index 1, "start_time". The increment here steps onto the
            // '1', and the loop's own increment steps past it.
            full += KEYS[text[i++] - 'a'];
            continue;
        }
        if (text[i] == '"') isQuoted = !isQuoted;
        full += text[i];
        if (text[i] == '\\' && i + 1 < text.size()) full += text[++i]; // an escaped quote doesn't end the text
    }
    return full;
}

void LoadV1(std::string_view text, Chart& chart) {
    using namespace ChartValue;
    Document document = Parse(WriteOutKeys(text));
    Value root = document.Root();
    std::map<float, int> tempos; // tempo changes by time
    // Items returns nothing for a missing value and doesn't throw, so without this check such a
    // text would pass as a chart without notes.
    if (!root["track_1"]) throw std::runtime_error("there is no \"track_1\" or \"song\" with notes");

    for (Value segment : Items(root["track_1"], "track_1"))
        for (Value list : Items(segment["notes"], "notes"))
            for (Value item : Items(list, "an item of notes")) {
                // Empty lists stand in place of a note in some charts and are passed over; other
                // values that aren't objects make the chart invalid.
                if (item.IsList() && item.Size() == 0) continue;
                if (!item.IsObject()) throw std::runtime_error("a note that is no object");
                BoxBaseData& note = chart.notes.emplace_back();
                note.note_id = Integer(item["note_id"]);
                note.mustHitSection = Flag(item["mustHitSection"]);
                note.note_tag = Text(item["note_tag"]);
                note.start_time = float(Number(item["start_time"]));
                note.length = float(Number(item["length"]));
                note.midi = Integer(item["midi"]);
                // The map puts the changes in order of time, whatever the order of the notes. If
                // two notes at the same time name a tempo, the one read last counts.
                if (int bpm = Integer(item["bpm"]); bpm > 0) tempos[note.start_time] = bpm;
            }
    chart.tempo = TempoMap(Integer(root["bpm"]));
    for (auto [time, bpm] : tempos) chart.tempo.Change(time, bpm);
    chart.offsetSpeed = float(Number(root["speed_offset"]));
    chart.numNote = root["num_note"] ? Integer(root["num_note"]) : int(chart.notes.size());
}
