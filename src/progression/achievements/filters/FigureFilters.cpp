/*
 * Defines filters that compare one number of a MatchRecord with a target. Each constructor gives
 * the template a pointer to the record's member, the field name used in content, a label and
 * English sentences. From these the template derives the judgement during play and the texts,
 * which use a sentence if there is one for the comparison and otherwise label, sign and number.
 */
#include "progression/achievements/filters/FigureFilters.h"
#include "core/text/TextTranslator.h"
#include "core/util/TextUtility.h"
#include "engine/Log.h"

FILTER(ScoreFilter);
FILTER(PerfectFilter);
FILTER(GoodFilter);
FILTER(CoolFilter);
FILTER(MissFilter);
FILTER(ComboFilter);
FILTER(HealthFilter);
FILTER(AccuracyFilter);

// The label is a function, so it is translated when a text is built and not when the filter is
// constructed.
ScoreFilter::ScoreFilter()
    : FigureFilter(
          &MatchRecord::Score, "score", [] { return Translated("Score"); }, "More than {0} points") {}

PerfectFilter::PerfectFilter()
    : FigureFilter(
          &MatchRecord::PerfectCount, "perfect", [] { return Translated("Perfect"); }, "More than {0} perfect hits") {}

GoodFilter::GoodFilter()
    : FigureFilter(
          &MatchRecord::GoodCount, "good", [] { return Translated("Good"); }, "More than {0} good hits") {}

// The first sentence, for MORE_THAN, is left empty here, so that comparison is written with label,
// sign and number.
CoolFilter::CoolFilter()
    : FigureFilter(
          &MatchRecord::CoolCount, "cool", [] { return Translated("Cool"); }, "", "Fewer than {0} cool hits") {}

ComboFilter::ComboFilter()
    : FigureFilter(
          &MatchRecord::LongestCombo, "combo", [] { return Translated("Combo"); }, "A combo of more than {0}") {}

HealthFilter::HealthFilter()
    : FigureFilter(
          &MatchRecord::Health, "health", [] { return Translated("Health"); }, "End with more than {0} health") {}

AccuracyFilter::AccuracyFilter()
    : FigureFilter(
          &MatchRecord::Accuracy, "accuracy", [] { return Translated("Accuracy"); }, "More than {0}% accuracy") {}

// The argument is only a starting value: a target read from content under "totalMiss" replaces it.
MissFilter::MissFilter(int fewerThan)
    : FigureFilter(
          &MatchRecord::MissCount, "totalMiss", [] { return Translated("Miss"); }, "", "Fewer than {0} misses") {
    target = fewerThan;
}

std::string MissFilter::Sentence() const {
    // LESS_THAN 1 and EQUALS 0 both allow no miss at all, so they share one wording.
    bool isNone = target < 1 || (target == 1 && compareModes == CompareMode::LESS_THAN);
    return isNone ? Translated("No miss") : FigureFilter::Sentence();
}

template <class N> bool FigureFilter<N>::IsBrokenBy(const MatchRecord& record) const {
    // A figure that only grows can still get above the target, so this goal stays open until the
    // end.
    if (compareModes == CompareMode::MORE_THAN) return false;
    // Above the target the goal is lost; exactly at it, only for LESS_THAN. With target 5,
    // LESS_THAN breaks at 5 and EQUALS at 6.
    return record.*figure > target || (compareModes == CompareMode::LESS_THAN && record.*figure == target);
}

// The overloads let the template write either type of figure: whole numbers with thousands
// separators, percentages as decimals.
static std::string Written(int figure) { return TextUtility::FormatThousands(figure); }
static std::string Written(float percent) { return TextUtility::FormatDecimal(percent); }

template <class N> std::string FigureFilter<N>::Sentence() const {
    const char* sentence = compareModes == CompareMode::MORE_THAN ? more : compareModes == CompareMode::LESS_THAN ? fewer : "";
    // Tests the first character, so a missing sentence has to be "" and not null. The empty result
    // tells the callers to build their own wording.
    return *sentence ? TextUtility::FillIn(Translated(sentence), {Written(target)}) : "";
}

template <class N> std::string FigureFilter<N>::Description() const {
    std::string sentence = Sentence();
    return sentence.empty() ? Join(label(), " ", GetComparisonSymbol(compareModes, TextColorCodes::Red), " ", Written(target))
                            : sentence;
}

// The colour follows Fits at this moment: a MORE_THAN goal stays red until it is reached, a
// LESS_THAN goal is green until it breaks. With "Fewer than 3 misses" and one miss, the line is
// green and ends in 1. The unit follows the target only in the wording without a sentence, as a
// sentence brings its own.
template <class N> std::string FigureFilter<N>::Status(const MatchRecord& record, const char* unit) const {
    std::string asked = Sentence();
    if (asked.empty()) asked = Join(label(), " ", GetComparisonSymbol(compareModes), " ", Written(target), unit);
    return Join("<color=", Fits(record) ? TextColorCodes::Green : TextColorCodes::Red, ">", asked, TranslatedIfKnown(": "),
                Written(record.*figure), unit, "</color>");
}
// The template's members are defined in this source file, so each figure type in use has to be
// instantiated here.
template class FigureFilter<int>;
template class FigureFilter<float>;
