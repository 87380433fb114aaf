/*
 * Gathers copies of the rewards from all content sources into one flat list: achievements,
 * challenges, wheels, login calendars, the ad list and events. The result has the form that
 * Prize::FindUnreachable takes. Nothing is filtered or merged, so a reward listed in two places
 * appears twice. A new source of rewards has to be added here too, or its prizes are missing from
 * the list.
 */
#include "progression/rewards/AllRewards.h"
#include "engine/Resources.h"
#include "progression/achievements/AchievementCollection.h"
#include "progression/challenges/ChallengeRoadMap.h"
#include "progression/events/EventProgress.h"
#include "progression/gacha/GachaMaster.h"
#include "progression/login/LoginBonusMaster.h"
#include "progression/rewards/ListRewardData.h"
#include "songs/Catalogue.h"

std::vector<RewardData> AllRewards() {
    std::vector<RewardData> all;
    auto add = [&all](const std::vector<RewardData>& rewards) { all.insert(all.end(), rewards.begin(), rewards.end()); };
    auto achievements = Resources::Load<AchievementCollection>(AchievementCollection::PATH);
    for (auto& achievement : achievements->allAchievements) add(achievement->rewards);
    auto roads = Resources::Load<ChallengeRoadMap>("challenges/RoadMap");
    for (auto& challenge : roads->challenges)
        for (auto& way : challenge->challengeAchievements) add(way.rewards);
    // A wheel slot holds a single reward, not a list, hence push_back instead of add.
    auto wheels = Resources::Load<GachaMasterCollection>("gacha/GachaMasterCollection");
    for (auto& wheel : wheels->listGachaMaster)
        for (auto& slot : wheel.listRewards) all.push_back(slot.reward);
    // Reads all calendars, not just GetActiveLoginBonuses, so rewards outside their time span
    // count too.
    auto calendars = Resources::Load<LoginBonusCollection>("login/LoginBonusCollection");
    for (auto& calendar : calendars->listLoginBonusMasters)
        for (auto& day : calendar.days) add(day.rewards);
    add(Resources::Load<ListRewardData>("rewards/collections/ad_accumulate_reward")->listRewardData);
    // Needs Catalogue::ins to be set, as events come from its service and not from a resource.
    for (auto& event : Catalogue::ins->eventService.events)
        for (int week = 0; week < int(event.eventWeeksData.size()); week++) add(EventProgress(event).RewardsOf(week));
    return all;
}
