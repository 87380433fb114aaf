/*
 * Checks the figures that are worked out from a match: accuracy, clear percent, top percent, the
 * short text and the rating, then the text form of a MatchRecord and the result that
 * DataTransaction holds. The table feeds one row of counts through the functions in turn, as the
 * rating needs the clear percent and the text.
 */
#include "engine/EngineTest.h"
#include "match/DataTransaction.h"

TEST(PlayCountsTest, FiguresFollowFromTheCounts) {
    struct {
        PlayCounts counts; // perfect, good, cool, bad, missed
        // A perfect note weighs 100, a good one 75, a cool one 50, a bad one 25 and a missed one
        // 0. The mean is cut to two decimals, not rounded: 6 perfect and 1 good give 675 / 7 =
        // 96.428, so 96.42.
        float accuracy;
        // Bad and missed notes don't count as cleared, and the percent is cut, too: 2 of 3 give
        // 66.
        int clear, top; // the last when as many notes have passed
        const char* text;
        RatingLevel rating;
    } const cases[] = {
        {{0, 0, 0, 0, 0}, 100, 0, 1, "?", RatingLevel::Bad},
        {{7, 0, 0, 0, 0}, 100, 100, 1, "SFC", RatingLevel::PerfectGold},
        {{6, 1, 0, 0, 0}, 96.42f, 100, 1, "GFC", RatingLevel::Perfect},
        {{9, 0, 0, 1, 0}, 92.5f, 90, 1, "FC", RatingLevel::Excellent},
        {{1, 1, 0, 0, 1}, 58.33f, 66, 66, "SDCB", RatingLevel::Good},
        {{0, 0, 81, 0, 9}, 45, 90, 99, "SDCB", RatingLevel::Excellent},
        {{100, 0, 0, 0, 10}, 90.9f, 90, 1, "Clear", RatingLevel::Excellent},
        {{70, 0, 0, 0, 30}, 70, 70, 25, "Clear", RatingLevel::Great},
        {{49, 0, 0, 51, 0}, 61.75f, 49, 52, "FC", RatingLevel::Bad},
        {{200000, 0, 0, 0, 1}, 99.99f, 99, 1, "SDCB", RatingLevel::Excellent},
    };

    for (auto& c : cases) {
        SCOPED_TRACE(Join(c.counts.perfectCount, " ", c.counts.goodCount, " ", c.counts.coolCount, " ", c.counts.badCount));
        float accuracy = c.counts.GetAccuracy();
        EXPECT_FLOAT_EQ(accuracy, c.accuracy);
        EXPECT_EQ(c.counts.ClearPercent(), c.clear);
        EXPECT_EQ(GetTopPercent(accuracy, c.counts.GetPerfectPercent(c.counts.TotalNote())), c.top);
        EXPECT_EQ(c.counts.GetRatingFC(), c.text);
        EXPECT_EQ(GetRatingLevel(c.clear, c.text, true), c.rating);
        EXPECT_EQ(GetRatingLevel(c.clear, c.text, false), RatingLevel::Bad);
    }
    EXPECT_EQ(GetTopPercent(60, 20), 70);
}

TEST(MatchRecordTest, TellsWhatWasPlayed) {
    MatchRecord record;
    for (int lane : {2, 2, 0, 2}) record.AddPressedLane(lane);
    // A lane is listed once, in the order of first presses.
    EXPECT_EQ(record.PressedLanes, (std::vector{2, 0}));
    record.AssignGameMode(GameMode::TwoBopster);
    record.Date = DateTime::Of({2026, 6, 1, 12});
    record.SongId = "rain";
    record.Accuracy = 58.33f;
    EXPECT_EQ(record.ToString(), "accuracy: 58.33, miss 0, rating 0, date 06/01/2026 12:00:00, difficulty easy, week 0, "
                                 "game mode TwoBopster, clear week False, song id rain, pressed lane 2, try week False");
}

class DataTransactionTest : public EngineTest {};

TEST_F(DataTransactionTest, KnowsWhetherASongWasPlayed) {
    DataTransaction* last = DataTransaction::Instance();
    EXPECT_TRUE(last->IsDefault());
    last->matchRecorder = std::make_shared<MatchRecord>();
    last->gameResult = GameResult::CHALLENGE_BROKEN;
    // A broken challenge is neither a win nor the untouched state.
    EXPECT_FALSE(last->IsWin() || last->IsDefault());
    last->InitDataForTestCase();
    EXPECT_TRUE(last->IsWin());
    EXPECT_EQ(last->ClearPercent(), 64);
    EXPECT_EQ(last->matchRecorder->Accuracy, 60);
}
