#pragma once
#include "core/util/CompareMode.h"
#include "progression/achievements/filters/IChallengeCondition.h"
#include "progression/achievements/filters/MatchFilter.h"

// A figure of the play, held against the one that is asked for.
template <class N> class FigureFilter : public MatchFilter, public IChallengeCondition {
public:
    N target = 0;
    CompareMode compareModes = CompareMode::LESS_THAN;

    bool Fits(const MatchRecord& record) const override { return CompareByOperator(compareModes, record.*figure, target); }
    std::string Description() const override;
    bool IsBrokenBy(const MatchRecord& record) const override; // figures only grow
    std::string GetLiveText(const MatchRecord& record) const override { return Status(record, ""); }
    std::string GetResultText(const MatchRecord& record) const override { return Status(record, ""); }

protected:
    FigureFilter(std::string (*label)(), N MatchRecord::*figure) : label(label), figure(figure) {}
    std::string Status(const MatchRecord& record, const char* unit) const;

private:
    std::string (*label)(); // in the player's language
    N MatchRecord::*figure;
};

struct ScoreFilter : FigureFilter<int> {
    ScoreFilter();
    void Describe(Fields& fields) { fields("score", target)(FIELD(compareModes)); }
};
struct PerfectFilter : FigureFilter<int> {
    PerfectFilter();
    void Describe(Fields& fields) { fields("perfect", target)(FIELD(compareModes)); }
};
struct GoodFilter : FigureFilter<int> {
    GoodFilter();
    void Describe(Fields& fields) { fields("good", target)(FIELD(compareModes)); }
};
struct CoolFilter : FigureFilter<int> {
    CoolFilter();
    void Describe(Fields& fields) { fields("cool", target)(FIELD(compareModes)); }
};
struct MissFilter : FigureFilter<int> {
    static constexpr int UNLIMITED = std::numeric_limits<int>::max();

    explicit MissFilter(int fewerThan = 0);
    std::string Description() const override;
    void Describe(Fields& fields) { fields("totalMiss", target)(FIELD(compareModes)); }
};
struct ComboFilter : FigureFilter<int> { // the longest one
    ComboFilter();
    void Describe(Fields& fields) { fields("combo", target)(FIELD(compareModes)); }
};
struct HealthFilter : FigureFilter<int> { // that is left, which rises and falls: only the end tells
    HealthFilter();
    bool IsBrokenBy(const MatchRecord&) const override { return false; }
    void Describe(Fields& fields) { fields("health", target)(FIELD(compareModes)); }
};
struct AccuracyFilter : FigureFilter<float> { // percent, which rise and fall: only the end tells
    AccuracyFilter();
    bool IsBrokenBy(const MatchRecord&) const override { return false; }
    std::string GetLiveText(const MatchRecord& record) const override { return Status(record, "%"); }
    void Describe(Fields& fields) { fields("accuracy", target)(FIELD(compareModes)); }
};
