/*
 * Bakes small scores written as text and checks what comes out, either by listening to the sound
 * files or by looking at the list of sung notes. Each test goes through the fixture: Bake writes
 * the score and renders it beside the given stem, then Read loads one of the results as a Sound,
 * whose Peak and Strength tell how loud a stretch is and which pitches it holds. Sung skips the
 * rendering and reads just the notes. The test of all songs bakes nothing: it points the stem at
 * sound files that must have been made before.
 */
#include "bake/Score.h"
#include "bake/score/synth/Shapers.h"
#include <cmath>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <sndfile.h>

namespace {
// Seconds are turned into frames with this number, so the sound files have to be at this rate.
constexpr int RATE = 44100;

struct Sound {
    std::vector<float> samples; // left and right in turn

    std::size_t Frames() const { return samples.size() / 2; }

    float At(std::size_t frame) const { return samples[2 * frame]; }

    // Looks at both channels. The end is cut to the length of the sound, and a stretch without
    // frames gives 0. For example, 2 to 2.5 seconds are the frames 88200 to 110249.
    float Peak(double from, double to) const { // seconds
        float peak = 0;
        for (auto i = std::size_t(from * RATE); i < std::min(std::size_t(to * RATE), Frames()); i++)
            peak = std::max({peak, std::abs(samples[2 * i]), std::abs(samples[2 * i + 1])});
        return peak;
    }

    // How much of this frequency is in a stretch of the sound.
    double Strength(double from, double hz, double seconds = 0.1) const {
        // The sound is compared with a sine and a cosine, and their sums are joined by hypot, so
        // the phase of the note doesn't matter. The sum isn't divided by the length: only results
        // for equally long stretches can be compared.
        double sine = 0, cosine = 0;
        for (int i = 0; i < int(seconds * RATE); i++) {
            // Only the left channel counts. Nothing checks the end of the sound here, so the whole
            // stretch must lie within it.
            double x = At(std::size_t(from * RATE) + std::size_t(i)), turn = 2 * M_PI * hz * i / RATE;
            sine += x * std::sin(turn);
            cosine += x * std::cos(turn);
        }
        return std::hypot(sine, cosine);
    }
};

// Scores and what becomes of them lie in a folder of their own.
class ScoreTest : public testing::Test {
protected:
    // The process number keeps test processes that run at the same time out of each other's files.
    std::filesystem::path folder = std::filesystem::temp_directory_path() / ("score-test-" + std::to_string(getpid()));
    // Built from the folder, which must therefore be declared before it.
    std::string file = folder / "a.score", stem = folder / "a", error;

    void SetUp() override { std::filesystem::create_directories(folder); }

    void TearDown() override { std::filesystem::remove_all(folder); }

    // The stream is a temporary object: it's closed at the end of the statement, so the score is
    // complete on disk before it's read.
    void Write(const std::string& score) { std::ofstream(file) << score; }

    void Bake(const std::string& score) {
        Write(score);
        // A failed ASSERT leaves only this method; the test itself goes on.
        ASSERT_TRUE(BakeScore(file, stem, error)) << error;
    }

    std::vector<SungNote> Sung(const std::string& score) {
        SungSong song;
        Write(score);
        // ASSERT can't be used in a function that returns a value, so a failure is noted and the
        // notes are returned anyway.
        EXPECT_TRUE(ReadSungSong(file, song, error)) << error;
        return song.notes;
    }

    Sound Read(const std::string& ending) {
        SF_INFO info{};
        SNDFILE* in = sf_open((stem + ending).c_str(), SFM_READ, &info);
        EXPECT_TRUE(in) << ending;
        if (!in) return {};
        // Room for two channels. sf_readf_float counts frames, not single samples, and writes one
        // float per channel for each.
        Sound sound{std::vector<float>(std::size_t(info.frames) * 2)};
        EXPECT_EQ(sf_readf_float(in, sound.samples.data(), info.frames), info.frames);
        sf_close(in);
        return sound;
    }
};

TEST_F(ScoreTest, ANoteSoundsAtItsTimeAndPitch) {
    Bake("sound\ntempo 60\nplayer bell marimba room 0\nsection a\nbell | . A5 . D6 |\n");
    Sound sound = Read(".wav");
    // At tempo 60 a step of this bar lasts one second, so A5 starts at 1 and D6 at 3. The stretch
    // ends just before the first note.
    EXPECT_LT(sound.Peak(0, 0.999), 0.001);
    EXPECT_GT(sound.Peak(1, 1.01), 0.05);
    EXPECT_GT(sound.Strength(1, 880), 20 * sound.Strength(1, 1174.7));
    EXPECT_GT(sound.Strength(3, 1174.7), 20 * sound.Strength(3, 880));
}

TEST_F(ScoreTest, TempoChangesMoveLaterNotes) {
    auto notes = Sung("song\ntempo 120\nplayer fox fox\n"
                      "section a\nfox | A4 B4 C5 D5 |\n"
                      "section b\nbars 1\ntempo | 60 240 |\nfox | A4 B4 C5 - |\n"
                      "order a b a\n");
    std::vector<double> times;
    for (auto& note : notes) times.push_back(note.time);
    // Section a has beats of 0.5 seconds and ends at 2. In b, two beats at tempo 60 take a second
    // each, and two at 240 take 0.25 each, so it ends at 4.5, where a begins again.
    EXPECT_EQ(times, (std::vector<double>{0, 0.5, 1, 1.5, 2, 3, 4, 4.5, 5, 5.5, 6}));
    // The C5 is held for a second beat by the dash: 2 * 0.25 seconds.
    EXPECT_DOUBLE_EQ(notes[6].length, 0.5);
    EXPECT_DOUBLE_EQ(notes[7].beat, 8);
}

TEST_F(ScoreTest, PatternsAreRepeatedVariedAndMovedWithTheChords) {
    auto notes = Sung("song\nplayer badger badger\n"
                      "pattern up\n| 1 3 5 ~7 |\n"
                      "pattern down from up\n| 5' b3 [1 1] . |\n"
                      "section a\nchords | Dm7 | G/B |\nbadger up down\n"
                      "section b from a\nup 2\nbadger rest up\n"
                      "order a b\n");
    std::vector<int> pitches;
    for (auto& note : notes) pitches.push_back(note.pitch);
    // Over Dm7, 1 3 5 give 62 65 69. Over G/B, 5' is an octave above the fifth (55 + 7 + 12 = 74),
    // b3 is 55 + 3 = 58, and 1 is the bass note B, 59. Section b rests for a bar, then plays "up"
    // over the second chord raised by 2: 61 61 64.
    EXPECT_EQ(pitches, (std::vector<int>{62, 65, 69, 74, 58, 59, 59, 61, 61, 64}));
    EXPECT_DOUBLE_EQ(notes[2].length, 1); // the slide belongs to the note it comes from
    // The brackets put two notes into the third step of the second bar: beats 6 and 6.5.
    EXPECT_DOUBLE_EQ(notes[6].beat, 6.5);
}

TEST_F(ScoreTest, AHeldNoteMovesWithTheChordAndABassPlaysItsRoot) {
    constexpr double E = 329.63, F = 349.23, ROOT = 174.61, THIRD = 220;
    const std::string head =
        "sound\ntempo 60\nbeats 2\nplayer band organ room 0\nplayer bass finger room 0 octave 2\nsection a\n";

    const struct {
        std::string chords, bars;
        // With two beats of a second each, a change within the bar comes after 1 second, and one
        // at the next bar after 2.
        double change; // seconds
    } CASES[] = {{"| C F |", "| x |", 1}, {"| C | F |", "| x | - |", 2}};

    for (auto& c : CASES) {
        SCOPED_TRACE(c.chords);
        Bake(head + "chords " + c.chords + "\nband " + c.bars + "\n");
        Sound sound = Read(".wav");
        EXPECT_GT(sound.Strength(c.change - 0.5, E), 5 * sound.Strength(c.change - 0.5, F));
        EXPECT_GT(sound.Strength(c.change + 0.5, F), 5 * sound.Strength(c.change + 0.5, E));
        Bake(head + "chords " + c.chords + "\nbass " + c.bars + "\n");
        sound = Read(".wav");
        EXPECT_GT(sound.Strength(c.change + 0.3, ROOT), 5 * sound.Strength(c.change + 0.3, THIRD));
    }
}

// The heron glides, but a tenth of a second is enough to arrive.
TEST_F(ScoreTest, SingersReachTheirPitchInFastNotes) {
    Bake("sound\ntempo 150\nplayer heron heron room 0\nsection a\nheron | A4A5A4A5 A4A5A4A5 A4A5A4A5 A4A5A4A5 |\n");
    Sound sound = Read(".wav");
    // Sixteen notes share 1.6 seconds, so each lasts 0.1, and every second one, from 0.1 on, is an
    // A5. The measurement starts 0.03 seconds into the note; 800 Hz is a pitch on the way up from
    // A4.
    for (double note = 0.1; note < 1.6; note += 0.2)
        EXPECT_GT(sound.Strength(note + 0.03, 880, 0.03), 3 * sound.Strength(note + 0.03, 800, 0.03)) << note;
}

TEST_F(ScoreTest, ASongsTracksStayTogetherAndDoNotClip) {
    Bake("song\ntempo 120\nplayer drums kit level 20\nplayer brass brass level 20\nplayer fox fox level 20\n"
         "pattern beat\nkick | X... X... X... X... |\nsnare | .... X... .... X... |\ncrash | X |\n"
         "section a\nbars 2\ndrums beat\nbrass | D4! |\nfox | . | A4! - A4! - |\n");
    Sound band = Read("_Inst.mp3"), voices = Read("_Voices.mp3");
    // The loop below uses one index for both tracks, so it must not run if their lengths differ.
    ASSERT_EQ(band.Frames(), voices.Frames());
    EXPECT_GE(band.Frames(), std::size_t(4 * RATE));
    float peak = 0;
    for (std::size_t i = 0; i < band.samples.size(); i++)
        peak = std::max({peak, std::abs(band.samples[i]), std::abs(band.samples[i] + voices.samples[i])});
    EXPECT_LT(peak, 0.95);
    EXPECT_GT(peak, 0.5);
    EXPECT_LT(band.Peak(0.4, 0.498), band.Peak(0.5, 0.51)); // the snare is where it was before it was packed
    EXPECT_LT(voices.Peak(0, 1.97), 0.01);
    EXPECT_GT(voices.Peak(2, 2.03), 0.05);
}

TEST_F(ScoreTest, OnlyTheBandGrowsLouder) {
    Bake("sound\ntempo 60\nplayer bell marimba room 0\nsection a\nloud | 30 100 |\nbell | A5 . A5 . |\n");
    Sound sound = Read(".wav");
    // The row splits the bar in halves: the first bell falls under 30, the second, at 2 seconds,
    // under 100.
    EXPECT_GT(sound.Peak(2, 2.5), 1.5 * sound.Peak(0, 0.5));
    Bake("sound\ntempo 60\nplayer fox fox room 0\nsection a\nloud | 30 100 |\nfox | A4 . A4 . |\n");
    sound = Read(".wav");
    EXPECT_LT(sound.Peak(2, 2.8), 1.3 * sound.Peak(0, 0.8));
}

// In the frequencies that carry a vowel.
TEST_F(ScoreTest, InEverySongTheSingersStandAboveTheBand) {
    for (auto& entry : std::filesystem::directory_iterator(SOURCE_FOLDER "/../assets/songs/MusicData")) {
        if (entry.path().extension() != ".score") continue;
        SCOPED_TRACE(entry.path().stem());
        // Read takes its files from the stem, which now leads to the finished songs instead of the
        // test's folder.
        stem = CONTENT_FOLDER "/MusicData" / entry.path().stem();
        Sound band = Read("_Inst.mp3"), voices = Read("_Voices.mp3");
        ASSERT_EQ(band.Frames(), voices.Frames());
        SungSong song;
        ASSERT_TRUE(ReadSungSong(entry.path(), song, error)) << error;
        std::vector<bool> isSung(band.Frames());
        // A note at 2 seconds that lasts 0.5 marks 22050 frames from frame 88200 on.
        for (auto& note : song.notes) std::fill_n(isSung.begin() + long(note.time * RATE), long(note.length * RATE), true);

        // One pair for each track, 0 for the band and 1 for the voices, because a filter carries
        // its state from sample to sample. For the same reason every frame passes through them,
        // though only sung frames are added up.
        score::Filter low[2], high[2];
        for (int i = 0; i < 2; i++) low[i].Set(300, 0.7f), high[i].Set(4000, 0.7f);
        double loud[2] = {};
        float peak = 0;
        for (std::size_t i = 0; i < band.Frames(); i++) {
            peak = std::max(peak, std::abs(band.At(i) + voices.At(i)));
            for (int of = 0; of < 2; of++)
                if (float x = high[of].Low(low[of].High((of ? voices : band).At(i))); isSung[i]) loud[of] += double(x) * x;
        }
        EXPECT_LT(peak, 1);
        EXPECT_GT(loud[1], 2 * loud[0]);
    }
}

TEST_F(ScoreTest, ALoopFollowsItselfWithoutASeam) {
    Bake("loop\ntempo 97\nplayer pad pad room 60 echo 60\nsection a\npad | . E4 - - |\n"); // the echo reaches the first beat
    Sound sound = Read(".wav");
    // Four beats at tempo 97 are 2.474 seconds, or 109113 frames. The file has to be exactly that
    // long, with no tail behind it.
    ASSERT_EQ(sound.Frames(), std::size_t(std::lround(4 * 60.0 / 97 * RATE)));
    std::size_t end = sound.Frames();
    // The bend between three neighbouring frames: a click makes it large even where the sound is
    // loud. The largest one near the end is the measure for the seam.
    float usual = 0;
    for (std::size_t i = end - 2000; i < end - 2; i++)
        usual = std::max(usual, std::abs(sound.At(i + 2) - 2 * sound.At(i + 1) + sound.At(i)));
    // The bar begins with a rest, so what sounds here can only be the end of the loop ringing on.
    EXPECT_GT(sound.Peak(0, 0.01), 0.02);
    // The last frame is taken as the one before the first, as it is when the loop repeats.
    EXPECT_LT(std::abs(sound.At(1) - 2 * sound.At(0) + sound.At(end - 1)), 1.5 * usual);
    EXPECT_LT(std::abs(sound.At(0) - 2 * sound.At(end - 1) + sound.At(end - 2)), 1.5 * usual);

    auto beats = nlohmann::json::parse(std::ifstream(stem + ".beats.json"));
    EXPECT_EQ(beats, nlohmann::json::parse(R"({"tempo": [[0, 97]], "beats": 4, "beatsPerBar": 4})"));
}

TEST_F(ScoreTest, AnErrorNamesTheLineAndWhatWasExpected) {
    const std::string head = "song\nplayer fox fox\nplayer drums kit\n";

    const struct {
        std::string score;
        int line;
        std::string expected;
    } CASES[] = {
        {"tempo 120\n", 1, "song"},
        {head + "tempo fast\n", 4, "expected a number from 20 to 400"},
        {head + "player bass trombone\n", 4, "expected one of kit "},
        {head + "section a\nfox | A4 . . H4 |\n", 5, "expected notes like A4"},
        {head + "section a\nfox | A . . . |\n", 5, "without its octave"},
        {head + "section a\nfox | A4 . . . . |\n", 5, "a bar of 5 steps"},
        {head + "section a\nfox | A4 . . .\n", 5, "expected |"},
        {head + "section a\nfox | - . . . |\n", 5, "expected a note before"},
        {head + "section a\nchords | Dm6/9 |\nfox | A4 |\n", 5, "expected one like"},
        {head + "section a\nfox | 1 |\n", 5, "expected a row chords"},
        {head + "section a\nfox | A4 |\nwords pfff\n", 6, "expected one consonant"},
        {head + "section a\n\n// the fox\nfox hook\n", 7, "unknown pattern \"hook\""},
        {head + "section a\nbars 4\nfox | A4 | A4 | A4 |\n", 6, "a row of 3 bars"},
        {head + "section a\nhen | A4 |\n", 5, "expected chords, tempo, loud or one of fox drums"},
        {head + "pattern p\ngong | x |\nsection a\ndrums p\n", 5, "unknown drum \"gong\""},
        {head + "section a\nfox | A4 |\norder a b\n", 6, "unknown section \"b\""},
    };

    for (auto& c : CASES) {
        Write(c.score);
        EXPECT_FALSE(BakeScore(file, stem, error)) << c.score;
        EXPECT_NE(error.find("a.score:" + std::to_string(c.line) + ": "), error.npos) << error;
        EXPECT_NE(error.find(c.expected), error.npos) << error;
    }
    EXPECT_FALSE(BakeScore(folder / "none.score", stem, error));
    EXPECT_NE(error.find("none.score"), error.npos);
}
} // namespace
