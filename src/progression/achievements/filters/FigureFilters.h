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
    void Describe(Fields& fields) { fields(name, target)(FIELD(compareModes)); }

protected:
    FigureFilter(N MatchRecord::*figure, const char* name, std::string (*label)(), const char* more, const char* fewer = "")
        : figure(figure), name(name), label(label), more(more), fewer(fewer) {}
    std::string Status(const MatchRecord& record, const char* unit) const;
    virtual std::string Sentence() const; // the goal in words; empty if there are none for this comparison

private:
    N MatchRecord::*figure;
    const char* name;         // of the target's field in the content
    std::string (*label)();   // the figure's name in the player's language
    const char *more, *fewer; // English sentences for MORE_THAN and LESS_THAN, or empty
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
struct ComboFilter : FigureFilter<int> { // the longest combo of the song
    ComboFilter();
};
struct HealthFilter : FigureFilter<int> { // only the end of the song tells
    HealthFilter();
    bool AsksForAccuracy() const override { return false; }
    bool IsBrokenBy(const MatchRecord&) const override { return false; }
};
struct AccuracyFilter : FigureFilter<float> { // percent; only the end of the song tells
    AccuracyFilter();
    bool IsBrokenBy(const MatchRecord&) const override { return false; }
    std::string GetLiveText(const MatchRecord& record) const override { return Status(record, "%"); }
};
