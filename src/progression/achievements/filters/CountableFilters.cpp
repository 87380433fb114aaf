/*
 * Counts the activities that fit all targets and compares the new count with the goal. The base
 * class does the check, while the subclasses decide where the number lives: in a member or in
 * AchievementStorage under achievementId, which must be set beforehand.
 */
#include "progression/achievements/filters/CountableFilters.h"
#include "core/storage/AchievementStorage.h"
#include "engine/Log.h"

FILTER(VolatineCountableFilter);
FILTER(NoneVolatineCountableFilter);

bool BaseCountableFilter::IsSatisfiedBy(const ActivityContext& activity) {
    if (achievementId.empty()) {
        LogError("Achievement id is not assigned!");
        return false;
    }
    // An empty target list would otherwise count every activity.
    if (targets.empty() || !IsEachSatisfiedBy(activity)) return false;
    // Counted before comparing: with count 3 and EQUALS, the third fitting activity satisfies the
    // filter and the fourth no longer does.
    IncreaseCount();
    return CompareByOperator(compareModes, GetCurrentCount(), count);
}

std::string BaseCountableFilter::Description() const {
    return Join(CompositeFilter::Description(), " (", GetCurrentCount(), " / ", count, ")");
}

void NoneVolatineCountableFilter::IncreaseCount() { AchievementStorage::IncrementCounter(achievementId); }
int NoneVolatineCountableFilter::GetCurrentCount() const { return AchievementStorage::GetCounter(achievementId); }
