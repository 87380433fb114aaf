/*
 * Fills the result of a play with made-up values, so that code which reads it has something to
 * work on without a song being played.
 */
#include "match/DataTransaction.h"
#include "songs/SongSeries.h"

COMPONENT(DataTransaction, Component);

void DataTransaction::InitDataForTestCase() {
    // Assigns only the PlayCounts part, and comes first because the record below copies its
    // counts.
    static_cast<PlayCounts&>(*this) = {100, 212, 123, 121, 121};
    gameResult = GameResult::WIN;
    ratingLevel = RatingLevel::Good;
    isNewBest = true;
    coinBonus = 100;
    xCoinTimes = 1;

    MatchRecord record;
    record.Score = 123;
    record.PerfectCount = perfectCount;
    record.GoodCount = goodCount;
    record.CoolCount = coolCount;
    record.MissCount = missCount;
    record.Accuracy = 60;
    record.Date = DateTime::Now();
    record.Difficulty = DifficultMode::normal;
    record.SongId = record.WeekId = "1";
    record.Week = 1;
    record.IsClearWeek = true;
    matchRecorder = std::make_shared<MatchRecord>(record);
    // Without a running series, the score stands in the record alone.
    if (auto& series = SongSeries::ins) series->currentScore = record.Score;
}
