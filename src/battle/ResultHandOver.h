#pragma once
#include "match/DataTransaction.h"

class GameController;

// Stores what a play leaves behind: its record, and the score, rating, coins and points for the player. Each is granted only
// once.
class ResultHandOver {
public:
    explicit ResultHandOver(GameController& battle) : battle(battle) {}

    void CreateMatchRecord(); // called when a song begins
    void StoreScore();        // adds the play's points to the series, and stores new high scores
    int SeriesScore() const;  // points of the series, including those of the present play
    // Decides how the play has ended, and grants what it earns. DataTransaction keeps both for the result screen and menus.
    void PrepareGameResult(GameResult reached);
    void GrantResult(); // grants what a play earns in most modes

    // ---- reports to achievements and challenges
    void RecordFinishedGame(); // the song was won
    void RecordLostGame();
    void RecordFirstSong(); // a new player's first song is over, and counts as a cleared week of the story
    void RecordProgress();  // the play's record has changed during the song

    // ---- events for the makers' statistics
    void LogSongStartEvent() const;
    void LogSongScoreEvent() const; // the song was won
    void LogSongFailEvent() const;

    // Returns a ticket for each gacha that is open, of which a won song earns some. The gacha code sets this function.
    inline static std::function<std::vector<Asset<ItemMaster>>()> GetActiveGachaItems;

private:
    void FillMatchRecord(); // copies the present figures of the play into its record
    void SaveRating();
    void GrantCoinBonus();
    int GetCoinMultiplier() const; // factor on coins by a skill of the player's singer
    void GrantGachaItems();
    void ClearWeek();
    int SubmitPlayPP(); // returns the performance points that the player was granted
    int GetMaxPP() const;
    float GetHellSpeedRate() const;

    GameController& battle;
    bool isScoreAdded = false, isPrepared = false;
};
