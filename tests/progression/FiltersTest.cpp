/*
 * Reads achievement filters from JSON and checks them in two roles: as a test of one activity of
 * the player, and as a challenge condition that can be broken in the middle of a song. Most cases
 * are rows of a table judged against one hand-made MatchRecord, so a row's answer holds only for
 * the values set above its table. The later tests use filters that remember earlier plays through
 * AchievementStorage, and there the order of the calls decides the outcome.
 */
#include "core/storage/AchievementStorage.h"
#include "core/util/TextUtility.h"
#include "engine/data/Json.h"
#include "match/MatchRecord.h"
#include "progression/achievements/filters/BaseAchievementFilter.h"
#include "progression/achievements/filters/IChallengeCondition.h"
#include "songs/Catalogue.h"
#include "songs/LevelTest.h"

class FiltersTest : public LevelTest {
protected:
    // Week 0 holds just the tutorial, week 1 holds a, b and c, and week 2 holds d. Rows below lean
    // on this: song index 1 is "a" because the tutorial has index 0.
    FiltersTest() { Start(Catalogue("start: tutorial; w1: a b c; w2: d")); }

    static FilterRef Read(const std::string& json) {
        FilterRef filter;
        Result read = FromJson(json, filter);
        // An expectation, not an assertion: the test goes on, and the log has the JSON and the
        // parser's message before the caller uses the result.
        EXPECT_TRUE(read && filter) << json << ": " << read.error;
        return filter;
    }

    static bool IsMet(const FilterRef& filter, const MatchRecord& record) {
        // The activity gets a copy of its own, so a test may go on changing its record between
        // calls.
        return filter->IsSatisfiedBy(SongEndActivityData{std::make_shared<MatchRecord>(record)});
    }

    static MatchRecord Play(const char* song, int week, GameMode mode = GameMode::FreePlay) {
        MatchRecord record;
        record.SongId = song;
        record.Week = week;
        // Week 1 becomes "w1", as the catalogue names it. Week 0 is called "start" there, so this
        // scheme fits weeks 1 and 2 only.
        record.WeekId = Join("w", week);
        record.AssignGameMode(mode);
        return record;
    }
};

TEST_F(FiltersTest, EachFilterLooksAtOneThingOfAPlay) {
    MatchRecord play = Play("b", 1);
    play.Score = 5000;
    // Two misses lie between the rows: they meet "fewer than 3" and fail "fewer than 2".
    play.MissCount = 2;
    play.Accuracy = 87.5;
    // The limit itself is outside: 9 meets a rating of 10 but not one of 9.
    play.TopPercent = 9;
    play.Difficulty = DifficultMode::hard;
    // What counts is how many different lanes were pressed, here two, and a limit of 2 still
    // allows that.
    play.PressedLanes = {0, 3};
    // One minute before 23:00 shows that the last hour counts in full: 22:59 is within "from 20 to
    // 22" and outside "from 23 to 24".
    play.Date = *DateTime::Parse("2026-05-30 22:59"); // a Saturday

    // The description belongs to the filter and doesn't depend on the play. An empty MissFilter
    // acts like a totalMiss of 1, that is, no miss at all. CombinedFilter needs each part, so the
    // limit of 3 lanes can't be what fails it unless that filter says no; MultipleFilter with OR
    // is content with one, as two lanes make up for two misses. Without targets it is never met,
    // rather than met by default.
    struct {
        const char* filter;
        bool isMet;
        const char* description;
    } const cases[] = {
        {R"({"MissFilter": {"totalMiss": 3}})", true, "Fewer than 3 misses"},
        {R"({"MissFilter": {"totalMiss": 2}})", false, "Fewer than 2 misses"},
        {R"({"MissFilter": {}})", false, "No miss"},
        {R"({"MissFilter": {"totalMiss": 1}})", false, "No miss"},
        {R"({"ScoreFilter": {"score": 5000, "compareModes": "EQUALS"}})", true, "Score <color=#FF0000>=</color> 5,000"},
        {R"({"AccuracyFilter": {"accuracy": 90, "compareModes": "MORE_THAN"}})", false, "More than 90% accuracy"},
        {R"({"AccuracyFilter": {"accuracy": 87.4, "compareModes": "MORE_THAN"}})", true, "More than 87.4% accuracy"},
        {R"({"TopPercentFilter": {"rating": 10}})", true, "Get into 10% of top players"},
        {R"({"TopPercentFilter": {"rating": 9}})", false, "Get into 9% of top players"},
        {R"({"MaxTopPercentFilter": {}})", false, "Get into 1% of top players"},
        {R"({"SongFilter": {"targetSpecificSong": true, "songId": "b"}})", true, "Play B song"},
        {R"({"SongFilter": {"targetSpecificSong": true, "songId": "gone"}})", false, "Play gone song"},
        {R"({"SongFilter": {"songIndex": 1}})", false, "Play A song"},
        {R"({"WeekFilter": {"week": 1}})", true, "Play at 1st week"},
        {R"({"WeekFilter": {"week": 22}})", false, "Play at 22th week"},
        {R"({"WeekFilter": {"useWeekId": true, "weekId": "w2"}})", false, "Play at Heron week"},
        {R"({"GameModeFilter": {"gameMode": "StoryMode", "playedInMode": false}})", true,
         "Finish song in <color=#00FF00>Story</color> mode"},
        {R"({"DifficultyModeFilter": {"difficultMode": "hard"}})", true, "Play in Hard mode"},
        {R"({"LimitLaneFilter": {"limitLane": 2}})", true, "Only press on 2 lanes"},
        {R"({"PlayAtDayOfWeekFilter": {"dayOfWeek": "Saturday", "fromHour": 20, "toHour": 22}})", true,
         "Playing from 20 to 22 on Saturday"},
        {R"({"PlayAtDayOfWeekFilter": {"dayOfWeek": "Saturday", "fromHour": 23, "toHour": 24}})", false,
         "Playing from 23 to 24 on Saturday"},
        {R"({"ActionEventFilter": {"eventId": "bell"}})", false, "Hit bell"},
        {R"({"CombinedFilter": {"filters": [{"MissFilter": {"totalMiss": 3}}, {"LimitLaneFilter": {"limitLane": 3}}]}})", false,
         "Fewer than 3 misses & Only press on 3 lanes"},
        {R"({"MultipleFilter": {"ConditionMode": "OR", "targets": [{"MissFilter": {}}, {"LimitLaneFilter": {"limitLane": 2}}]}})",
         true, "No miss or Only press on 2 lanes"},
        {R"({"MultipleFilter": {}})", false, ""},
    };

    // Names are derived from ids so that descriptions show where they come from: "b" reads as "B",
    // while "gone", which the catalogue lacks, stays as its bare id. Week 2 is described by its
    // singer.
    for (auto& song : Catalogue::ins->listAllSong) {
        song->songName = TextUtility::UpperCase(song->id);
        song->singer = song->week == 2 ? "Heron" : "Badger";
    }
    for (auto& c : cases) {
        FilterRef filter = Read(c.filter);
        EXPECT_EQ(IsMet(filter, play), c.isMet) << c.filter;
        EXPECT_EQ(filter->Description(), c.description);
        // The same numbers in a MatchProgressActivityData satisfy no row, so the kind of activity
        // decides before the values do.
        EXPECT_FALSE(filter->IsSatisfiedBy(MatchProgressActivityData{std::make_shared<MatchRecord>(play)})) << c.filter;
    }
    // The bell filter failed on the finished song above; it answers to an animation's event with
    // the same id.
    EXPECT_TRUE(Read(R"({"ActionEventFilter": {"eventId": "bell"}})")->IsSatisfiedBy(AnimationActionActivityData{{"bell"}}));
    // The first target has no singer or week to offer, so the keywords must be filled by the
    // second one, and each place where ~singer~ stands is replaced.
    EXPECT_EQ(Read(R"({"MultipleFilter": {"targets": [{"LimitLaneFilter": {}}, {"WeekFilter": {"week": 2}}]}})")
                  ->ReplaceKeywords("~singer~, week ~week~ and ~singer~"),
              "Heron, week 2 and Heron");
}

// Broken means that the rest of the song can't mend it, which differs from not being met at the
// moment. A score of 100 may still pass 500 and a health of 12 may still fall below 9, so neither
// is broken; a longest combo of 12 never shrinks below 9, so that one is.
TEST_F(FiltersTest, AChallengeKnowsWhenItIsBroken) {
    MatchRecord play = Play("a", 1);
    play.MissCount = 2;
    play.Score = 100;
    play.Accuracy = 87.5;
    play.PressedLanes = {3, 0, 1};
    // Combo and health share a value and a limit, so their rows differ only by whether the number
    // can still go down.
    play.LongestCombo = play.Health = 12;

    // The colour tells whether the condition holds now, green or red, and so red may stand beside
    // an unbroken one. An OrFilter is broken only when none of its choices is left: an empty
    // choice keeps it alive, but an empty collection has nothing to keep. Choices without text add
    // no "or" line.
    struct {
        const char* condition;
        bool isBroken;
        const char* status;
    } const cases[] = {
        {R"({"MissFilter": {"totalMiss": 2}})", true, "<color=#FF0000>Fewer than 2 misses: 2</color>"},
        {R"({"MissFilter": {"totalMiss": 3}})", false, "<color=#00FF00>Fewer than 3 misses: 2</color>"},
        {R"({"MissFilter": {"totalMiss": 2, "compareModes": "EQUALS"}})", false, "<color=#00FF00>Miss = 2: 2</color>"},
        {R"({"MissFilter": {"totalMiss": 1, "compareModes": "EQUALS"}})", true, "<color=#FF0000>Miss = 1: 2</color>"},
        {R"({"ScoreFilter": {"score": 500, "compareModes": "MORE_THAN"}})", false,
         "<color=#FF0000>More than 500 points: 100</color>"},
        {R"({"AccuracyFilter": {"accuracy": 80}})", false, "<color=#FF0000>Accuracy < 80%: 87.5%</color>"},
        {R"({"ComboFilter": {"combo": 9}})", true, "<color=#FF0000>Combo < 9: 12</color>"},
        {R"({"HealthFilter": {"health": 9}})", false, "<color=#FF0000>Health < 9: 12</color>"},
        {R"({"LimitLaneFilter": {"limitLane": 2}})", true, "<color=#FF0000>Only press on 2 lanes: 3</color>"},
        {R"({"CombinedFilter": {"filters": [{"DifficultyModeFilter": {}}, {"MissFilter": {"totalMiss": 2}}]}})", true,
         "<color=#FF0000>Fewer than 2 misses: 2</color>"},
        {R"({"OrFilter": {"orCollection": [{"filters": [{"MissFilter": {"totalMiss": 2}}]}, {}]}})", false,
         "<color=#FF0000>Fewer than 2 misses: 2</color>"},
        {R"({"OrFilter": {"orCollection": [{"filters": [{"MissFilter": {"totalMiss": 2}}]},
            {"filters": [{"ComboFilter": {"combo": 13}}]}]}})",
         false, "<color=#FF0000>Fewer than 2 misses: 2</color>\nor\n<color=#00FF00>Combo < 13: 12</color>"},
        {R"({"OrFilter": {}})", true, ""},
    };

    for (auto& c : cases) {
        FilterRef filter = Read(c.condition);
        // A cast to a reference throws std::bad_cast if the filter can't serve as a condition,
        // which fails the test.
        auto& condition = dynamic_cast<IChallengeCondition&>(*filter);
        EXPECT_EQ(condition.IsBrokenBy(play), c.isBroken) << c.condition;
        EXPECT_EQ(condition.GetLiveText(play), c.status);
    }
}

TEST_F(FiltersTest, CountsStayAndStopAtTheirGoal) {
    const char* stored = R"({"NoneVolatineCountableFilter": {"count": 2, "targets": [{"MissFilter": {"totalMiss": 1}}]}})";
    MatchRecord clean = Play("a", 1), clumsy = clean;
    clumsy.MissCount = 1;
    // The JSON holds no achievement id, and without one the count has no name to be kept under:
    // the play isn't accepted and an error is logged.
    EXPECT_FALSE(IsMet(Read(stored), clean));
    EXPECT_NE(errors.find("id is not assigned"), std::string::npos);
    // Each pass has a clumsy play and a clean one. The clean ones bring the stored count to 1, 2
    // and 3, and only reaching the goal of 2 satisfies the filter. The second pass also proves
    // that a clumsy play doesn't set the count back, or it would still be 1.
    for (bool isReached : {false, true, false}) {
        FilterRef filter = Read(stored); // read anew, as in another run of the game
        filter->achievementId = "clean";
        EXPECT_FALSE(IsMet(filter, clumsy));
        EXPECT_EQ(IsMet(filter, clean), isReached);
    }
    // This one shares the id "clean" on purpose: its own count goes from 3 to 4, while the stored
    // counter must keep the 3 that the loop left.
    FilterRef brief =
        Read(R"({"VolatineCountableFilter": {"count": 9, "currentCount": 3, "targets": [{"MissFilter": {"totalMiss": 1}}]}})");
    brief->achievementId = "clean";
    IsMet(brief, clean);
    EXPECT_EQ(brief->Progress().Current, 4);
    EXPECT_EQ(AchievementStorage::GetCounter("clean"), 3);
}

TEST_F(FiltersTest, AWeekOfTheStoryCountsWhenTheLastPlayOfEachSongWasGoodEnough) {
    level->SetGameMode(GameMode::StoryMode);
    // Both filters see the same plays; only the first cares about misses, so comparing them
    // separates a cleared week from a clean one.
    FilterRef clean = Read(R"({"StoryModeWeekFilter": {"weekFilter": {"week": 1}, "missFilter": {"totalMiss": 1}}})");
    FilterRef cleared = Read(R"({"StoryModeWeekFilter": {"weekFilter": {"week": 1}}})");
    // Gives two digits, the clean filter's answer and then the cleared one's: "01" is a week
    // finished with misses somewhere in it. Both filters are asked on each call, so both see each
    // play.
    auto play = [&](const char* song, int misses, GameMode mode = GameMode::StoryMode) {
        MatchRecord record = Play(song, 1, mode);
        record.MissCount = misses;
        // Only "c", the last song of week 1, ends the week.
        record.IsClearWeek = *song == 'c';
        return Join(IsMet(clean, record), IsMet(cleared, record));
    };
    EXPECT_EQ(play("a", 0), "00");
    EXPECT_EQ(play("b", 3), "00");
    EXPECT_EQ(play("c", 0), "01");
    // A clean free play of "b" doesn't make up for its three misses in the story, so the next "c"
    // still gives "01".
    EXPECT_EQ(play("b", 0, GameMode::FreePlay), "00");
    EXPECT_EQ(play("c", 0), "01");
    EXPECT_EQ(play("b", 0), "00");
    // The week's stored songs may include one that the catalogue no longer has. It must neither
    // count for a missing song nor stop the week from being complete.
    AchievementStorage::AddNoMissSong(1, "no-longer-there");
    EXPECT_EQ(play("c", 0), "11");
    // Week 0 has a single song, so its first clean play completes it, here without a weekFilter.
    MatchRecord first = Play("tutorial", 0, GameMode::StoryMode);
    first.IsClearWeek = true;
    EXPECT_TRUE(IsMet(Read(R"({"StoryModeWeekFilter": {"missFilter": {"totalMiss": 1}}})"), first));
}

TEST_F(FiltersTest, MistakesAreNamed) {
    // An unknown filter, a word in place of a number, a bare string in place of an object, and a
    // nameless filter inside a list, whose failure must reach the outermost result.
    for (const char* wrong : {R"({"NoFilter": {}})", R"({"MissFilter": {"totalMiss": "many"}})", R"("MissFilter")",
                              R"({"CombinedFilter": {"filters": [{}]}})"}) {
        FilterRef filter;
        EXPECT_FALSE(FromJson(wrong, filter)) << wrong;
    }
}
