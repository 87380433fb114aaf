#pragma once
#include "match/MatchRecord.h"
#include "progression/achievements/filters/BaseAchievementFilter.h"

// The base of filters that judge a finished song, won or lost. Other activities never fit.
class MatchFilter : public BaseAchievementFilter {
public:
    bool IsSatisfiedBy(const ActivityContext& activity) override {
        auto* ended = std::get_if<SongEndActivityData>(&activity);
        return ended && ended->Record && Fits(*ended->Record);
    }
    virtual bool Fits(const MatchRecord& record) const = 0;
};
