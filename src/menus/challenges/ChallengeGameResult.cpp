/*
 * Plays out the end of a challenge: score and outcome first, then one line for each condition,
 * then coins and rewards. The challenge and the chosen way to pass it come from static fields of
 * BaseChallenge, the match data from DataTransaction. SetupResult decides which buttons are shown.
 * Both ways onward end at the same map sheet: directly, or after an ad whose reward marks the
 * challenge as got over.
 */
#include "menus/challenges/ChallengeGameResult.h"
#include "core/text/TextTranslator.h"
#include "core/ui/Sheet.h"
#include "core/util/SoundEffects.h"
#include "engine/draw/Text.h"
#include "flow/RewardedAd.h"
#include "match/DataTransaction.h"
#include "online/analytics/AnalyticsEventHub.h"
#include "progression/challenges/BaseChallenge.h"
#include "progression/challenges/ConditionLine.h"

COMPONENT(ChallengeGameResult, ZuvoGameResult);

void ChallengeGameResult::Describe(Fields& fields) {
    ZuvoGameResult::Describe(fields);
    fields(FIELD(line))(FIELD(txtTitle))(FIELD(challengeController));
}

// The verdict if the song was played to its end, otherwise how the conditions stood when it stopped.
static std::vector<ConditionStatus> Conditions() {
    const DataTransaction& last = *DataTransaction::Instance();
    // Without a recorded match or a challenge there is nothing to measure, so the panel gets no
    // condition lines.
    if (!last.matchRecorder || !BaseChallenge::PlayingChallenge) return {};
    if (!BaseChallenge::verdict.conditions.empty()) return BaseChallenge::verdict.conditions;
    return BaseChallenge::PlayingChallengeAchievement->GetConditions(*last.matchRecorder);
}

Routine ChallengeGameResult::ShowResultRoutine() {
    WriteScore();
    ShowOutcome();
    SetShown(gNewHighScore, false); // only the conditions matter here
    if (DataTransaction::Instance()->gameResult == GameResult::CHALLENGE_BROKEN)
        gameResultText->text = Translated("Challenge broken");
    co_yield Pause(STEP);
    panel->SetActive(true);
    for (const ConditionStatus& condition : Conditions()) {
        // With three conditions, STEP is waited for four times: once before the panel and once
        // before each line.
        co_yield Pause(STEP);
        // The copy joins its template under the same parent; the template itself is never filled
        // in.
        ConditionLine* shown = line->object->Clone(line->object->Parent())->Get<ConditionLine>();
        shown->Show(condition);
        if (!isHurried) SoundEffects::Play("clickText");
    }
    co_await ShowCoins();
    isResultShown = true;
    co_await ShowRewards();
}

// ---- the buttons
void ChallengeGameResult::SetupResult() {
    auto& challenge = BaseChallenge::PlayingChallenge;
    if (challenge) txtTitle->text = BaseChallenge::PlayingChallengeAchievement->Title();
    bool isWon = DataTransaction::Instance()->IsWin();
    SetShown(btnNext, isWon);
    SetShown(btnReplayFirst, !isWon);
    // The last challenge of a path has nothing after it, so getting over it for an ad isn't
    // offered.
    bool canGetOver = challenge && challenge->kind != ChallengeKind::EmptyChallenge && !challenge->IsGotOver() &&
                      !challenge->nextChallenges.empty();
    SetShown(btnUnlockAndNext, canGetOver && RewardedAd::IsAvailable());
    txtNumAdsRemainNextSong->text = "x1";
    for (auto& button : {btnReplay, btnNextOpen, btnUnlockByCoinAndNext, btnUnlockAndReplay, btnReplayPractice})
        SetShown(button, false);
}

void ChallengeGameResult::OnClickBtnNext() { challengeController->Open(); }

void ChallengeGameResult::OnClickBtnUnlockAndNext() {
    // The captures are copies, so the reward goes to the challenge for which the ad was started,
    // even if another is being played by then.
    RewardedAd::Earn([panel = Ref<ChallengeGameResult>(this), challenge = BaseChallenge::PlayingChallenge,
                      achievement = BaseChallenge::PlayingChallengeAchievement] {
        achievement->MarkGotOverByAds(challenge->id);
        AnalyticsEventHub::ChallengeEvents::OnWatchAdsToGetOver(challenge->id, achievement->id);
        // Progress is marked as soon as the reward is earned, but the map opens only after the ad
        // has closed. The panel may be gone by then, hence the check.
        RewardedAd::OnceClosed([panel] {
            if (!panel) return;
            panel->SetupResult();
            panel->challengeController->Open();
        });
    });
}
