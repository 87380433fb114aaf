#pragma once
#include "progression/achievements/filters/IChallengeCondition.h"
#include "progression/achievements/filters/MatchFilter.h"

// The play ranks among the best, by percent of all players. Modes without this ranking never fit.
class TopPercentFilter : public MatchFilter, public IChallengeCondition {
public:
    float rating = 0; // percent; the play has to rank below this

    bool Fits(const MatchRecord& record) const override;
    std::string Description() const override;
    bool AsksForAccuracy() const override { return true; }
    bool IsBrokenBy(const MatchRecord&) const override { return false; } // the rank is known at the end of the song
    std::string GetLiveText(const MatchRecord&) const override { return Status(false); }
    std::string GetResultText(const MatchRecord& record) const override { return Status(Fits(record)); }
    void Describe(Fields& fields) { fields(FIELD(rating)); }

private:
    std::string Status(bool isMet) const;
};

// The play ranks among the best percent.
class MaxTopPercentFilter : public TopPercentFilter {
public:
    MaxTopPercentFilter() { rating = 1; }
    bool Fits(const MatchRecord& record) const override;
    void Describe(Fields&) {}
};
