/*
 * Joins filters by "and" and "or" so that they can be judged while a song is played.
 * CombinedFilter passes the record to those of its targets that are challenge conditions, and
 * OrFilter asks its CombinedFilters, the ways, in turn. Live and result texts are collected along
 * the same path, one line for each condition and a translated "or" between ways.
 */
#include "progression/achievements/filters/CombinedFilter.h"
#include "core/text/TextTranslator.h"
#include "engine/Log.h"
#include <algorithm>

FILTER(CombinedFilter);
FILTER(OrFilter);

// Filters that aren't conditions are left out. The pointers are borrowed from the filters and must
// not outlive them.
static std::vector<const IChallengeCondition*> ConditionsAmong(const std::vector<FilterRef>& filters) {
    std::vector<const IChallengeCondition*> conditions;
    for (auto& filter : filters)
        if (auto* condition = dynamic_cast<const IChallengeCondition*>(filter.get())) conditions.push_back(condition);
    return conditions;
}

// An empty text is dropped together with its separator: "", "A" and "B" give "A", a line break and
// "B".
template <class Items, class Tell> static std::string Lines(const Items& items, Tell tell, const std::string& between = "\n") {
    std::string all;
    for (auto& item : items)
        if (std::string text = tell(item); !text.empty()) all += Join(all.empty() ? "" : between, text);
    return all;
}

template <class Tell> static std::string Ways(const std::vector<CombinedFilter>& ways, Tell tell) {
    return Lines(ways, tell, Join("\n", Translated("or"), "\n"));
}

// Without any condition among the targets this is false, so such a combination is not broken
// during the song.
bool CombinedFilter::IsBrokenBy(const MatchRecord& record) const {
    return std::ranges::any_of(ConditionsAmong(targets), [&record](auto* condition) { return condition->IsBrokenBy(record); });
}

std::string CombinedFilter::GetLiveText(const MatchRecord& record) const {
    return Lines(ConditionsAmong(targets), [&record](auto* condition) { return condition->GetLiveText(record); });
}

std::string CombinedFilter::GetResultText(const MatchRecord& record) const {
    return Lines(ConditionsAmong(targets), [&record](auto* condition) { return condition->GetResultText(record); });
}

// Stops at the first way that fits; filters in later ways are not asked about this activity.
bool OrFilter::IsSatisfiedBy(const ActivityContext& activity) {
    return std::ranges::any_of(orCollection, [&activity](auto& way) { return way.IsSatisfiedBy(activity); });
}

std::string OrFilter::Description() const {
    return Ways(orCollection, [](auto& way) { return way.Description(); });
}

// A single way that can still succeed keeps the whole alive. With no ways at all this is true, in
// line with IsSatisfiedBy, which is false then.
bool OrFilter::IsBrokenBy(const MatchRecord& record) const {
    return std::ranges::all_of(orCollection, [&record](auto& way) { return way.IsBrokenBy(record); });
}

std::string OrFilter::GetLiveText(const MatchRecord& record) const {
    return Ways(orCollection, [&record](auto& way) { return way.GetLiveText(record); });
}

std::string OrFilter::GetResultText(const MatchRecord& record) const {
    return Ways(orCollection, [&record](auto& way) { return way.GetResultText(record); });
}
