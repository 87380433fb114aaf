#pragma once
#include "core/util/CompareMode.h"
#include "progression/achievements/filters/IChallengeCondition.h"
#include "progression/achievements/filters/MatchFilter.h"

// Compares a figure of the play, such as its score, with a target.
template <class N> class FigureFilter : public MatchFilter, public IChallengeCondition {
public:
    N target = 0;
    CompareMode compareModes = CompareMode::LESS_THAN;

    bool Fits(const MatchRecord& record) const override { return CompareByOperator(compareModes, record.*figure, target); }
    std::string Description() const override;
    bool AsksForAccuracy() const override { return true; }
    bool IsBrokenBy(const MatchRecord& record) const override; // assumes that the figure never falls
    std::string GetLiveText(const MatchRecord& record) const override { return Status(record, ""); }
    std::string GetResultText(const MatchRecord& record) const override { return Status(record, ""); }
    void Describe(Fields& fields) { fields(fieldName, target)(FIELD(compareModes)); }

protected:
    FigureFilter(N MatchRecord::*figure, const char* fieldName, std::string (*label)(), const char* more, const char* fewer = "")
        : figure(figure), fieldName(fieldName), label(label), more(more), fewer(fewer) {}
    std::string Status(const MatchRecord& record, const char* unit) const;
    virtual std::string Sentence() const; // the goal as a sentence; empty if there is none for this comparison

private:
    N MatchRecord::*figure;
    const char* fieldName;    // what `target` is called in the content
    std::string (*label)();   // name of the figure in the player's language
    const char *more, *fewer; // English sentences for MORE_THAN and LESS_THAN; empty: label, sign and number
};

struct ScoreFilter : FigureFilter<int> {
    ScoreFilter();
    bool AsksForAccuracy() const override { return false; }
};
struct PerfectFilter : FigureFilter<int> {
    PerfectFilter();
};
struct GoodFilter : FigureFilter<int> {
    GoodFilter();
};
struct CoolFilter : FigureFilter<int> {
    CoolFilter();
};
struct MissFilter : FigureFilter<int> {
    static constexpr int UNLIMITED = std::numeric_limits<int>::max();

    explicit MissFilter(int fewerThan = 0);
    bool AsksForAccuracy() const override { return compareModes != CompareMode::MORE_THAN && target != UNLIMITED; }

protected:
    std::string Sentence() const override;
};
// Compares the longest combo of the song.
struct ComboFilter : FigureFilter<int> {
    ComboFilter();
};
// Compares the health that is left at the end of the song.
struct HealthFilter : FigureFilter<int> {
    HealthFilter();
    bool AsksForAccuracy() const override { return false; }
    bool IsBrokenBy(const MatchRecord&) const override { return false; }
};
// Compares the accuracy at the end of the song, in percent.
struct AccuracyFilter : FigureFilter<float> {
    AccuracyFilter();
    bool IsBrokenBy(const MatchRecord&) const override { return false; }
    std::string GetLiveText(const MatchRecord& record) const override { return Status(record, "%"); }
};
