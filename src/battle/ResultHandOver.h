#pragma once
#include "match/DataTransaction.h"

class GameController;

// Stores what a play leaves behind: its record, and the score, rating, coins and points for the player. Each is granted only
// once.
class ResultHandOver {
public:
    explicit ResultHandOver(GameController& battle) : battle(battle) {}

    void CreateMatchRecord(); // called when a song begins
    void AddScore();          // enters the play's score among the best ones
    int SeriesScore() const;  // points of all songs played in a row, including this one
    // Says how the play has ended, and grants what it earns. DataTransaction keeps both for the result screen and menus.
    void PrepareGameResult(GameResult reached);
    void GrantResult(); // what a play usually earns

    // These report the play's record to achievements and challenges.
    void RecordFinishedGame(); // the song was won
    void RecordLostGame();
    void RecordFirstSong(); // a new player's first song counts as a cleared week of the story
    void RecordProgress();  // while the song is still being played

    // These are for the makers' statistics.
    void LogSongStartEvent() const;
    void LogSongScoreEvent() const; // the song was won
    void LogSongFailEvent() const;

    // A won song also earns tickets for each gacha that is open. The gacha code sets this function.
    inline static std::function<std::vector<Asset<ItemMaster>>()> GetActiveGachaItems;

private:
    void FillMatchRecord(); // brings the record up to date
    void SaveRating();
    void GrantCoinBonus();
    int GetCoinMultiplier() const; // by a skill of the player's singer
    void GrantGachaItems();
    void ClearWeek();
    int SubmitPlayPP(); // returns the points that the play was granted
    int GetMaxPP() const;
    float GetHellSpeedRate() const;

    GameController& battle;
    bool isScoreAdded = false, isPrepared = false;
};
