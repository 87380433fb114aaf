/*
 * Keeps marks as whole numbers, with 1 for set, under keys made of challenge and achievement.
 * Passing by play and by ad have separate keys, so ClearPassedByAds leaves the mark for playing
 * alone.
 */
#include "core/storage/ChallengeStorage.h"

using Id = const std::string&;

static StoredValue<int> Passed(Id challenge, Id achievement) {
    return {Join("ChallengeStorage_GetOver_", challenge, "_", achievement), 0};
}

static StoredValue<int> PassedByAds(Id challenge, Id achievement) {
    return {Join("ChallengeStorage_GetOverByAds_", challenge, "_", achievement), 0};
}

bool ChallengeStorage::IsPassed(Id challenge, Id achievement) { return Passed(challenge, achievement)() == 1; }
void ChallengeStorage::MarkPassed(Id challenge, Id achievement) { Passed(challenge, achievement).Set(1); }
bool ChallengeStorage::IsPassedByAds(Id challenge, Id achievement) { return PassedByAds(challenge, achievement)() == 1; }
void ChallengeStorage::MarkPassedByAds(Id challenge, Id achievement) { PassedByAds(challenge, achievement).Set(1); }
void ChallengeStorage::ClearPassedByAds(Id challenge, Id achievement) { PassedByAds(challenge, achievement).Set(0); }

// One mark for all challenges. IsPassed doesn't look at it, so callers have to ask
// IsAllChallengesUnlocked as well.
static const StoredValue<int> ALL_UNLOCKED{"UnlockAllChallengeKey", 0};

bool ChallengeStorage::IsAllChallengesUnlocked() { return ALL_UNLOCKED() == 1; }
void ChallengeStorage::UnlockAllChallenges() { ALL_UNLOCKED.Set(1); }
