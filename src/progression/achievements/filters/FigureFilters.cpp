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

ScoreFilter::ScoreFilter() : FigureFilter([] { return Translated("Score"); }, &MatchRecord::Score) {}
PerfectFilter::PerfectFilter() : FigureFilter([] { return Translated("Perfect"); }, &MatchRecord::PerfectCount) {}
GoodFilter::GoodFilter() : FigureFilter([] { return Translated("Good"); }, &MatchRecord::GoodCount) {}
CoolFilter::CoolFilter() : FigureFilter([] { return Translated("Cool"); }, &MatchRecord::CoolCount) {}
ComboFilter::ComboFilter() : FigureFilter([] { return Translated("Combo"); }, &MatchRecord::LongestCombo) {}
HealthFilter::HealthFilter() : FigureFilter([] { return Translated("Health"); }, &MatchRecord::Health) {}
AccuracyFilter::AccuracyFilter() : FigureFilter([] { return Translated("Accuracy"); }, &MatchRecord::Accuracy) {}
MissFilter::MissFilter(int fewerThan) : FigureFilter([] { return Translated("Miss"); }, &MatchRecord::MissCount) {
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
