/*
 * Reads charts of version 2 by walking through the sections with a running time. Notes carry their
 * own times, so the running time serves only to place tempo changes.
 */
#include "core/config/GameConfig.h"
#include "songs/chart/Chart.h"
#include "songs/chart/ChartValue.h"
#include <stdexcept>

void LoadV2(std::string_view text, Chart& chart) {
    using namespace ChartValue;
    Document document = Parse(text);
    Value song = document.Root()["song"];
    if (!song.IsObject()) throw std::runtime_error("Wrong format of level data");

    chart.tempo = TempoMap(Integer(song["bpm"]));
    double time = 0;
    for (Value section : Items(song["notes"], "notes")) {
        // Must precede the next step, since the section's length depends on its own tempo: 4 beats
        // at 96 bpm last 4 * 60 / 96 = 2.5 seconds. A missing or zero beat count is taken as 4.
        if (Flag(section["changeBPM"])) chart.tempo.Change(time, Integer(section["bpm"]));
        int beats = Integer(section["sectionBeats"]);
        time += (beats > 0 ? beats : 4) * 60.0 / chart.tempo.BpmByTime(time);

        for (Value entry : Items(section["sectionNotes"], "sectionNotes")) {
            if (!entry.IsList()) throw std::runtime_error("a note that is no list");
            if (entry.Size() == 0) continue;
            BoxBaseData& note = chart.notes.emplace_back();
            note.start_time = float(Number(entry[0]) / 1000);
            note.note_id = Integer(entry[1]);
            note.length = float(Number(entry[2]) / 1000);
            note.note_tag = Text(entry[3]);
            // Without a pitch in the entry, the note's id serves as one.
            note.midi = entry[4] ? Integer(entry[4]) : note.note_id;
            note.mustHitSection = Flag(section["mustHitSection"]);
            note.gfSection = Flag(section["gfSection"]) && note.note_id < 4;
        }
    }
    double speed = Number(song["speed"]); // factor for the usual speed of notes
    // A speed of 1 gives an offset of 0, and 1.5 adds half the default speed. A missing speed
    // changes nothing.
    chart.offsetSpeed = speed > 0 ? float(speed - 1) * GameConfig::DEFAULT_BOX_SPEED : 0;
    chart.numNote = int(chart.notes.size());
}
