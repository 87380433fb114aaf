#pragma once
#include "core/util/CompareMode.h"
#include "progression/achievements/filters/CompositeFilter.h"

// Counts the activities that fit all targets, and compares the number with `count`. Must stand directly among an achievement's
// filters: inside another one it wouldn't know the achievement's id.
class BaseCountableFilter : public CompositeFilter {
public:
    int count = 0; // number with which the activities' count is compared
    CompareMode compareModes = CompareMode::EQUALS;

    bool IsSatisfiedBy(const ActivityContext& activity) override;
    FilterProgress Progress() const override { return {GetCurrentCount(), count}; }
    std::string Description() const override;

protected:
    void Describe(Fields& fields) { fields(FIELD(count))(FIELD(compareModes))(FIELD(targets)); }

private:
    virtual void IncreaseCount() = 0;
    virtual int GetCurrentCount() const = 0;
};

// Counts anew in each run of the game.
class VolatineCountableFilter : public BaseCountableFilter {
public:
    int currentCount = 0;

    void Describe(Fields& fields) {
        BaseCountableFilter::Describe(fields);
        fields(FIELD(currentCount));
    }

private:
    void IncreaseCount() override { currentCount++; }
    int GetCurrentCount() const override { return currentCount; }
};

// Counts over all runs of the game. Two such filters in the same achievement share their count.
class NoneVolatineCountableFilter : public BaseCountableFilter {
public:
    void Describe(Fields& fields) { BaseCountableFilter::Describe(fields); }

private:
    void IncreaseCount() override;
    int GetCurrentCount() const override;
};
