#pragma once
#include "progression/achievements/filters/IChallengeCondition.h"
#include "progression/achievements/filters/MatchFilter.h"

// The song was played in a certain mode, or in any other.

class GameModeFilter : public MatchFilter {
public:
    GameMode gameMode = GameMode::FreePlay;
    bool playedInMode = true; // false: the song was played in any other mode

    bool Fits(const MatchRecord& record) const override { return (record.GetGameMode() == gameMode) == playedInMode; }
    std::string Description() const override;
    std::string ReplaceKeywords(std::string text) const override; // replaces ~mode~
    void Describe(Fields& fields) { fields(FIELD(gameMode))(FIELD(playedInMode)); }
};

class DifficultyModeFilter : public MatchFilter {
public:
    DifficultMode difficultMode = DifficultMode::easy;

    bool Fits(const MatchRecord& record) const override { return record.Difficulty == difficultMode; }
    std::string Description() const override;
    void Describe(Fields& fields) { fields(FIELD(difficultMode)); }
};

class LimitLaneFilter : public MatchFilter, public IChallengeCondition {
public:
    int limitLane = 0; // number of different lanes that have to be pressed, neither more nor fewer

    bool Fits(const MatchRecord& record) const override { return record.CountPressedLanes() == limitLane; }
    std::string Description() const override;
    bool AsksForLanes() const override { return true; }
    bool IsBrokenBy(const MatchRecord& record) const override { return record.CountPressedLanes() > limitLane; }
    std::string GetLiveText(const MatchRecord& record) const override;
    std::string GetResultText(const MatchRecord& record) const override { return GetLiveText(record); }
    void Describe(Fields& fields) { fields(FIELD(limitLane)); }
};

class PlayAtDayOfWeekFilter : public MatchFilter {
public:
    enum Day : int { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

    Day dayOfWeek = Sunday;
    float fromHour = 0, toHour = 0; // full hours; toHour 22 includes 22:59

    bool Fits(const MatchRecord& record) const override;
    std::string Description() const override;
    void Describe(Fields& fields) { fields(FIELD(dayOfWeek))(FIELD(fromHour))(FIELD(toHour)); }
};

// An animation of a character has raised a certain event.
class ActionEventFilter : public BaseAchievementFilter {
public:
    std::string eventId;

    bool IsSatisfiedBy(const ActivityContext& activity) override;
    std::string Description() const override;
    void Describe(Fields& fields) { fields(FIELD(eventId)); }
};
