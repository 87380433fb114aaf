#pragma once
#include "engine/data/Result.h"
#include "songs/chart/BoxBaseData.h"
#include "songs/chart/TempoMap.h"
#include <string_view>
#include <vector>

// What the text of a chart says. Lies in the content as "Level/" and the song's name.
struct Chart {
    std::vector<BoxBaseData> notes; // in order of their start
    TempoMap tempo;
    float offsetSpeed = 0; // of the notes, on top of the usual speed
    int numNote = 0;       // as many come into play
};

// Takes both formats; a text that is no chart leaves an empty one.
//
// Version 1 gives times in seconds, and each note its side. A note may change the tempo.
//   { "bpm": 128, "speed_offset": 0, "num_note": 1, "track_1": [{ "notes": [[
//       { "start_time": 7.5, "note_id": 2, "length": 0.9, "mustHitSection": true, "note_tag": "", "midi": 62 }]] }] }
//
// Version 2 gives times in milliseconds, in sections of one side and one tempo.
//   { "song": { "bpm": 128, "speed": 1, "notes": [
//       { "sectionBeats": 4, "mustHitSection": true, "changeBPM": true, "bpm": 96,
//         "sectionNotes": [[7500, 2, 900, "", 62]] }] } }
Result ReadChart(std::string_view text, Chart& chart);

// The two readers; they throw what is wrong, and leave the notes in the order of the text.
void LoadV1(std::string_view text, Chart& chart);
void LoadV2(std::string_view text, Chart& chart);
