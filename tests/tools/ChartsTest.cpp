/*
 * Turns short scores into charts and reads them back. A test writes its score with Bake, which
 * also reads the song itself into a field for comparison, and then asks Read or Played for a chart
 * by the ending of its file name, which may be empty. Bake uses the same file names each time, so
 * a chart has to be read before the next score is baked.
 */
#include "bake/Charts.h"
#include "TestFolder.h"
#include "bake/Score.h"
#include "engine/Log.h"
#include "songs/chart/Chart.h"
#include <cmath>
#include <fstream>
#include <gtest/gtest.h>
#include <set>

// Charts made of scores, as the game reads them.
class ChartsTest : public testing::Test {
protected:
    TestFolder folder;
    SungSong song;

    void Bake(const std::string& score) {
        std::string error;
        // The stream is a temporary and closes at the end of this statement, so the score is
        // complete before it is read.
        std::ofstream(folder / "a.score") << score;
        ASSERT_TRUE(BakeCharts(folder / "a.score", folder / "a", error)) << error;
        ASSERT_TRUE(ReadSungSong(folder / "a.score", song, error)) << error;
    }

    Chart Read(const std::string& difficulty) {
        std::ifstream file(folder / ("a" + difficulty + ".json"));
        Chart chart;
        Result result = ReadChart(std::string(std::istreambuf_iterator<char>(file), {}), chart);
        EXPECT_TRUE(result) << result.error;
        return chart;
    }

    std::string Played(const std::string& difficulty, bool hasLanes = false) { // milliseconds, - for what is held
        std::string notes;
        for (auto& note : Read(difficulty).notes) {
            notes += Join(notes.empty() ? "" : " ", std::lround(note.start_time * 1000), note.IsLongNote() ? "-" : "");
            if (hasLanes) notes += Join(":", note.note_id);
        }
        return notes;
    }
};

TEST_F(ChartsTest, SungNotesArePlayedAtTheirTimeAndByTheirSide) {
    const std::string head = "song\ntempo 100\nswing 20\nplayer badger badger\nplayer fox fox\n"
                             "section a\nbadger | A3 B3 C4 [D4E4] | . | A3 - - . |\nfox | . | A4 B4 [C5D5] E5 | A4 B4 . C5 |\n";
    // Without the extra line the tempo stays at 100. With it, it changes at beats 4 and 8 and, as
    // the last bar names two, at beat 10.
    for (std::string tempo : {"", "tempo | 100 | 150 | 80 120 |\n"}) {
        Bake(head + tempo);
        std::set<std::pair<long, bool>> sung, played;
        for (auto& note : song.notes) sung.emplace(std::lround(note.time * 1000), note.singer == "fox");
        Chart chart = Read("-hell");
        // In a set, two notes at the same time and on the same side count as one, which the
        // hardest chart may have where one is sung.
        for (auto& note : chart.notes) played.emplace(std::lround(note.start_time * 1000), note.mustHitSection);
        EXPECT_EQ(played, sung);
        for (double beat : {0.1, 3.9, 4.1, 7.9, 8.1, 9.9, 10.1, 12.})
            EXPECT_EQ(chart.tempo.BpmByTime(song.tempo.SecondsAt(beat)), song.tempo.BpmAt(song.tempo.SecondsAt(beat))) << beat;
    }
}

TEST_F(ChartsTest, LanesFollowTheMelody) {
    Bake("song\ntempo 120\nplayer fox fox\nsection a\nfox | A4 B4 C5 D5 | . C5 B4 A4 | . | A4 A4 . F5 |\n");
    // At 120 a beat takes 500 ms. The lanes climb from A4 to D5 and come down again with the tune.
    EXPECT_EQ(Played("", true), "0:0 500:1 1000:2 1500:3 2500:2 3000:1 3500:0 6000:0 6500:0 7500:2");
    // Lanes 0 and 1 belong to one thumb, 2 and 3 to the other, so each pair has one note for each.
    EXPECT_EQ(Played("-hell", true), "0:0 0:2 500:1 500:2 1000:0 1000:3 1500:1 1500:3 2500:0 2500:3 3000:1 3000:2 3500:0 3500:2 "
                                     "6000:0 6000:2 6500:0 6500:2 7500:1 7500:3"); // both thumbs do, too
}

TEST_F(ChartsTest, QuickNotesGoFromThumbToThumb) {
    Bake("song\ntempo 100\nplayer fox fox\nsection a\nfox | A4A4A4A4 B4C5D5E5 F5E5D5C5 B4A4A4B4 |\n");
    std::vector<BoxBaseData> notes = Read("-hell").notes;
    // Exactly as many as are sung, so quick notes aren't doubled even in the hardest chart.
    ASSERT_EQ(notes.size(), 16u);
    for (std::size_t i = 1; i < notes.size(); i++) EXPECT_NE(notes[i].Lane() / 2, notes[i - 1].Lane() / 2) << i;
    // As the thumbs take turns, the note two before is the same thumb's last one, and that thumb
    // has to change its lane each time.
    for (std::size_t i = 2; i < notes.size(); i++) EXPECT_NE(notes[i].Lane(), notes[i - 2].Lane()) << i << ": a trill";
}

TEST_F(ChartsTest, EasierChartsKeepBeatsLongNotesAndTheEndsOfPhrases) {
    Bake("song\ntempo 120\nplayer fox fox\n"
         "section a\nfox | C5.D5. E5.D5. C5.D5D5 ..E5- | ----  --.. C5.D5. E5... |\n");
    // A beat has four parts of 125 ms here. The last E5 of the first bar begins off the beat at
    // 1750, but stays because it is held.
    EXPECT_EQ(Played("-easy"), "0 500 1000 1750- 3000 3500");
    EXPECT_EQ(Played(""), "0 500 750 1000 1750- 3000 3500");                           // also notes that lead into a strong beat
    EXPECT_EQ(Played("-hard"), "0 0 250 500 750 1000 1250 1375 1750- 3000 3250 3500"); // both thumbs strike on first beats
    EXPECT_EQ(Played("-hell"), "0 0 250 500 500 750 1000 1000 1250 1375 1750- 3000 3000 3250 3500 3500");
}

TEST_F(ChartsTest, AMelodyHasOneVoiceAndEachNoteAsLongAsItIsSung) {
    Bake("song\ntempo 120\nplayer owl owl\nplayer fox fox\nsection a\n"
         "owl | C4.D4. E4--- | C4.C4. C4--- | C4--- ---- |\n"
         "fox | ....   ....  | E5.D5. ....  | ....  A4--- |\n");
    std::string error, melody;
    ASSERT_TRUE(BakeMelody(folder / "a.score", folder / "a-melody", error)) << error;
    for (auto& note : Read("-melody").notes) {
        EXPECT_TRUE(note.mustHitSection);
        melody += Join(note.midi, " ", std::lround(note.start_time * 1000), "+", std::lround(note.length * 1000), ", ");
    }
    // Where both sing, the fox has the tune: the owl's notes at 2000 and 2500 are left out, and
    // its last one, sung for 2000 ms, is cut to 1000 because the fox comes in at 5000.
    EXPECT_EQ(melody, "60 0+250, 62 500+250, 64 1000+1000, 76 2000+250, 74 2500+250, 60 3000+1000, 60 4000+1000, 69 5000+1000, ");
}
