/*
 * Hands out a thing once its condition is met: coins are checked and spent here, an ad is left to
 * RewardedAd, and an event merely opens its scene, without calling give.
 */
#include "flow/Unlock.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/text/TextTranslator.h"
#include "core/ui/ToastManager.h"
#include "engine/platform/Analytics.h"
#include "flow/RewardedAd.h"
#include "flow/SceneController.h"

// With coins = 50 the result is COINS, but NONE if an eventId is set as well. canUnlockByAds
// matters only at a price below 1, and then the event depends on it too.
Unlock::Way Unlock::OnlyWay() const {
    bool isOfEvent = !eventId.empty();
    if (coins > 0) return isOfEvent ? NONE : COINS;
    if (!canUnlockByAds) return NONE;
    return isOfEvent ? EVENT : AD;
}

bool Unlock::CheckCoins(int coins) {
    if (PlayerDataKeys::GetPlayerCoin() >= coins) return true;
    ToastManager::Instance()->showToast(Translated("Not enough coin!"));
    return false;
}

bool Unlock::Buy(int coins, const std::string& item, const Give& give) {
    if (!CheckCoins(coins)) return false;
    PlayerDataKeys::SpendPlayerCoin(coins);
    give();
    Analytics::LogResource({Analytics::SINK, "Coin", coins, "BonusCoin", item});
    return true;
}

void Unlock::Take(Way way, const std::string& item, Give give) const {
    if (way == COINS) Buy(coins, item, give);
    if (way == AD) RewardedAd::Earn(std::move(give));
    if (way != EVENT) return;
    if (auto* scene = Scenes::Find<SceneController>())
        scene->LoadScene(eventId);
    else
        LogError("NOT FOUND SceneController in scene");
}
