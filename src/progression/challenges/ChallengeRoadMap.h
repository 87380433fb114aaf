#pragma once
#include "progression/challenges/BaseChallenge.h"

// All challenges, and the roads between them. They fork and may meet again, but never lead back.
class ChallengeRoadMap {
public:
    std::vector<ChallengeRef> challenges; // each after those that lead to it; the first one is the start

    ChallengeRef StartChallenge() const { return challenges.at(0); }
    ChallengeRef Find(const std::string& id) const;     // none: there is no such
    bool CanPlay(const BaseChallenge& challenge) const; // the start, and whatever follows one that is passed
    bool IsLocked(const BaseChallenge& challenge) const { return !CanPlay(challenge) && !challenge.IsGotOver(); }

    // What doesn't fit is left out and named, the rest is there.
    static Asset<ChallengeRoadMap> Parse(std::string_view text, std::vector<std::string>& mistakes);
};
