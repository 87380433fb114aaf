#pragma once
#include "progression/achievements/filters/BaseAchievementFilter.h"

// The base of filters that are made of others. Words and picture of its achievement come from them.
class CompositeFilter : public BaseAchievementFilter {
public:
    std::vector<FilterRef> targets;

    std::string Description() const override;
    bool AsksForAccuracy() const override; // one of them does
    bool AsksForLanes() const override;    // likewise
    std::string ReplaceKeywords(std::string text) const override;
    Asset<Sprite> Icon() const override; // the first one that there is

protected:
    bool IsEachSatisfiedBy(const ActivityContext& activity) const; // asks until one isn't
    bool IsAnySatisfiedBy(const ActivityContext& activity) const;  // asks until one is
};

// All of them fit, or any.
class MultipleFilter : public CompositeFilter {
public:
    enum EnableConditionMode : int { AND, OR };
    EnableConditionMode ConditionMode = AND;

    bool IsSatisfiedBy(const ActivityContext& activity) override;
    std::string Description() const override;
    void Describe(Fields& fields) { fields(FIELD(ConditionMode))(FIELD(targets)); }
};
