/*
 * Holds the game's real charts to the limits of two thumbs and to a rising difficulty. Both tests
 * open the content, load the catalogue and walk through its songs from easy to hell, comparing
 * each chart with the one before. The first looks at single notes through Obstacle. The second
 * condenses a chart into a Demand and also compares songs with each other. Every failure carries
 * the chart and the score it is made of as its trace.
 */
#include "TestContent.h"
#include "core/config/GameConfig.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "songs/SongData.h"
#include "songs/chart/LevelData.h"
#include <algorithm>
#include <gtest/gtest.h>
#include <map>
#include <set>

// The order is part of the tests: each entry must be harder than the one before it. The suffix
// completes the chart's file name, and normal has none.
static const std::pair<DifficultMode, std::string> DIFFICULTIES[] = {
    {DifficultMode::easy, "-easy"}, {DifficultMode::normal, ""}, {DifficultMode::hard, "-hard"}, {DifficultMode::hell, "-hell"}};

// What keeps a thumb from striking this note. The left one has lanes 0 and 1, the right one 2 and 3.
static std::string Obstacle(const std::vector<BoxBaseData>& notes, const BoxBaseData& note) {
    for (const BoxBaseData& other : notes) {
        // Compares addresses, so the note must be an element of this very list and not a copy. The
        // notes before it are assumed to begin no later than it does.
        if (&other >= &note) break;
        if (other.mustHitSection != note.mustHitSection || other.Lane() / 2 != note.Lane() / 2) continue;
        float time = note.start_time - other.start_time;
        // A long note keeps its thumb until 0.1 seconds after its end: one that starts at 1 and
        // lasts 0.5 blocks its two lanes up to 1.6.
        if (other.IsLongNote() && time < other.length + 0.1f) return "it still holds another";
        // This also catches two notes at the same moment in one thumb's lanes, where the time
        // between them is 0.
        if (time < 0.19f) return "it strikes another";
    }
    return "";
}

TEST(OurCharts, ArePlayableAndGrowHarder) {
    TestContent content;
    Resources::Open(content.path);
    Asset<SongData> catalogue = Resources::Load<SongData>("SongData");
    ASSERT_TRUE(catalogue);
    for (auto& song : catalogue->listSong) {
        // Starts at 0, so even the easiest chart needs at least one note for the player.
        long playersBefore = 0;
        for (auto& [difficulty, suffix] : DIFFICULTIES) {
            SCOPED_TRACE(Join("Level/", song->id, suffix, ", made of songs/MusicData/", song->id, ".score"));
            Asset<Chart> chart = Resources::Load<Chart>("Level/" + song->id + suffix);
            ASSERT_TRUE(chart) << "the chart is missing; a score makes it out of what is sung";
            LevelData level;
            level.Init(*chart, {difficulty});
            EXPECT_EQ(std::ranges::count(level.boxes, true, &BoxBaseData::isSkip), 0)
                << "a crowd of notes is thinned in the play";

            long players = std::ranges::count(level.boxes, true, &BoxBaseData::mustHitSection);
            EXPECT_GT(players, playersBefore);
            playersBefore = players;
            for (const BoxBaseData& note : level.boxes) EXPECT_EQ(Obstacle(level.boxes, note), "") << "at " << note.start_time;
        }
    }
}

namespace {
// What a chart asks of the player.
struct Demand {
    double first = 0; // second of the first own note
    double pace = 0;  // notes a second in the densest five, times their speed
    double inner = 0; // part of the quick moves that stay between the thumbs' inner lanes
};

// The chart must exist and hold at least one note of the player, because both are used without a
// check. The calling test asserts the former beforehand.
Demand DemandOf(const Song& song, DifficultMode difficulty, const std::string& suffix) {
    std::vector<BoxBaseData> notes;
    LevelData level;
    level.Init(*Resources::Load<Chart>("Level/" + song.id + suffix), {difficulty});
    std::ranges::copy_if(level.boxes, std::back_inserter(notes), &BoxBaseData::mustHitSection);
    Demand demand{notes.front().start_time};
    double quick = 0, inner = 0;
    for (std::size_t i = 0; i < notes.size(); i++) {
        // The five seconds are tried from every note on, as the densest stretch can always be
        // moved to begin at a note. 20 notes in it at a speed of 1.5 make a pace of 20 / 5 * 1.5 =
        // 6.
        auto isNear = [&](const BoxBaseData& n) {
            return n.start_time >= notes[i].start_time && n.start_time < notes[i].start_time + 5;
        };
        demand.pace = std::max(demand.pace, double(std::ranges::count_if(notes, isNear)) / 5 * song.GetSpeedMultiple(difficulty));
        double time = i ? notes[i].start_time - notes[i - 1].start_time : 0;
        // Leaves out the first note, which has none before it, notes struck together, and moves
        // slow enough not to matter.
        if (time < 0.01 || time > 0.26) continue;
        quick++;
        // A sum of 3 with a difference of 1 fits lanes 1 and 2 alone; lanes 0 and 3 have the same
        // sum but lie 3 apart.
        inner += notes[i].Lane() + notes[i - 1].Lane() == 3 && std::abs(notes[i].Lane() - notes[i - 1].Lane()) == 1;
    }
    // Without quick moves the divisor is 1 and the share 0.
    demand.inner = inner / std::max(quick, 1.0);
    return demand;
}
} // namespace

TEST(OurCharts, BeginSoonAndAskMoreWithEachDifficultyAndMostInTheLastSongOfTheStory) {
    TestContent content;
    Resources::Open(content.path);
    Asset<SongData> catalogue = Resources::Load<SongData>("SongData");
    ASSERT_TRUE(catalogue);
    std::set<std::string> eventWeeks;
    for (auto& event : catalogue->eventDataMasters)
        for (auto& week : event.eventWeeksData) eventWeeks.insert(week.weekId);
    // A copy of the list, so dropping the songs outside the story leaves the catalogue whole for
    // the loop below.
    SongList story = catalogue->listSong;
    std::erase_if(story, [&](auto& song) { return song->isFreePlayOnly || eventWeeks.contains(song->weekId); });
    std::map<std::string, double> hardest; // pace by difficulty
    for (auto& song : catalogue->listSong) {
        double before = 0;
        for (auto& [difficulty, suffix] : DIFFICULTIES) {
            SCOPED_TRACE(Join("Level/", song->id, suffix, ", made of songs/MusicData/", song->id, ".score"));
            // Must come before DemandOf, which uses the loaded chart at once. Exists wants the
            // file's ending, Load does without it.
            ASSERT_TRUE(Resources::Exists("Level/" + song->id + suffix + ".json")) << "the chart is missing";
            Demand demand = DemandOf(*song, difficulty, suffix);
            EXPECT_LT(demand.first, 5) << "the player waits too long for the first note";
            EXPECT_LT(demand.inner, 0.4) << "too many quick notes for the two lanes in the middle";
            // After a pace of 4 the next difficulty needs more than 4.6. The easiest is compared
            // with 0.
            EXPECT_GT(demand.pace, 1.15 * before) << "this difficulty is hardly harder than the one before";
            before = demand.pace;
            if (song == story.back())
                EXPECT_GT(demand.pace, hardest[suffix]) << "the story ends with its hardest song: an easier one stands further "
                                                           "up in songs/SongData.json, or is \"isFreePlayOnly\"";
            // Raised after the check above, so the story's last song is measured against the songs
            // before it and not against itself.
            hardest[suffix] = std::max(hardest[suffix], demand.pace);
        }
    }
}
