#pragma once
#include "progression/achievements/filters/CompositeFilter.h"
#include "progression/achievements/filters/IChallengeCondition.h"

// All of several filters. While a song is played, only those that can be judged before its end matter; one that is broken breaks
// the whole.
class CombinedFilter : public CompositeFilter, public IChallengeCondition {
public:
    bool IsSatisfiedBy(const ActivityContext& activity) override { return IsEachSatisfiedBy(activity); }
    bool IsBrokenBy(const MatchRecord& record) const override;
    std::string GetLiveText(const MatchRecord& record) const override;
    std::string GetResultText(const MatchRecord& record) const override;
    void Describe(Fields& fields) { fields("filters", targets); }
};

// At least one of several combinations. Broken only when all of them are.
class OrFilter : public BaseAchievementFilter, public IChallengeCondition {
public:
    std::vector<CombinedFilter> orCollection;

    bool IsSatisfiedBy(const ActivityContext& activity) override;
    std::string Description() const override;
    bool IsBrokenBy(const MatchRecord& record) const override;
    std::string GetLiveText(const MatchRecord& record) const override;
    std::string GetResultText(const MatchRecord& record) const override;
    void Describe(Fields& fields) { fields(FIELD(orCollection)); }
};
