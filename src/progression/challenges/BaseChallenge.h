#pragma once
#include "engine/PerRun.h"
#include "progression/challenges/ChallengeAchievement.h"

// Winning an EmptyChallenge brings coins, but doesn't pass the stop.
enum class ChallengeKind : int { GeneralChallenge, EmptyChallenge };

// A stop of the road map. Passing it in any of its ways opens the stops that follow.
class BaseChallenge : public IChallenge {
public:
    std::string id;
    ChallengeKind kind = ChallengeKind::GeneralChallenge;
    std::vector<ChallengeAchievement> challengeAchievements;
    std::vector<std::string> nextChallenges; // ids of the stops that follow
    bool isGate = false;                     // a hard stop, drawn to be seen from afar

    void Describe(Fields& fields);
    bool IsGotOver() const;

    // The challenge being played, or the last one. Null before the first.
    inline static std::shared_ptr<BaseChallenge> PlayingChallenge = PerRun(PlayingChallenge);
    // The way of passing PlayingChallenge that the player has chosen. Null before the first challenge.
    inline static std::shared_ptr<const ChallengeAchievement> PlayingChallengeAchievement = PerRun(PlayingChallengeAchievement);
    inline static ChallengeVerdict verdict = PerRun(verdict); // result of the latest challenge whose song was played to its end
    static void SetAsPlaying(const std::shared_ptr<BaseChallenge>& challenge, const ChallengeAchievement& itsAchievement);

    bool IsBrokenBy(const MatchRecord& record) override; // judges by PlayingChallengeAchievement
    // Judges by PlayingChallengeAchievement. A victory passes the stop and brings its rewards. Call once a play.
    bool IsSatisfiedBy(const GameActivity& activity) override;
};
using ChallengeRef = std::shared_ptr<BaseChallenge>;
