/*
 * Registers with GameActivityCenter at the start, checks the playing challenge against the record
 * at each progress event, and once it is broken pushes a BrokeChallengeActivity into the same
 * centre and reports it to analytics.
 */
#include "progression/challenges/ChallengeEventHandler.h"
#include "battle/GameController.h"
#include "match/GameActivityCenter.h"
#include "online/analytics/AnalyticsEventHub.h"
#include "progression/challenges/BaseChallenge.h"

COMPONENT(ChallengeEventHandler, Component);

void ChallengeEventHandler::Start() { GameActivityCenter::Instance()->Register(this, &ChallengeEventHandler::Handle); }

void ChallengeEventHandler::Handle(const MatchProgressActivity& activity) {
    const RecordRef& record = std::get<MatchProgressActivityData>(activity.GetActivityContext()).Record;
    auto& challenge = BaseChallenge::PlayingChallenge;
    bool isOfThisPlay = record == GameController::THIS->matchRecord; // false: an event of a song that was already left
    // The null test has to come before IsBrokenBy, which is called through the pointer; a song may
    // be played without a challenge.
    if (!isOfThisPlay || !challenge || !challenge->IsBrokenBy(*record)) return;
    GameActivityCenter::Instance()->PushActivity(std::make_shared<BrokeChallengeActivity>(challenge, record));
    AnalyticsEventHub::ChallengeEvents::OnBrokeChallengePlaying(challenge->id, BaseChallenge::PlayingChallengeAchievement->id);
}
