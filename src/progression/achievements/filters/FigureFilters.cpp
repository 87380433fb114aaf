#include "progression/achievements/filters/FigureFilters.h"
#include "core/text/TextTranslator.h"
#include "engine/Log.h"

FILTER(ScoreFilter);
FILTER(PerfectFilter);
FILTER(GoodFilter);
FILTER(CoolFilter);
FILTER(MissFilter);
FILTER(ComboFilter);
FILTER(HealthFilter);
FILTER(AccuracyFilter);

ScoreFilter::ScoreFilter() : FigureFilter(&MatchRecord::Score, "score", [] { return Translated("Score"); }) {}
PerfectFilter::PerfectFilter() : FigureFilter(&MatchRecord::PerfectCount, "perfect", [] { return Translated("Perfect"); }) {}
GoodFilter::GoodFilter() : FigureFilter(&MatchRecord::GoodCount, "good", [] { return Translated("Good"); }) {}
CoolFilter::CoolFilter() : FigureFilter(&MatchRecord::CoolCount, "cool", [] { return Translated("Cool"); }) {}
ComboFilter::ComboFilter() : FigureFilter(&MatchRecord::LongestCombo, "combo", [] { return Translated("Combo"); }) {}
HealthFilter::HealthFilter() : FigureFilter(&MatchRecord::Health, "health", [] { return Translated("Health"); }) {}
AccuracyFilter::AccuracyFilter() : FigureFilter(&MatchRecord::Accuracy, "accuracy", [] { return Translated("Accuracy"); }) {}
MissFilter::MissFilter(int fewerThan) : FigureFilter(&MatchRecord::MissCount, "totalMiss", [] { return Translated("Miss"); }) {
    target = fewerThan;
}
std::string MissFilter::Description() const { return target < 1 ? Translated("No miss") : FigureFilter::Description(); }

template <class N> bool FigureFilter<N>::IsBrokenBy(const MatchRecord& record) const {
    if (compareModes == CompareMode::MORE_THAN) return false;
    return record.*figure > target || (compareModes == CompareMode::LESS_THAN && record.*figure == target);
}
template <class N> std::string FigureFilter<N>::Description() const {
    return Join(label(), " ", GetComparisonSymbol(compareModes, TextColorCodes::Red), " ", target);
}
template <class N> std::string FigureFilter<N>::Status(const MatchRecord& record, const char* unit) const {
    return Join("<color=", Fits(record) ? TextColorCodes::Green : TextColorCodes::Red, ">", label(), " ",
                GetComparisonSymbol(compareModes), " ", target, unit, ": ", record.*figure, unit, "</color>");
}
template class FigureFilter<int>;
template class FigureFilter<float>;
