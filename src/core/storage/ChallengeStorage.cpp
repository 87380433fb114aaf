#include "core/storage/ChallengeStorage.h"
#include "engine/Log.h"

using Id = const std::string&;

static const std::string ALL_UNLOCKED = "UnlockAllChallengeKey";

static std::string PassedKey(Id challenge, Id achievement) {
    return Join("ChallengeStorage_GetOver_", challenge, "_", achievement);
}

static std::string ByAdsKey(Id challenge, Id achievement) {
    return Join("ChallengeStorage_GetOverByAds_", challenge, "_", achievement);
}

bool ChallengeStorage::IsPassed(Id challenge, Id achievement) { return GetValue(PassedKey(challenge, achievement), 0) == 1; }
void ChallengeStorage::MarkPassed(Id challenge, Id achievement) { SetValue(PassedKey(challenge, achievement), 1); }
bool ChallengeStorage::IsPassedByAds(Id challenge, Id achievement) { return GetValue(ByAdsKey(challenge, achievement), 0) == 1; }
void ChallengeStorage::MarkPassedByAds(Id challenge, Id achievement) { SetValue(ByAdsKey(challenge, achievement), 1); }
void ChallengeStorage::ClearPassedByAds(Id challenge, Id achievement) { SetValue(ByAdsKey(challenge, achievement), 0); }

bool ChallengeStorage::IsAllChallengesUnlocked() { return GetValue(ALL_UNLOCKED, 0) == 1; }
void ChallengeStorage::UnlockAllChallenges() { SetValue(ALL_UNLOCKED, 1); }
