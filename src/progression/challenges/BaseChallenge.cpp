/*
 * The challenge being played is judged and its outcome recorded here. SetAsPlaying has to come
 * first, because both judging methods use the static PlayingChallengeAchievement without a null
 * check. IsBrokenBy serves during the song; IsSatisfiedBy stores the verdict at the end and, for a
 * victory that counts, grants rewards and marks the stop.
 */
#include "progression/challenges/BaseChallenge.h"
#include "core/storage/ChallengeStorage.h"
#include "online/analytics/AnalyticsEventHub.h"
#include "progression/rewards/RewardSystem.h"
#include <algorithm>

void BaseChallenge::Describe(Fields& fields) {
    fields(FIELD(id))(FIELD(kind))(FIELD(challengeAchievements))(FIELD(nextChallenges))(FIELD(isGate));
}

bool BaseChallenge::IsGotOver() const {
    return ChallengeStorage::IsAllChallengesUnlocked() ||
           std::ranges::any_of(challengeAchievements, [this](auto& achievement) { return achievement.IsGotOverIn(id); });
}

void BaseChallenge::SetAsPlaying(const std::shared_ptr<BaseChallenge>& challenge, const ChallengeAchievement& itsAchievement) {
    PlayingChallenge = challenge;
    // This pointer shares ownership of the whole challenge but points at the achievement, which
    // must therefore belong to that challenge.
    PlayingChallengeAchievement = {challenge, &itsAchievement};
}

bool BaseChallenge::IsBrokenBy(const MatchRecord& record) { return PlayingChallengeAchievement->IsBrokenBy(record); }

bool BaseChallenge::IsSatisfiedBy(const GameActivity& activity) {
    const ChallengeAchievement& played = *PlayingChallengeAchievement;
    verdict = played.Judge(activity);
    // A won EmptyChallenge returns true here, yet gets neither mark nor rewards.
    if (!verdict.isWon || kind == ChallengeKind::EmptyChallenge) {
        AnalyticsEventHub::ChallengeEvents::OnBrokeChallengeEndGame(id, played.id);
        return verdict.isWon;
    }
    // Has to be read before MarkGotOver, which sets the mark and clears the one for ads. A stop
    // passed by an ad still pays at its first real victory.
    bool isFirstTime = !played.IsGotOverIn(id) || played.IsGotOverByAdsIn(id);
    if (isFirstTime) RewardSystem::Instance()->Grant(played.rewards, played.Title());
    played.MarkGotOver(id);
    AnalyticsEventHub::ChallengeEvents::OnChallengeCollected(id, played.id);
    return true;
}
