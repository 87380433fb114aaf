#pragma once
#include "match/DataTransaction.h"

class GameController;

// What a play leaves behind: its record, and the score, rating and coins that the player gets for it. Each is granted once.
class ResultHandOver {
public:
    explicit ResultHandOver(GameController& battle) : battle(battle) {}

    void CreateMatchRecord();
    void AddScore();                           // to the best ones
    bool PrepareGameResult(GameResult result); // for results and menus; false: that has been done
    bool IsDone() const { return isPrepared; }

    bool isNewBest = false;

private:
    void FillMatchRecord(bool isWin);
    void SaveRating(bool isWin);
    void GrantCoinBonus(bool isWin);
    int CalculateCoinBonus() const;

    GameController& battle;
    bool isScoreAdded = false, isPrepared = false;
};
