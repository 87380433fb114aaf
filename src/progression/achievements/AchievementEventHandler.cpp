/*
 * Connects the activities of play with achievements, rewards and notifications. Start loads the
 * collection and registers for four types of activity, which all end up in Handle. There the
 * collection picks what was earned, the rewards are granted if the configuration allows it, and
 * the cards are queued.
 */
#include "progression/achievements/AchievementEventHandler.h"
#include "core/config/GameConfig.h"
#include "core/storage/AchievementStorage.h"
#include "core/util/KeptTemplate.h"
#include "match/GameActivityCenter.h"
#include "online/analytics/AnalyticsEventHub.h"
#include "progression/achievements/AchievementCollection.h"
#include "progression/achievements/AchievementNotificationController.h"
#include "progression/rewards/RewardSystem.h"
#include "songs/CurrentPlay.h"

COMPONENT(AchievementEventHandler, Component);

void AchievementEventHandler::Start() {
    achievementCollection = Resources::Load<AchievementCollection>(AchievementCollection::PATH);
    GameActivityCenter& center = *GameActivityCenter::Instance();
    center.Register(this, &AchievementEventHandler::OnActivity<FinishedSongActivity>);
    center.Register(this, &AchievementEventHandler::OnActivity<FirstSongActivity>);
    center.Register(this, &AchievementEventHandler::OnActivity<LostSongActivity>);
    center.Register(this, &AchievementEventHandler::OnActivity<AnimationActionActivity>);
    AchievementStorage::onCollected.Add(this, AnalyticsEventHub::CustomGameEvents::OnCollectedAchievement);
}

void AchievementEventHandler::Handle(const GameActivity& activity) {
    // Leaves before the filters are asked, so a play that isn't counted doesn't advance those that
    // count.
    if (!CurrentPlay::ins->IsPlayCounted()) return;
    // This already marks the achievements as collected, so a later activity doesn't bring their
    // rewards again.
    std::vector<AchievementRef> satisfied = achievementCollection->GetSatisfiedAchievements(activity);
    if (satisfied.empty()) return;
    if (GameConfig::IS_REWARD_ACHIEVEMENT_ENABLED > 0)
        for (auto& achievement : satisfied) RewardSystem::Instance()->Grant(achievement->rewards, achievement->Title());
    KeptTemplate<AchievementNotificationController>("achievements/Notifications")->Show(satisfied);
}
