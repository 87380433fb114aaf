#pragma once
#include "match/DataTransaction.h"

class GameController;

// Stores what a play leaves behind: its record, and the score, rating, coins and points for the player. Each is granted only
// once.
class ResultHandOver {
public:
    explicit ResultHandOver(GameController& battle) : battle(battle) {}

    void CreateMatchRecord();                  // called when a song begins
    void AddScore();                           // enters the play's score among the best ones
    int RunScore() const;                      // points of all songs played in a row, including this one
    void PrepareGameResult(GameResult result); // grants what the play earns, and keeps it for the result screen and menus

    // These complete the record and report it to achievements and challenges.
    void RecordFinishedGame(); // the song was won
    void RecordLostGame();
    void RecordFirstSong();           // a new player's first song counts as a cleared week of the story
    void RecordProgress();            // while the song is still being played
    void FillMatchRecord(bool isWin); // brings the record up to date; needed before anybody reads it

    // These are for the makers' statistics.
    void LogSongStartEvent() const;
    void LogSongScoreEvent() const; // the song was won
    void LogSongFailEvent() const;

    // A won song also earns tickets for each gacha that is open. The gacha code sets this function.
    inline static std::function<std::vector<Asset<ItemMaster>>()> GetActiveGachaItems;

private:
    void SaveRating(bool isWin);
    void GrantCoinBonus(bool isWin);
    void GrantGachaItems(bool isWin);
    void ClearWeek();
    int SubmitPlayPP(bool isWin); // returns the points that the play was granted
    int GetMaxPP() const;
    float GetHellSpeedRate() const;

    GameController& battle;
    bool isScoreAdded = false, isPrepared = false;
};
