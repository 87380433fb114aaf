#pragma once
#include "engine/PerRun.h"
#include "progression/challenges/ChallengeAchievement.h"

// EmptyChallenge: whoever wins there is paid, but never past it.
enum class ChallengeKind : int { GeneralChallenge, EmptyChallenge };

// A stop of the road map. Whoever has passed it, in any one of its ways, may go on to those that follow.
class BaseChallenge : public IChallenge {
public:
    std::string id;
    ChallengeKind kind = ChallengeKind::GeneralChallenge;
    std::vector<ChallengeAchievement> challengeAchievements;
    std::vector<std::string> nextChallenges; // ids
    bool isGate = false;                     // a hard one, which is seen from afar

    void Describe(Fields& fields);
    bool IsGotOver() const;

    // Of the play in progress, or the last one; none before the first.
    inline static std::shared_ptr<BaseChallenge> PlayingChallenge = PerRun(PlayingChallenge);
    inline static std::shared_ptr<const ChallengeAchievement> PlayingChallengeAchievement = PerRun(PlayingChallengeAchievement);
    inline static ChallengeVerdict verdict = PerRun(verdict); // on it, once the song was sung to its end
    static void SetAsPlaying(const std::shared_ptr<BaseChallenge>& challenge, const ChallengeAchievement& itsAchievement);

    // Both judge what is being played.
    bool IsBrokenBy(const MatchRecord& record) override;
    bool IsSatisfiedBy(const GameActivity& activity) override; // then it is passed, if it can be. To be asked once a play
};
using ChallengeRef = std::shared_ptr<BaseChallenge>;
