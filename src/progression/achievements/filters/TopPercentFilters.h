#pragma once
#include "progression/achievements/filters/IChallengeCondition.h"
#include "progression/achievements/filters/MatchFilter.h"

// The play belongs to the best ones, of so many percent of all players. Two on one screen are no measure.
class TopPercentFilter : public MatchFilter, public IChallengeCondition {
public:
    float rating = 0; // only what is below it fits

    bool Fits(const MatchRecord& record) const override;
    std::string Description() const override;
    bool AsksForAccuracy() const override { return true; }
    bool IsBrokenBy(const MatchRecord&) const override { return false; } // only the end tells
    std::string GetLiveText(const MatchRecord&) const override { return Status(false); }
    std::string GetResultText(const MatchRecord& record) const override { return Status(Fits(record)); }
    void Describe(Fields& fields) { fields(FIELD(rating)); }

private:
    std::string Status(bool isMet) const;
};

// As good as it gets.
class MaxTopPercentFilter : public TopPercentFilter {
public:
    MaxTopPercentFilter() { rating = 1; }
    bool Fits(const MatchRecord& record) const override;
    void Describe(Fields&) {}
};
