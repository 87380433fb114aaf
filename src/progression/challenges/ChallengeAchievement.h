#pragma once
#include "progression/achievements/BaseAchievement.h"
#include "progression/achievements/filters/SongFilters.h"

// How a condition of a challenge stands.
struct ConditionStatus {
    enum State : int {
        MET,           // and stays met unless a mistake breaks the condition
        NEARLY_BROKEN, // the next mistake breaks the condition
        BROKEN,
        AT_END // only the end of the song tells
    };
    State state;
    std::string text; // the goal and the current figure, in the player's language

    bool operator==(const ConditionStatus&) const = default;
};

// The result of a song that was played as a challenge.
struct ChallengeVerdict {
    bool isWon = false;
    std::vector<ConditionStatus> conditions; // each is MET or BROKEN
};

// One way to pass a challenge: a song, at a difficulty, under conditions. Its rewards are given for the first victory.
class ChallengeAchievement : public BaseAchievement {
public:
    SongFilter songFilter;
    DifficultMode difficultMode = DifficultMode::normal;
    std::vector<GameMode> gameModes; // the first one is preselected; empty: free play

    ChallengeAchievement() { songFilter.targetSpecificSong = true; }
    void Describe(Fields& fields);

    SongRef GetSong() const { return songFilter.GetSong(); } // null if the catalogue no longer has the song
    std::vector<GameMode> GameModes() const;                 // the available ones, else free play
    int GetCoins(GameMode mode) const;                       // for a victory
    std::string Description() const;                         // all conditions, one in each line

    // Judges a finished song. Call once a play: some filters count their calls.
    ChallengeVerdict Judge(const GameActivity& activity) const;
    bool IsBrokenBy(const MatchRecord& record) const;
    std::vector<ConditionStatus> GetConditions(const MatchRecord& record) const; // only those that can be judged during the song

    // Several challenges may share this achievement; each has its own marks.
    bool IsGotOverIn(const std::string& challenge) const;
    bool IsGotOverByAdsIn(const std::string& challenge) const; // passed by an ad, and not won since
    void MarkGotOver(const std::string& challenge) const;
    void MarkGotOverByAds(const std::string& challenge) const;

protected:
    std::string ReplaceKeywords(std::string text) const override;
};
