#pragma once
#include "core/GameMode.h"
#include "engine/data/DateTime.h"
#include <vector>

// One play of one song, as achievements and challenges judge it. The battle fills the record in whenever they are to look at it,
// and at the end of the song.
struct MatchRecord {
    int Score = 0;
    int PerfectCount = 0, GoodCount = 0, CoolCount = 0, MissCount = 0; // MissCount includes wrong presses
    int LongestCombo = 0;
    int Health = 0;     // the health that the player has left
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
    std::vector<int> PressedLanes; // every lane that was pressed, once

    void AddPressedLane(int lane);
    int CountPressedLanes() const { return int(PressedLanes.size()); }
    GameMode GetGameMode() const { return gameMode; }
    void AssignGameMode(GameMode mode) { gameMode = mode; }
    std::string ToString() const;

private:
    GameMode gameMode = GameMode::FreePlay;
};
