#pragma once
#include "progression/challenges/BaseChallenge.h"

// All challenges, and the roads between them. Roads may fork and meet again, but never lead back.
class ChallengeRoadMap {
public:
    std::vector<ChallengeRef> challenges; // the start, then the others, each behind all those that lead to it

    ChallengeRef StartChallenge() const { return challenges.at(0); }
    ChallengeRef Find(const std::string& id) const;     // null if there is no such challenge
    bool CanPlay(const BaseChallenge& challenge) const; // true for the start, and for challenges that follow a passed one
    bool IsLocked(const BaseChallenge& challenge) const { return !CanPlay(challenge) && !challenge.IsGotOver(); }

    // Entries with errors are left out and listed in `mistakes`.
    static Asset<ChallengeRoadMap> Parse(std::string_view text, std::vector<std::string>& mistakes);
};
