#pragma once
#include "progression/achievements/BaseAchievement.h"
#include "progression/achievements/filters/SongFilters.h"

// How one condition of a challenge stands.
struct ConditionStatus {
    enum State : int {
        MET,           // so far, or for good
        NEARLY_BROKEN, // by the next mistake
        BROKEN,
        AT_END // only the end of the song tells
    };
    State state;
    std::string text; // names the goal and how near the play is, in the player's language

    bool operator==(const ConditionStatus&) const = default;
};

// What has come of a play that was a challenge.
struct ChallengeVerdict {
    bool isWon = false;
    std::vector<ConditionStatus> conditions; // met, or broken
};

// One way to pass a challenge: a song, at a difficulty, under conditions. Its rewards are for the first victory.
class ChallengeAchievement : public BaseAchievement {
public:
    SongFilter songFilter;
    DifficultMode difficultMode = DifficultMode::normal;
    std::vector<GameMode> gameModes; // the first one is offered first; none: free play

    ChallengeAchievement() { songFilter.targetSpecificSong = true; }
    void Describe(Fields& fields);

    SongRef GetSong() const { return songFilter.GetSong(); } // none: the catalogue has lost it
    std::vector<GameMode> GameModes() const;                 // those that are there; never none, so that no road ends there
    int GetCoins(GameMode mode) const;                       // that a victory brings, when it is played like this
    static int GetCoinBonusByDifficulty(DifficultMode difficulty, GameMode mode); // for songs without a bonus of their own
    std::string Description() const;                                              // what is asked, line by line

    // At the end of a song. Asks every filter, and once a play: some keep count of what they are asked.
    ChallengeVerdict Judge(const GameActivity& activity) const;
    bool IsBrokenBy(const MatchRecord& record) const;
    std::vector<ConditionStatus> GetConditions(const MatchRecord& record) const; // those that can be told during the song

    // Each challenge that it belongs to has marks of its own.
    bool IsGotOverIn(const std::string& challenge) const;
    bool IsGotOverByAdsIn(const std::string& challenge) const; // and not won since
    void MarkGotOver(const std::string& challenge) const;
    void MarkGotOverByAds(const std::string& challenge) const;

protected:
    std::string ReplaceKeywords(std::string text) const override;
};
