#pragma once
#include "progression/achievements/BaseAchievement.h"
#include "progression/achievements/filters/SongFilters.h"

// How a condition of a challenge stands.
struct ConditionStatus {
    enum State : int {
        MET,           // the goal is reached, and stays so unless a mistake breaks the condition
        NEARLY_BROKEN, // the next mistake breaks the condition
        BROKEN,
        AT_END // only the end of the song tells whether the goal is reached
    };
    State state;
    std::string text; // the goal and the current figure, in the player's language

    bool operator==(const ConditionStatus&) const = default;
};

// The result of a song that was played as a challenge.
struct ChallengeVerdict {
    bool isWon = false;
    std::vector<ConditionStatus> conditions; // state of each condition at the end: MET or BROKEN
};

// One way to pass a challenge: a song, at a difficulty, under conditions. Its rewards are given for the first victory.
class ChallengeAchievement : public BaseAchievement {
public:
    SongFilter songFilter;
    DifficultMode difficultMode = DifficultMode::normal;
    std::vector<GameMode> gameModes; // modes that the player can choose; the first one is preselected; empty: free play

    ChallengeAchievement() { songFilter.targetSpecificSong = true; }
    void Describe(Fields& fields);

    SongRef GetSong() const { return songFilter.GetSong(); } // null if the catalogue no longer has the song
    std::vector<GameMode> GameModes() const;                 // those of `gameModes` that are available, else free play
    int GetCoins(GameMode mode) const;                       // coins for a victory in this mode
    std::string Description() const;                         // all conditions, one in each line

    // Judges a finished song. Call once a play: some filters count their calls.
    ChallengeVerdict Judge(const GameActivity& activity) const;
    bool IsBrokenBy(const MatchRecord& record) const;
    // The state of all conditions that can be judged during the song.
    std::vector<ConditionStatus> GetConditions(const MatchRecord& record) const;

    // Several challenges may share this achievement; each has its own marks.
    bool IsGotOverIn(const std::string& challenge) const;      // true: the challenge was passed in this way
    bool IsGotOverByAdsIn(const std::string& challenge) const; // true: an ad has passed the challenge, which wasn't won since
    void MarkGotOver(const std::string& challenge) const;
    void MarkGotOverByAds(const std::string& challenge) const;

protected:
    std::string ReplaceKeywords(std::string text) const override;
};
