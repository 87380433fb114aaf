#pragma once
#include "engine/Component.h"
#include "match/GameActivity.h"

struct AchievementCollection;

// Judges all that happens in play by the achievements. There is one for the whole run, so that every way to play counts; what is
// earned has been given before the player hears of it.
class AchievementEventHandler : public Component {
public:
    void Start() override;

private:
    template <class A> void OnActivity(const A& activity) { Handle(activity); }
    void Handle(const GameActivity& activity);

    std::shared_ptr<const AchievementCollection> achievementCollection;
};
