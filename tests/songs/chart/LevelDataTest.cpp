/*
 * Checks how a chart becomes the notes of a play: where LevelData finds it, which notes it hides,
 * remaps, gathers into turns or lets show a hit, and which singer gets which voice. The tests of
 * loading go through Found, which asks for a chart by name. Those of the rules build one with Note
 * and ChartOf, hand it to Init and read the boxes by position, so the order of the notes in a
 * chart matters to the expected values.
 */
#include "songs/chart/LevelData.h"
#include "TestFolder.h"
#include "core/SettingController.h"
#include "core/config/GameConfig.h"
#include "engine/EngineTest.h"
#include "engine/data/Files.h"
#include "engine/data/Json.h"
#include "engine/data/Settings.h"
#include "songs/chart/NoteMappingData.h"
#include "songs/chart/NoteRules.h"
#include <algorithm>

class LevelDataTest : public EngineTest {
protected:
    LevelDataTest() {
        Files::Open(data / "files");
        Settings::Open(data / "settings");
    }

    ~LevelDataTest() override { Settings::Open(""); }

    // A chart whose only note tells where it came from.
    static std::string WithNote(int lane) { return Join(R"({"track_1": [{"notes": [[{"note_id": )", lane, "}]]}]}"); }

    // Gives the id of the single note, by which WithNote marks a chart's origin. A failed Init, or
    // any other number of notes, gives "none" with the count, so notes left behind by a failure
    // show up too.
    std::string Found(const std::string& file, DifficultMode difficulty = DifficultMode::normal,
                      const std::vector<Asset<Chart>>& noteDatas = {}) {
        LevelData level;
        bool isFound = level.Init(file, {difficulty}, noteDatas);
        return isFound && level.boxes.size() == 1 ? Join(level.boxes[0].note_id) : Join("none, ", level.boxes.size(), " notes");
    }

    TestFolder data;
};

static BoxBaseData Note(float start, int id, bool isPlayers = true, float length = 0, const char* tag = "") {
    BoxBaseData note;
    note.start_time = start;
    note.note_id = id;
    note.mustHitSection = isPlayers;
    note.length = length;
    note.note_tag = tag;
    return note;
}

static Chart ChartOf(std::vector<BoxBaseData> notes) {
    Chart chart;
    chart.notes = std::move(notes);
    return chart;
}

TEST_F(LevelDataTest, TheStagesChartComesFirstThenADownloadedOneThenTheGames) {
    Write("Level/song.json", WithNote(1));
    Write("Level/tutorial.json", WithNote(0));
    Write("Level/song-hell.json", WithNote(3));
    EXPECT_EQ(Found("song"), "1");
    ASSERT_TRUE(Files::Write("song.json", WithNote(2)));
    EXPECT_EQ(Found("song"), "2");
    // The list holds a chart for hell alone. Normal finds nothing in it and goes on to the
    // downloaded file with lane 2; hell takes lane 3 from the list.
    std::vector<Asset<Chart>> noteDatas{nullptr, nullptr, Resources::Load<Chart>("Level/song-hell")};
    EXPECT_EQ(Found("song", DifficultMode::normal, noteDatas), "2");
    EXPECT_EQ(Found("song", DifficultMode::hell, noteDatas), "3");
    EXPECT_EQ(errors, "");
    // With no list and no chart of that name the tutorial's steps in, and the log still tells what
    // was missing.
    EXPECT_EQ(Found("../song"), "0");
    EXPECT_EQ(errors, "Khong tim thay Level ../song\n");
}

TEST_F(LevelDataTest, AChartThatCannotBeReadIsNamedOnceInTheLog) {
    EXPECT_EQ(Found("song"), "none, 0 notes");
    EXPECT_EQ(errors, "Khong tim thay Level song\n");
    errors.clear();
    Write("Level/song.json", R"({"sectionNotes": []})");
    EXPECT_EQ(Found("song"), "none, 0 notes");
    EXPECT_EQ(errors, "Chart \"Level/song\": Wrong format of level data\n");
    errors.clear();
    // The downloaded file is looked up before Level/song, which is unreadable as well. A single
    // line that names song.json proves that the search ends at the first broken chart.
    ASSERT_TRUE(Files::Write("song.json", "<html>"));
    EXPECT_EQ(Found("song"), "none, 0 notes");
    EXPECT_EQ(std::ranges::count(errors, '\n'), 1) << errors;
    EXPECT_TRUE(errors.starts_with("Chart \"song.json\": ")) << errors;
    // A list that is given but holds null counts as a broken chart of the stage. Without a list,
    // the same missing name would end at the tutorial's note.
    Write("Level/tutorial.json", WithNote(0));
    EXPECT_EQ(Found("other", DifficultMode::normal, {nullptr}), "none, 0 notes")
        << "the tutorial's chart doesn't replace a broken one of the stage";
}

TEST_F(LevelDataTest, TwoNotesOfACrowdStayOnTheEasierDifficulties) {
    // At 120, notes within 0.18 seconds are a crowd; those of the opponent, of another tag and later ones are none of it.
    const Chart chart = ChartOf({Note(1, 0), Note(1, 1, false), Note(1.05f, 1), Note(1.1f, 2), Note(1.1f, 3, true, 0, "bomb"),
                                 Note(1.1f, 2, false), Note(1.15f, 3, false), Note(2, 0), Note(2.1f, 1)});
    // Gives how many notes of the player's crowd and of the opponent's are hidden; all others must stay.
    auto hidden = [&chart](ChartPlay play) {
        LevelData level;
        level.Init(chart, play);
        // Init has thinned the crowds already. ProcessData must give the same boxes when it runs
        // again, or each call would hide another note.
        auto once = level.boxes;
        level.ProcessData(nullptr);
        EXPECT_TRUE(level.boxes == once) << "a stage that asks again changes nothing more";
        int players = level.boxes[0].isSkip + level.boxes[2].isSkip + level.boxes[3].isSkip;
        int opponents = level.boxes[1].isSkip + level.boxes[5].isSkip + level.boxes[6].isSkip;
        // The hidden notes of the two crowds must be all hidden notes of the level; a hidden bomb
        // or late note would make the sums differ.
        EXPECT_EQ(players + opponents, std::ranges::count(level.boxes, true, &BoxBaseData::isSkip));
        return std::pair(players, opponents);
    };
    EXPECT_EQ(hidden({DifficultMode::easy}), std::pair(1, 0));
    // With the third value true it is the opponent's crowd that loses a note, and the player's
    // stays whole.
    EXPECT_EQ(hidden({DifficultMode::normal, GameMode::FreePlay, true}), std::pair(0, 1));
    EXPECT_EQ(hidden({DifficultMode::hard}), std::pair(0, 0));
    SettingController::IsCombineNote.Set(false);
    EXPECT_EQ(hidden({DifficultMode::easy}), std::pair(0, 0));
}

TEST_F(LevelDataTest, TheStageChangesNotesAlsoDuringThePlay) {
    NoteMappingData mapping;
    ASSERT_TRUE(FromJson(R"({"isConvertBfToOpId4_7": true, "list": [
        {"id": 1, "mappingId": 3},
        {"tag": "hidden", "noteType": 2, "mappingNoteType": -1},
        {"tag": "swap", "mappingTag": "bomb", "mappingNoteType": 1}]})",
                         mapping));
    LevelData level;
    // Id 1 becomes 3, and id 5 moves to the opponent with its number kept. Of the two notes tagged
    // "hidden" just the player's goes, since that rule asks for a note type as well. The "swap"
    // note changes both its side and its tag.
    level.Init(ChartOf({Note(0, 1), Note(1, 5), Note(2, 2, true, 0, "hidden"), Note(3, 2, false, 0, "hidden"),
                        Note(4, 2, true, 0, "swap"), Note(5, 1), Note(6, 1)}),
               {}, &mapping);
    auto seen = [&level] {
        std::string notes;
        for (auto& n : level.boxes)
            notes += n.isSkip ? "- " : Join(n.mustHitSection ? "player" : "opponent", n.note_id, n.note_tag, " ");
        return notes;
    };
    EXPECT_EQ(seen(), "player3 opponent5 - opponent2hidden opponent2bomb player3 player3 ");

    // A note that is already generated or under way keeps what it has, so of the three notes with
    // id 1 the new rule reaches the last one alone.
    level.boxes[0].isGenerate = level.boxes[5].isUnderWay = true;
    // By now the notes with id 1 show 3, yet the rule still names 1: rules are matched against the
    // id from the chart, not against the result of an earlier mapping.
    mapping.listRuntime.emplace_back().id = 1;
    mapping.listRuntime.back().mappingId = 0;
    level.ProcessData(&mapping);
    EXPECT_EQ(seen(), "player3 opponent5 - opponent2hidden opponent2bomb player3 player0 ");
}

TEST_F(LevelDataTest, OneOfTheNotesStruckTogetherShowsTheHit) {
    const Chart chart = ChartOf(
        {Note(1, 0), Note(1, 1, true, 0.5f), Note(1, 2, false), Note(1, 3, true, 0, "bomb"), Note(1.07f, 2), Note(1.2f, 0)});
    auto mains = [](const LevelData& level) {
        std::string mains;
        for (auto& note : level.boxes) mains += note.isMainNote ? 'x' : '.';
        return mains;
    };
    LevelData level;
    // Played on hard, because an easier difficulty may hide one of the three player's notes that
    // lie within 0.07 seconds.
    level.Init(chart, {DifficultMode::hard});
    // The player's notes at 0, 1 and 4 are struck together, and the long one at 1 shows the hit
    // for them. The opponent's note, the bomb and the note at 1.2 seconds each stand alone and are
    // their own main note.
    EXPECT_EQ(mains(level), ".xxx.x");
    SettingController::MultiNoteHitEffectEnable.Set(false);
    level.SetupNoteMainOrSub();
    EXPECT_EQ(mains(level), "xxxxxx");
}

TEST_F(LevelDataTest, ALongSilenceEndsATurn) {
    LevelData level;
    // The 1.5 seconds between 2 and 3.5 begin turn 1, while pauses of one second don't. Each side
    // has its own last note in a turn, so turn 0 has two marks: the opponent's at 1 and the
    // player's at 2.
    level.Init(ChartOf({Note(0, 0), Note(1, 0, false), Note(2, 0), Note(3.5f, 0, false), Note(4.1f, 0), Note(4.2f, 0)}));
    std::string turns;
    for (auto& note : level.boxes) turns += Join(note.turnIndex, note.isLastNoteOfTurn ? "! " : " ");
    EXPECT_EQ(turns, "0 0! 0! 1! 1 1! ");
}

TEST(NoteRules, EarlierOfOverlappingNotesAreOnTop) {
    std::vector<BoxBaseData> notes{Note(1, 0), Note(1.1f, 0, false), Note(1.2f, 4), Note(1.3f, 1), Note(1.4f, 0), Note(1.7f, 0)};
    // Counted from the back in the player's first lane: 1.7 comes 0.3 seconds after 1.4, so 1.4
    // gets 0. The note at 1.2 overlaps 1.4 and gets 1, and the one at 1 overlaps 1.2 and gets 2.
    // Id 4 shares the lane of id 0; another lane or side doesn't count.
    CalculateOffsetSortingOrderForEachNote(notes, 6.25f); // a note is 0.256 seconds high
    std::vector<int> order;
    for (auto& note : notes) order.push_back(note.offsetSortingOrder);
    EXPECT_EQ(order, (std::vector<int>{2, 0, 1, 0, 0, 0}));
}

TEST(NoteRules, TheMeanGapLeavesOutWhatIsNotPlayed) {
    // The gaps of 1 second (0 to 1) and 2 seconds (9 to 11) give 1.5. The note with id -1 adds no
    // gap, and the 8 seconds around it aren't counted either.
    EXPECT_FLOAT_EQ(CalculateAvarageTimeBetweenTwoNote({Note(0, 0), Note(1, 1), Note(1.5f, -1), Note(9, 0), Note(11, 2)}), 1.5f);
    // One playable note leaves no gap to divide by, and the result is 0.
    EXPECT_EQ(CalculateAvarageTimeBetweenTwoNote({Note(0, 0), Note(1, -1)}), 0);
}

TEST_F(LevelDataTest, VoicesAreSungByWhoeverHasTheNotesAroundThem) {
    LevelData song, voice;
    song.Init(ChartOf({Note(2, 0), Note(4, 0, false), Note(4.1f, 0)}));
    Chart chart = ChartOf({Note(1, 0), Note(1.95f, 0), Note(2.2f, 0), Note(3, 0), Note(3.95f, 0), Note(4.3f, 0), Note(9, 0)});
    for (int i = 0; i < 7; i++) chart.notes[i].midi = 60 + i;
    voice.Init(chart);
    // The voice at 3.95 goes to the opponent, whose note follows at 4, and the one at 4.3 to the
    // player, whose note is at 4.1. A voice before the first or long after the last note still
    // gets a singer.
    voice.PrepareVoiceData(song, 0.2f, 0.5f); // a beat lasts half a second
    std::string singers;
    for (auto& note : voice.boxes) singers += Join(note.isBfVoice ? "player" : "", note.isOpVoice ? "opponent" : "", " ");
    EXPECT_EQ(singers, "player player player player opponent player player ");
    // The player sings 60, 61, 62, 63, 65 and 66, together 377; a sixth of that is 62.83, and the
    // fraction is dropped.
    EXPECT_EQ(voice.averageBfMidi, 62);
    EXPECT_EQ(voice.averageOpMidi, 64);

    // Each call hands out the notes up to the given time that haven't been handed out before:
    // first those at 1 and 1.95, then none, then the one at 2.2.
    EXPECT_EQ(voice.GetNextNote(2).size(), 2u);
    EXPECT_EQ(voice.GetNextNote(2).size(), 0u);
    EXPECT_EQ(voice.GetNextNote(3).front().midi, 62);
}
