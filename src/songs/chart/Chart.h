#pragma once
#include "engine/data/Result.h"
#include "songs/chart/BoxBaseData.h"
#include "songs/chart/TempoMap.h"
#include <string_view>
#include <vector>

// A song's notes and tempo, as read from its chart file. Built-in charts lie in the content, as "Level/SONG.json".
struct Chart {
    std::vector<BoxBaseData> notes; // ordered by start time
    TempoMap tempo;
    float offsetSpeed = 0; // added to the usual speed of notes
    int numNote = 0;       // no more notes than this appear in a play
};

// Reads both chart formats. If the text isn't a chart, `chart` is left empty.
//
// Version 1: times in seconds; each note names its side and may change the tempo.
//   { "bpm": 128, "speed_offset": 0, "num_note": 1, "track_1": [{ "notes": [[
//       { "start_time": 7.5, "note_id": 2, "length": 0.9, "mustHitSection": true, "note_tag": "", "midi": 62 }]] }] }
//
// Version 2: times in milliseconds; notes are grouped in sections of one side and one tempo.
//   { "song": { "bpm": 128, "speed": 1, "notes": [
//       { "sectionBeats": 4, "mustHitSection": true, "changeBPM": true, "bpm": 96,
//         "sectionNotes": [[7500, 2, 900, "", 62]] }] } }
Result ReadChart(std::string_view text, Chart& chart);

// The readers of the two formats. They throw if the text is wrong, and don't sort the notes.
void LoadV1(std::string_view text, Chart& chart);
void LoadV2(std::string_view text, Chart& chart);
