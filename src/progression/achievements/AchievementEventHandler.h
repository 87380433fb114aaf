#pragma once
#include "engine/Component.h"
#include "match/GameActivity.h"

struct AchievementCollection;

// Checks everything that happens in play against the achievements. One object lives for the whole run, so that all modes count.
// Rewards are granted before the player is notified.
class AchievementEventHandler : public Component {
public:
    void Start() override;

private:
    template <class A> void OnActivity(const A& activity) { Handle(activity); }
    void Handle(const GameActivity& activity);

    std::shared_ptr<const AchievementCollection> achievementCollection;
};
