#pragma once
#include "match/DataTransaction.h"

class GameController;

// What a play leaves behind: its record, and the score, rating, coins and points that the player gets for it. Each is granted
// once.
class ResultHandOver {
public:
    explicit ResultHandOver(GameController& battle) : battle(battle) {}

    void CreateMatchRecord();                  // of the song that begins
    void AddScore();                           // to the best ones
    int RunScore() const;                      // of all songs of the run, this one included
    void PrepareGameResult(GameResult result); // grants all that it earns, for results and menus to show

    // Completes the record, and tells achievements and challenges of it.
    void RecordFinishedGame(); // won
    void RecordLostGame();
    void RecordFirstSong();           // of a new player, which stands for its week of the story
    void RecordProgress();            // of a play that goes on
    void FillMatchRecord(bool isWin); // with how it stands for the first side's player: before anybody reads it

    // For the makers of the game.
    void LogSongStartEvent() const;
    void LogSongScoreEvent() const; // it was won
    void LogSongFailEvent() const;

    // What a won song earns beside its coins: a ticket of each gacha that is open. Whoever has gachas puts it in place.
    inline static std::function<std::vector<Asset<ItemMaster>>()> GetActiveGachaItems;

private:
    void SaveRating(bool isWin);
    void GrantCoinBonus(bool isWin);
    void GrantGachaItems(bool isWin);
    void ClearWeek();
    int SubmitPlayPP(bool isWin); // gives the points
    int GetMaxPP() const;
    float GetHellSpeedRate() const;

    GameController& battle;
    bool isScoreAdded = false, isPrepared = false;
};
