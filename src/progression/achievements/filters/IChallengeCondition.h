#pragma once
#include <string>

struct MatchRecord;

// A filter that can be judged while the song is still playing. Its texts name the goal and the current figure, coloured by
// whether the goal is met.
class IChallengeCondition {
public:
    virtual ~IChallengeCondition() = default;
    virtual bool IsBrokenBy(const MatchRecord& record) const = 0; // the goal can no longer be met in this play
    virtual std::string GetLiveText(const MatchRecord& record) const = 0;
    virtual std::string GetResultText(const MatchRecord& record) const = 0; // after the end of the song
};
