/*
 * Both filters compare a play's rank, a percentage where lower is better. They also check the mode
 * of the record, so that a figure from a mode without this ranking can't meet the goal.
 */
#include "progression/achievements/filters/TopPercentFilters.h"
#include "core/PlayMode.h"
#include "core/text/TextTranslator.h"
#include "core/util/CompareMode.h"
#include "core/util/TextUtility.h"

FILTER(TopPercentFilter);
FILTER(MaxTopPercentFilter);

static bool IsMeasured(const MatchRecord& record) { return PlayMode::Of(record.GetGameMode()).hasTopPercent; }

// The limit itself is excluded: with a rating of 5, a rank of 4.9 fits and 5 doesn't.
bool TopPercentFilter::Fits(const MatchRecord& record) const { return record.TopPercent < rating && IsMeasured(record); }
// Here the limit is included, so exactly 1 fits.
bool MaxTopPercentFilter::Fits(const MatchRecord& record) const { return record.TopPercent <= 1 && IsMeasured(record); }

std::string TopPercentFilter::Description() const {
    return TextUtility::FillIn(Translated("Get into {0}% of top players"), {TextUtility::FormatDecimal(rating)});
}

std::string TopPercentFilter::Status(bool isMet) const {
    return Join("<color=", isMet ? TextColorCodes::Green : TextColorCodes::Red, ">",
                TextUtility::FillIn(Translated("{0}% of top players"), {TextUtility::FormatDecimal(rating)}), "</color>");
}
