#pragma once
#include "core/util/CompareMode.h"
#include "progression/achievements/filters/CompositeFilter.h"

// Counts what fits all of its targets, and holds the count against the one that is asked for. It stands directly among the
// filters of an achievement: inside another filter it would not know whose count it is.
class BaseCountableFilter : public CompositeFilter {
public:
    int count = 0; // asked for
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

// Counts as long as the game runs.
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

// Counts from run to run. The count belongs to the achievement: two such filters of one share it.
class NoneVolatineCountableFilter : public BaseCountableFilter {
public:
    void Describe(Fields& fields) { BaseCountableFilter::Describe(fields); }

private:
    void IncreaseCount() override;
    int GetCurrentCount() const override;
};
