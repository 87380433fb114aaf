#pragma once
#include "core/storage/StoredValue.h"

// Which challenges the player has passed, by playing or by watching an ad. A challenge has several achievements, which are passed
// one by one.
class ChallengeStorage {
public:
    static bool IsPassed(const std::string& challenge, const std::string& achievement);
    static void MarkPassed(const std::string& challenge, const std::string& achievement);
    static bool IsPassedByAds(const std::string& challenge, const std::string& achievement);
    static void MarkPassedByAds(const std::string& challenge, const std::string& achievement);
    static void ClearPassedByAds(const std::string& challenge, const std::string& achievement);

    static bool IsAllChallengesUnlocked();
    static void UnlockAllChallenges();
};
