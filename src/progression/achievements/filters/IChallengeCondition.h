#pragma once
#include <string>

struct MatchRecord;

// A filter that can already tell during the song. Its texts name the goal and how it stands, in the colour of a goal that is met
// or isn't.
class IChallengeCondition {
public:
    virtual ~IChallengeCondition() = default;
    virtual bool IsBrokenBy(const MatchRecord& record) const = 0; // it can't be met any more in this play
    virtual std::string GetLiveText(const MatchRecord& record) const = 0;
    virtual std::string GetResultText(const MatchRecord& record) const = 0; // of a song that has ended
};
