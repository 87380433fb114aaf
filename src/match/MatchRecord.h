#pragma once
#include "core/GameMode.h"
#include "engine/data/DateTime.h"
#include <vector>

// One play of one song, as achievements and challenges judge it. The battle fills it in before they look at it, and at the end;
// from then on results and activities share it.
struct MatchRecord {
    int Score = 0;
    int PerfectCount = 0, GoodCount = 0, CoolCount = 0, MissCount = 0; // MissCount includes wrong presses
    int LongestCombo = 0;
    int Health = 0;     // health that is left
    int TopPercent = 0; // 1 to 99: the lower, the better
    float Accuracy = 0; // percent
    DateTime Date;      // end of the play, in the player's local time
    DifficultMode Difficulty = DifficultMode::easy;
    std::string SongId, WeekId;
    int Week = 0;
    bool IsWin = true;
    bool IsTimingJudged = true;    // false: hits don't prove accuracy
    bool IsClearWeek = false;      // the song was the last one of a story week
    bool IsTryWeek = false;        // the week is only tried out
    std::vector<int> PressedLanes; // each once, in the order in which they were first pressed

    void AddPressedLane(int lane);
    int CountPressedLanes() const { return int(PressedLanes.size()); }
    GameMode GetGameMode() const { return gameMode; }
    void AssignGameMode(GameMode mode) { gameMode = mode; }
    std::string ToString() const;

private:
    GameMode gameMode = GameMode::FreePlay;
};
