#pragma once
#include "progression/achievements/filters/CompositeFilter.h"
#include "progression/achievements/filters/IChallengeCondition.h"

// Several conditions at once. In a challenge those that can tell during the song do; one that is broken breaks them all.
class CombinedFilter : public CompositeFilter, public IChallengeCondition {
public:
    bool IsSatisfiedBy(const ActivityContext& activity) override { return IsEachSatisfiedBy(activity); }
    bool IsBrokenBy(const MatchRecord& record) const override;
    std::string GetLiveText(const MatchRecord& record) const override;
    std::string GetResultText(const MatchRecord& record) const override;
    void Describe(Fields& fields) { fields("filters", targets); }
};

// One way or another: it is broken when all of them are.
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
