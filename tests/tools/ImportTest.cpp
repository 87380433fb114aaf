/*
 * Reads osu beatmaps and checks the notes, lanes and tempos that come out, then runs whole imports
 * into a small asset folder and looks at the files and the catalogue they leave. The first tests
 * work on texts alone and write nothing. The later ones start from a beatmap, its music and a
 * catalogue, edit the beatmap with Change and import again, so within a test each step builds on
 * the one before.
 */
#include "import/Import.h"
#include "TestFolder.h"
#include "bake/score/SoundFile.h"
#include "engine/Log.h"
#include "songs/SongData.h"
#include "songs/chart/Chart.h"
#include <array>
#include <fstream>
#include <gtest/gtest.h>

static std::string ReadFile(const std::filesystem::path& file) {
    std::ifstream in(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(in), {}};
}

static Beatmap Example(const char* name) {
    Beatmap beatmap;
    // The path is relative, so the tests have to run from the folder that holds tests.
    Result read = ReadBeatmap(ReadFile(std::string("tests/fuzz/beatmap/") + name), beatmap);
    EXPECT_TRUE(read) << read.error;
    return beatmap;
}

TEST(BeatmapTest, ColumnsAreLanesAndCirclesFollowTheirPlace) {
    Chart chart;
    ASSERT_TRUE(ReadChart(import::ChartOf(Example("columns.osu"), true), chart));
    ASSERT_EQ(chart.notes.size(), 4u);
    // Note n is on lane n and starts at 1 + n / 2 seconds: 1, 1.5, 2 and 2.5. Just the one on lane
    // 2 is held, for a second.
    for (int lane = 0; lane < 4; lane++) {
        const BoxBaseData& note = chart.notes[lane];
        EXPECT_EQ(note.note_id, lane);
        EXPECT_FLOAT_EQ(note.start_time, 1 + 0.5f * float(lane));
        EXPECT_FLOAT_EQ(note.length, lane == 2 ? 1 : 0);
        EXPECT_TRUE(note.mustHitSection);
    }
    EXPECT_EQ(chart.tempo.BpmByTime(0), 120);

    Beatmap circles = Example("circles.osu");
    ASSERT_EQ(circles.notes.size(), 3u);
    EXPECT_EQ(circles.notes[0].lane, (3 + 3) % 4);
    EXPECT_EQ(circles.notes[1].length, 250); // twice as fast as usual
    EXPECT_EQ(circles.notes[2].length, 2000);
}

TEST(BeatmapTest, ATempoSetsTheSpeedBackUnlessOneComesWithIt) {
    Beatmap beatmap;
    // A positive second number is the length of a beat in milliseconds, a negative one sets the
    // speed to 100 divided by its size, so -50 is twice as fast.
    std::string text = "osu file format v14\n[TimingPoints]\n0,500\n0,-50\n2000,400\n4000,-2000\n4000,600\n[HitObjects]\n";
    for (int time : {0, 2000, 4000}) text += Join("0,0,", time, ",2,0,L|9:9,1,100\n");
    ASSERT_TRUE(ReadBeatmap(text, beatmap));
    ASSERT_EQ(beatmap.notes.size(), 3u);
    // Each slider is 100 long, which takes one beat at the usual speed: 500 / 2 = 250 for the
    // first. The second takes the full 400, as the new tempo came without a speed.
    EXPECT_EQ(beatmap.notes[0].length, 250);
    EXPECT_EQ(beatmap.notes[1].length, 400);
    // -2000 asks for a speed of 0.05, which is raised to 0.1, and 600 / 0.1 = 6000. The speed is
    // listed before the tempo of the same time and holds nevertheless.
    EXPECT_EQ(beatmap.notes[2].length, 6000) << "no speed is below a tenth";
}

// Beatmaps may be made for any number of keys.
TEST(BeatmapTest, NotesAreSpreadOverAllLanes) {
    struct {
        const char* what;
        int mode, keys;
    } const cases[] = {{"one key", 3, 1}, {"five keys", 3, 5}, {"seven keys", 3, 7}, {"nine keys", 3, 9}, {"a drum", 1, 5}};

    for (auto& [what, mode, keys] : cases) {
        SCOPED_TRACE(what);
        std::string text = Join("osu file format v14\n[General]\nMode: ", mode, "\n[Difficulty]\nCircleSize:", keys,
                                "\n[TimingPoints]\n0,500,4\n[HitObjects]\n");
        for (int i = 0; i < 400; i++) { // a scale up and down, each fifth note held over the next three
            // With 5 keys this gives 0 4 3 2 1 0 1 2 3 4 and then starts over. x is the middle of
            // the key's column on a field 512 wide: key 0 of 5 is at 256 / 5 = 51. A drum's notes
            // are all at 256, where the place can't tell them apart.
            int key = std::abs(i % (2 * keys) - keys) % keys, x = mode == 1 ? 256 : (2 * key + 1) * 256 / keys;
            // A held note ends 700 ms after its start. The next ones come after 200, 400 and 600
            // ms, find its lane taken and have to share the other three.
            text += Join(x, ",192,", i * 200, ",", i % 5 ? 1 : 128, ",", i % 3 ? 0 : 8, ",", i * 200 + 700, ":0:0:0:0:\n");
        }
        Beatmap beatmap;
        ASSERT_TRUE(ReadBeatmap(text, beatmap));
        EXPECT_EQ(beatmap.notes.size(), 400u);
        std::array<int, 4> count{};
        // Starts at -1, so that a first note at time 0 passes the strict comparison below.
        std::array<double, 4> held{-1, -1, -1, -1};
        for (const Beatmap::Note& note : beatmap.notes) {
            auto lane = std::size_t(note.lane);
            count[lane]++;
            // A note may start neither while its lane is held nor at the very moment when it is
            // let go.
            EXPECT_GT(note.time, held[lane]);
            held[lane] = note.time + note.length;
        }
        // Spread evenly, 400 notes would be 100 for each lane. Half of that is enough here, so
        // that the notes can still follow the keys.
        for (int notes : count) EXPECT_GT(notes, 50);
    }
}

TEST(BeatmapTest, ATextThatIsNoBeatmapIsRefusedWithAReason) {
    struct {
        const char *text, *error;
    } const cases[] = {{"", "no beatmap"},
                       {"RIFF\x01\x02", "no beatmap"},
                       {"osu file format v14\n[HitObjects]\n1,1,1,1,0", "no tempo"},
                       {"osu file format v14\n[TimingPoints]\n0,1E+300,4\n[HitObjects]\n1,1,1,1,0", "no tempo"},
                       {"osu file format v14\n[TimingPoints]\n0,1E-8,4\n9,60000,4\n[HitObjects]\n1,1,1,1,0", "no tempo"},
                       {"osu file format v14\n[TimingPoints]\n0,500\n[HitObjects]\n1,1", "no notes"}};

    // Part of the message is enough. Beats of 1E+300 or 1E-8 ms count as no tempo, and a hit
    // object with just two numbers is no note.
    for (auto& [text, error] : cases) {
        Beatmap beatmap;
        EXPECT_NE(ReadBeatmap(text, beatmap).error.find(error), std::string::npos) << text;
    }
}

// A beatmap with its music, and a catalogue of one song.
class ImportTest : public testing::Test {
protected:
    ImportTest() {
        // The name "A ] B" has a bracket in it, so an import that took the first one for the end
        // of listSong would tear the catalogue apart.
        Write("assets/songs/SongData.json",
              "{ \"listSong\": [\n    { \"id\": \"own\", \"songName\": \"A ] B\" }, {}\n  ],\n  \"listHotSongsID\": [] }\n");
        Write("map/song.osu", ReadFile("tests/fuzz/beatmap/columns.osu"));
        // Four seconds of sound. The example names audio.ogg, so the beatmap is then pointed to
        // the file that is written here.
        score::WriteSound(score::Stereo(4 * score::RATE), folder / "map/audio.wav");
        Change("audio.ogg", "audio.wav");
    }

    void Write(const std::string& name, const std::string& text) {
        std::filesystem::create_directories(std::filesystem::path(folder / name).parent_path());
        std::ofstream(folder / name) << text;
    }

    void Change(const std::string& from, const std::string& to) {
        // Replaces the first match only. The old text has to be in the beatmap, as replace throws
        // std::out_of_range if find gives npos.
        std::string text = ReadFile(folder / "map/song.osu");
        Write("map/song.osu", text.replace(text.find(from), from.size(), to));
    }

    // An error comes back as text in place of the id, so a failed comparison with the expected id
    // also shows the reason.
    std::string Import() { // gives the song's id, or what was wrong
        try {
            return import::Import(folder / "map/song.osu", folder / "assets");
        } catch (const std::exception& error) {
            return error.what();
        }
    }

    bool Has(const std::string& name) const { return std::filesystem::exists(folder / "assets" + ("/" + name)); }

    TestFolder folder;
};

TEST_F(ImportTest, ASongComesOutThatTheGameCanRead) {
    // A clap of a tenth of a second beside the beatmap. The voices file asked for below depends on
    // it: the next test has no clap and expects no such file.
    score::Stereo clap(score::RATE / 10);
    for (std::size_t i = 0; i < clap.Frames(); i++) clap.left[i] = clap.right[i] = i % 2 ? 0.5f : -0.5f;
    score::WriteSound(clap, folder / "map/soft-hitclap.wav");
    EXPECT_EQ(Import(), "re-tin-cup");
    for (const char* file : {"songs/Level/re-tin-cup.json", "songs/MusicData/re-tin-cup_Inst.mp3",
                             "songs/MusicData/re-tin-cup_Voices.mp3", "stage/maps/re-tin-cup.json"})
        EXPECT_TRUE(Has(file)) << file;
    std::string text = ReadFile(folder / "assets/songs/SongData.json"), error;
    EXPECT_TRUE(text.ends_with("\n  ],\n  \"listHotSongsID\": [] }\n")); // the rest is as it was
    Asset<SongData> catalogue = SongData::Parse(text, error);
    ASSERT_TRUE(catalogue) << error;
    ASSERT_EQ(catalogue->listSong.size(), 2u);
    // The new song goes behind the one that was there. The empty entry doesn't count as a song.
    const Song& song = *catalogue->listSong[1];
    EXPECT_EQ(song.songName, "Re: Tin Cup");
    EXPECT_EQ(song.bpm, 120);
    EXPECT_EQ(song.maxPP, 50);
    EXPECT_FALSE(song.hasOpponent) << "all notes are the player's";
}

TEST_F(ImportTest, ImportingAgainReplacesTheSongButNoneThatIsOnlyCalledAlike) {
    Import();
    Write("assets/songs/MusicData/re-tin-cup_Voices.mp3", "what the first one had");
    // A beat of 250 ms is 60000 / 250 = 240 bpm. Title and artist are as before, so the song is
    // replaced, and the voices planted above, which this import doesn't make, have to go with the
    // old one.
    Change("500,500,4,2", "500,250,4,2");
    EXPECT_EQ(Import(), "re-tin-cup");
    EXPECT_FALSE(Has("songs/MusicData/re-tin-cup_Voices.mp3"));
    // Another artist makes it another song, which gets a number behind its id. Importing once more
    // has to find that one again and not add a third.
    Change("Artist:Nobody", "Artist:Somebody Else feat. Nobody");
    EXPECT_EQ(Import(), "re-tin-cup-2");
    EXPECT_EQ(Import(), "re-tin-cup-2");
    Change("Title:Re: Tin Cup", "Title:Own");
    // The id own belongs to a song in the catalogue that has no singer, so it isn't the same song
    // and mustn't be replaced.
    EXPECT_EQ(Import(), "own-2");
    std::string error, songs;
    Asset<SongData> catalogue = SongData::Parse(ReadFile(folder / "assets/songs/SongData.json"), error);
    ASSERT_TRUE(catalogue) << error;
    for (auto& song : catalogue->listSong) songs += Join(song->songName, ", ", song->singer, ", ", song->bpm, "\n");
    EXPECT_EQ(songs, "A ] B, , 0\nRe: Tin Cup, Nobody, 240\nRe: Tin Cup, Somebody…, 240\nOwn, Somebody…, 240\n");
}

TEST_F(ImportTest, AnyTitleMakesFilesThatTheBuildTakes) {
    Change("Title:Re: Tin Cup", "Title:Own (Hard)");
    EXPECT_EQ(Import(), "own-hard-2") << "own-hard is a chart of the song own";
    EXPECT_EQ(Import(), "own-hard-2");
    Change("Title:Own (Hard)", "Title:" + std::string(300, 'x'));
    // The title's 300 letters give an id of just 100, and file names put endings such as
    // _Voices.mp3 behind it.
    EXPECT_EQ(Import(), std::string(100, 'x'));
}

TEST_F(ImportTest, WithoutItsMusicNothingIsAdded) {
    std::string before = ReadFile(folder / "assets/songs/SongData.json");
    std::string is = "audio.wav";
    // The four cases are a path that leads out of the beatmap's folder, an absolute path, a file
    // that isn't there, and one that is there but is no sound.
    for (auto& [other, error] :
         {std::pair("../audio.wav", "beside"), {"/etc/passwd", "beside"}, {"gone.ogg", "missing"}, {"song.osu", "song.osu"}}) {
        // Change has to find what the beatmap names at the moment, so is follows each replacement.
        Change(is, other);
        EXPECT_NE(Import().find(error), std::string::npos) << other;
        is = other;
    }
    // After all four failures the catalogue is as before and there is no stage folder, so an
    // import may write neither until it has read the music.
    EXPECT_EQ(ReadFile(folder / "assets/songs/SongData.json"), before);
    EXPECT_FALSE(Has("stage"));
}
