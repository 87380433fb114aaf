/*
 * This popup shows the progress towards the next ad reward, or celebrates one that was earned.
 * Show fills the sheet, opens it and waits until it is closed; for an earned reward HandOver plays
 * beside that wait. The controller has granted the reward before, so the popup only displays it
 * and finally tells RewardSystem that it was seen.
 */
#include "progression/ads/AdAccumulateRewardPopup.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CheckBoxAnimation.h"
#include "core/ui/Sheet.h"
#include "core/util/SoundEffects.h"
#include "core/util/TextUtility.h"
#include "engine/Tween.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "progression/ads/AdAccumulateRewardController.h"
#include "progression/rewards/RewardSystem.h"

COMPONENT(AdAccumulateRewardPopup, Component);

void AdAccumulateRewardPopup::Describe(Fields& fields) {
    fields(FIELD(container))(FIELD(titleTxt))(FIELD(numTxt))(FIELD(rewardDescriptionTxt))(FIELD(numRewardRemainTxt));
    fields(FIELD(progressImg))(FIELD(rewardIconImg))(FIELD(checkBoxAnimations));
}

Routine AdAccumulateRewardPopup::Show(RewardData reward, bool isEarned) {
    Refresh(reward, isEarned);
    container->Open();
    // Runs in parallel instead of being awaited, so the player can close the sheet during the
    // animation.
    RoutineHandle handOver = isEarned ? StartRoutine(HandOver(reward)) : RoutineHandle();
    co_yield Until([this] { return !container->IsOpen(); });
    // Ends an animation that is still running when the sheet closes.
    handOver.Stop();
}

void AdAccumulateRewardPopup::Refresh(const RewardData& reward, bool isEarned) {
    int inAll = AdAccumulateRewardController::AdsPerReward();
    // For an earned reward the stored count was already reset, so it can't be used here.
    int left = isEarned ? 0 : inAll - AdAccumulateRewardController::AdsSeen();
    // With 3 ads per reward, one seen ad gives left 2 and seen 1. An earned reward gives left 0
    // and seen 2, so the last box is still empty.
    int seen = inAll - left - (isEarned ? 1 : 0); // HandOver ticks off the last ad, so that the player sees it happen
    titleTxt->text =
        TextUtility::FillIn(Translated("Thank for watching ads\nReceive an reward after {0} more ads"), {Join(left)});
    // The sheet may have more boxes than a reward takes ads; the surplus ones are hidden.
    for (int i = 0; i < int(checkBoxAnimations.size()); i++) {
        SetShown(checkBoxAnimations[i], i < inAll);
        if (i < inAll) checkBoxAnimations[i]->Init(i < seen);
    }
    progressImg->fillAmount = float(seen) / inAll;
    rewardIconImg->sprite = reward.Icon();
    numTxt->text = Join("x", reward.num);
    rewardDescriptionTxt->text = reward.Description();
    // For an earned reward this number already includes it, as the controller counts before it
    // shows the popup.
    numRewardRemainTxt->text =
        TextUtility::FillIn(Translated("Daily limit reward\n{0}/{1}"), {Join(PlayerDataKeys::GetAdAccumulateRewardCount()),
                                                                        Join(GameConfig::NUM_REWARD_OF_AD_ACCUMULATE_PER_DAY)});
}

Routine AdAccumulateRewardPopup::HandOver(RewardData reward) {
    constexpr float SECONDS = 0.5f;
    co_yield RealSeconds(SECONDS);
    auto fill = [this](float part) { progressImg->fillAmount = part; };
    // The bar fills from where Refresh left it, for example from 2/3. The wait below lasts as long
    // as the tween, so the box is ticked when the bar is full.
    Tween(progressImg, fill, progressImg->fillAmount, 1, SECONDS).InRealTime();
    co_yield RealSeconds(SECONDS);
    // AdsPerReward is at least 1, so the subtraction can't wrap around. The test covers a sheet
    // with fewer boxes than ads.
    if (std::size_t last = std::size_t(AdAccumulateRewardController::AdsPerReward()) - 1; last < checkBoxAnimations.size())
        checkBoxAnimations[last]->Toggle();
    titleTxt->text = Translated("The reward is yours!");
    SoundEffects::Play("reward");
    Punch(rewardIconImg->object, rewardIconImg->object->scale, {0.3f, 0.3f}, 0.5f).InRealTime();
    RewardSystem::Instance()->OnSeen(reward);
}
