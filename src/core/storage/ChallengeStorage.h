#pragma once
#include "core/storage/PrefsStorage.h"

// Which parts of the challenges the player has passed, by playing or by watching an ad. A part is an achievement of its
// challenge.
class ChallengeStorage : public PrefsStorage {
public:
    bool IsPassed(const std::string& challenge, const std::string& achievement);
    void MarkPassed(const std::string& challenge, const std::string& achievement);
    bool IsPassedByAds(const std::string& challenge, const std::string& achievement);
    void MarkPassedByAds(const std::string& challenge, const std::string& achievement);
    void ClearPassedByAds(const std::string& challenge, const std::string& achievement);

    bool IsAllChallengesUnlocked();
    void UnlockAllChallenges();
};
