/*
 * Reads charts in their different forms with ReadChart and compares what a player would notice:
 * the notes, the tempo and the speed. NotesOf turns a text into one line of notes, so that charts
 * written in quite different ways can be held against the same expected line. The tests go from
 * well-formed charts through small mistakes, which must not matter, to broken texts, which must
 * leave nothing.
 */
#include "songs/chart/Chart.h"
#include "engine/Log.h"
#include <gtest/gtest.h>

// The notes as a player meets them: when, on whose side and on which lane, and for how long.
static std::string NotesOf(std::string_view text) {
    Chart chart;
    Result result = ReadChart(text, chart);
    // Notes that a failed read left in the chart would be added behind "error", so comparing with
    // "error" alone also proves that the chart is empty.
    std::string notes = result ? "" : "error";
    for (const BoxBaseData& note : chart.notes) {
        notes += Join(notes.empty() ? "" : ", ", note.start_time, note.mustHitSection ? " player " : " opponent ", note.note_id);
        if (note.IsLongNote()) notes += Join(" for ", note.length);
        if (!note.note_tag.empty()) notes += Join(" ", note.note_tag);
    }
    return notes;
}

TEST(Chart, EachNoteIsThereInTimeOnItsSideAndLane) {
    const std::string notes = "0.5 opponent 3, 1.5 player 2, 2 player 6 for 0.25 bomb, 2.5 opponent 0";
    // All three texts have to give the same line, sorted by time though none lists its notes in
    // that order. The last form counts in milliseconds and keeps the side in the section: [2000,
    // 6, 250] becomes 2 and 0.25. A lane of 2.9 is cut to 2, and a missing side means the
    // opponent.
    const char* const TEXTS[] = {
        R"({"bpm": 120, "track_1": [
            {"notes": [[{"start_time": 1.5, "note_id": 2, "mustHitSection": true},
                        {"start_time": 0.5, "note_id": 3, "mustHitSection": false}]]},
            {"notes": [[{"start_time": 2, "note_id": 6, "mustHitSection": true, "length": 0.25, "note_tag": "bomb"}],
                       [{"start_time": 2.5, "note_id": 0}]]}]})",
        // as other tools write it: short keys, numbers as texts and with exponents, flags as numbers, members in place of items
        R"({"bpm": "120", "g1": [{"o1": [{"0": {"b1": "1.5", "h1": 2.9, "f1": 1}, "1": {"b1": 5e-1, "h1": 3, "f1": "False"}},
            [{"b1": 0.2e1, "h1": 6, "f1": "yes", "n1": 0.25, "q1": "bomb"}, {"b1": 2.5, "h1": null, "f1": ""}]]}]} and its end)",
        R"({"song": {"bpm": 120, "notes": [
            {"mustHitSection": true, "sectionNotes": [[1500, 2, 0], [2000, 6, 250, "bomb", 64]]},
            {"mustHitSection": false, "sectionNotes": [[2500, 0, 0, ""], [500, 3, 0]]},
            {"mustHitSection": false}]}})",
    };
    for (const char* text : TEXTS) EXPECT_EQ(NotesOf(text), notes) << text;
}

TEST(Chart, IsReadDespiteSmallMistakes) {
    // Each text has one note, at 1.5 on lane 2. Plus signs, empty lists in place of objects, bytes
    // that are not UTF-8, a line break inside a text and words behind the end must not cost it.
    const char* const TEXTS[] = {
        R"({"track_1": [{"notes": [[{"start_time": +1.5e+0, "note_id": "+2"}, []], []]}, []]} {"made": "by {a tool}"}})",
        "{\"title\": \"Caf\xe9 \\\" }\n\", \"track_1\": [{\"notes\": [[{\"start_time\": 1.5, \"note_id\": 2}]]}]}",
        "{\"song\": {\"song\": \"\xff\", \"notes\": [[], {\"sectionNotes\": [[], [+1500, 2, 0]]}]}}, \"end\"",
    };
    for (const char* text : TEXTS) EXPECT_EQ(NotesOf(text), "1.5 opponent 2") << text;
}

TEST(Chart, ANewTempoHoldsFromItsPlaceOn) {
    // 120, then 60 from second 4 on, then 240 from second 8 on
    const char* const TEXTS[] = {
        R"({"bpm": 120, "track_1": [{"notes": [[{"start_time": 8, "bpm": 240}, {"start_time": 1}, {"start_time": 4, "bpm": 60},
            {"start_time": 5, "bpm": 0}]]}]})",
        R"({"song": {"bpm": 120, "notes": [{"sectionNotes": []}, {}, {"changeBPM": true, "bpm": 60, "sectionBeats": 3},
            {"changeBPM": true, "bpm": -5, "sectionBeats": 1}, {"changeBPM": true, "bpm": 240}, {"bpm": 90}]}})",
    };

    // The times lie just beside the changes. A beat has 4 steps, so 4 seconds at 120 make 32 steps
    // and 4 more at 60 make 16, which gives 48 at second 8. From there 240 makes 16 a second: 48 +
    // 91 * 16 = 1504 at second 99.
    const struct {
        double time;
        int bpm, step;
    } CASES[] = {{0, 120, 0},     {3.99, 120, 31},  {4.01, 60, 32}, {7.99, 60, 47},
                 {8.01, 240, 48}, {10.01, 240, 80}, {99, 240, 1504}};

    for (const char* text : TEXTS) {
        Chart chart;
        ASSERT_TRUE(ReadChart(text, chart));
        for (auto& c : CASES) {
            EXPECT_EQ(chart.tempo.BpmByTime(c.time), c.bpm) << "at " << c.time << " in " << text;
            EXPECT_EQ(chart.tempo.GetStepAtTime(c.time), c.step) << "at " << c.time << " in " << text;
        }
    }
}

TEST(Chart, PlaysAsUsualWithoutSpeedOrTempo) {
    Chart chart;
    ASSERT_TRUE(ReadChart(R"({"song": {"notes": [{"sectionNotes": [[0, 1, 0], [500, 1, 0]]}]}})", chart));
    EXPECT_EQ(chart.offsetSpeed, 0);
    EXPECT_EQ(chart.tempo.BpmByTime(1), 120);
    EXPECT_EQ(chart.numNote, 2);
    // A song whose sections hold no notes is still a chart and no error.
    ASSERT_TRUE(ReadChart(R"({"song": {"speed": 1.2, "notes": [{"sectionNotes": []}]}})", chart));
    EXPECT_NEAR(chart.offsetSpeed, 1.25, 1e-5);
}

TEST(Chart, ABrokenTextLeavesNoNotes) {
    // Several texts have a good note before the broken place, and it must go as well. The number
    // 1e999 is too large for a double and counts as broken, and so do sections that stand outside
    // "song".
    const char* const TEXTS[] = {
        "",
        "Not found",
        R"({"error": "Not found"})",
        R"({"track_1": [{"notes": [[{"start_time": 1}]]}])",
        R"({"track_1": [{"notes": [[{"start_time": 1}]]}, {"notes": "none"}]})",
        R"({"track_1": [{"notes": [[{"start_time": 1e999}]]}]})",
        R"({"track_1": [{"notes": [{"start_time": 1, "note_id": 2}]}]})",
        R"({"notes": [{"sectionNotes": [[500, 1, 0]]}]})",
        R"({"song": {"notes": [{"sectionNotes": [[500, 1, 0], 800]}]}})",
        R"({"song": {"notes": [{"sectionNotes": [[500, 1, 0]]}, {"sectionNotes": 5}]}})",
    };
    for (const char* text : TEXTS) EXPECT_EQ(NotesOf(text), "error") << text;
}
