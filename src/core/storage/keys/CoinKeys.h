#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/StoredTime.h"
#include "core/storage/keys/StoredKeys.h"

// Coins and rewards: how many coins the player has, and which rewards for ads, logins and events they have received.
class CoinKeys : public StoredKeys {
public:
    // clang-format off
    KEY_INT(GetPlayerCoin, SetPlayerCoin, "PlayerCoin", GameConfig::DEFAULT_PLAYER_COIN)
    static void AddPlayerCoin(int amount) { SetPlayerCoin(GetPlayerCoin() + amount); }
    static void SpendPlayerCoin(int amount) { SetPlayerCoin(GetPlayerCoin() - amount); } // can go below 0

    // ---- for ads
    KEY_INT(GetCoinAdsCountToday, SetCoinAdsCountToday, "NumTimeGetMoreCoinByAdsInDay", 0) // ads watched for coins today
    KEY_DATE(GetLastTimeGetMoreCoin, SetLastTimeGetMoreCoin, "lastTimeGetMoreCoin")        // when an ad last gave coins
    static bool IsNewDayForCoinAds(DateTime now) { return StoredTime::IsNewDay(Settings::GetText("lastTimeGetMoreCoin"), now); }
    // Ads seen towards the next reward, such rewards received that day, and the day for which both counts hold.
    KEY_INT(GetAdAccumulateCount, SetAdAccumulateCount, "NumberAdAccumulateReward", 0)
    KEY_INT(GetAdAccumulateRewardCount, SetAdAccumulateRewardCount, "NumberTimeReceiveAdAccumulateReward", 0)
    KEY_DATE(GetLastTimeLoginAdAccumulate, SetLastTimeLoginAdAccumulate, "LastTimeLoginAdAccumulate")
    KEY_DATE(GetLastTimeOutGame, SetLastTimeOutGame, "last_time_out_game") // when a banner with a reward was tapped

    // ---- for logins and events, and from the prize wheel
    KEY_DATE(GetLastLoginTime, SetLastLoginTime, "last-time-login")             // last day counted by the login bonuses
    static bool IsNewDayForLogin(DateTime now) { return StoredTime::IsNewDay(Settings::GetText("last-time-login"), now); }
    KEY_INT(GetLoginDay, SetLoginDay, Join("login-day-", bonus), 0, Text bonus) // days that this login bonus has counted
    KEY_FLAG(IsLoginBonusRewardClaimed, SetLoginBonusRewardClaimed, Join("login-bonus-claimed-reward-", bonus, "-", day), 0,
             Text bonus, int day)
    KEY_FLAG(IsEventRewardReceived, SetEventRewardReceived, Join("EventRewardReceived-", event, "-", week), 0, Text event, Text week)
    KEY_INT(GetGachaItemCount, SetGachaItemCount, Join("gachaItem_", item), 0, Text item)
    static void AddGachaItemCount(Text item, int amount) { SetGachaItemCount(item, GetGachaItemCount(item) + amount); }
    KEY_FLAG(IsGachaShown, SetGachaShown, Join("show_gacha_", gacha), 0, Text gacha)
    // clang-format on
};
