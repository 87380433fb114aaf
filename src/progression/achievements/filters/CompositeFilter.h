#pragma once
#include "progression/achievements/filters/BaseAchievementFilter.h"

// The base of filters that contain others and take keywords and icon from them.
class CompositeFilter : public BaseAchievementFilter {
public:
    std::vector<FilterRef> targets;

    std::string Description() const override;
    bool AsksForAccuracy() const override;
    bool AsksForLanes() const override;
    std::string ReplaceKeywords(std::string text) const override;
    Asset<Sprite> Icon() const override; // icon of the first target that has one

protected:
    bool IsEachSatisfiedBy(const ActivityContext& activity) const; // stops at the first target that doesn't fit
    bool IsAnySatisfiedBy(const ActivityContext& activity) const;  // stops at the first target that fits
};

// All targets fit, or any one of them.
class MultipleFilter : public CompositeFilter {
public:
    enum EnableConditionMode : int { AND, OR };
    EnableConditionMode ConditionMode = AND;

    bool IsSatisfiedBy(const ActivityContext& activity) override;
    std::string Description() const override;
    void Describe(Fields& fields) { fields(FIELD(ConditionMode))(FIELD(targets)); }
};
