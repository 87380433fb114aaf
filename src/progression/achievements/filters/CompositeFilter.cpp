/*
 * Lets a filter stand for a list of others. Questions about accuracy and lanes are answered by yes
 * if one target says yes, keywords run through all targets in turn, and the icon is the first one
 * found. MultipleFilter chooses between "and" and "or" for both its check and its description,
 * using the shared helpers.
 */
#include "progression/achievements/filters/CompositeFilter.h"
#include "core/text/TextTranslator.h"
#include "engine/Log.h"
#include <algorithm>

FILTER(MultipleFilter);

static std::string Enumerate(const std::vector<FilterRef>& targets, const std::string& between) {
    std::string all;
    for (auto& target : targets) all += Join(all.empty() ? "" : between, target->Description());
    return all;
}

std::string CompositeFilter::Description() const { return Enumerate(targets, " & "); }

bool CompositeFilter::AsksForAccuracy() const {
    return std::ranges::any_of(targets, [](auto& target) { return target->AsksForAccuracy(); });
}

bool CompositeFilter::AsksForLanes() const {
    return std::ranges::any_of(targets, [](auto& target) { return target->AsksForLanes(); });
}

// Each target works on the text that the one before it returned, so their order can affect the
// result.
std::string CompositeFilter::ReplaceKeywords(std::string text) const {
    for (auto& target : targets) text = target->ReplaceKeywords(std::move(text));
    return text;
}

Asset<Sprite> CompositeFilter::Icon() const {
    for (auto& target : targets)
        if (auto icon = target->Icon()) return icon;
    return nullptr;
}

// Since the check stops early, targets behind a failing one don't see the activity. This matters
// for filters that count their calls: they should stand last to count only what the others accept.
// An empty list gives true.
bool CompositeFilter::IsEachSatisfiedBy(const ActivityContext& activity) const {
    return std::ranges::all_of(targets, [&activity](auto& target) { return target->IsSatisfiedBy(activity); });
}

bool CompositeFilter::IsAnySatisfiedBy(const ActivityContext& activity) const {
    return std::ranges::any_of(targets, [&activity](auto& target) { return target->IsSatisfiedBy(activity); });
}

// Joins the same descriptions with " & " or with the translated "or".
std::string MultipleFilter::Description() const {
    return ConditionMode == AND ? CompositeFilter::Description() : Enumerate(targets, Join(" ", Translated("or"), " "));
}

bool MultipleFilter::IsSatisfiedBy(const ActivityContext& activity) {
    // Without this line, AND would accept every activity when there are no targets.
    if (targets.empty()) return false;
    return ConditionMode == AND ? IsEachSatisfiedBy(activity) : IsAnySatisfiedBy(activity);
}
