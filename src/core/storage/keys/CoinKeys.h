#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/StoredTime.h"
#include "core/storage/keys/StoredKeys.h"

// Coins and rewards: what the player has, buys, and gets for an ad, a day or an event.
class CoinKeys : public StoredKeys {
public:
    // clang-format off
    KEY_INT(GetPlayerCoin, SetPlayerCoin, "PlayerCoin", GameConfig::DEFAULT_PLAYER_COIN)
    static void AddPlayerCoin(int amount) { SetPlayerCoin(GetPlayerCoin() + amount); }
    static void SpendPlayerCoin(int amount) { SetPlayerCoin(GetPlayerCoin() - amount); } // also below 0: compare first

    // ---- for ads
    KEY_INT(GetCoinAdsCountToday, SetCoinAdsCountToday, "NumTimeGetMoreCoinByAdsInDay", 0) // watched for coins
    KEY_DATE(GetLastTimeGetMoreCoin, SetLastTimeGetMoreCoin, "lastTimeGetMoreCoin")        // by an ad
    static bool IsNewDayForCoinAds(DateTime now) { return StoredTime::IsNewDay(Settings::GetText("lastTimeGetMoreCoin"), now); }
    KEY_INT(GetAdAccumulateCount, SetAdAccumulateCount, "NumberAdAccumulateReward", 0)     // seen towards the next reward
    KEY_INT(GetAdAccumulateRewardCount, SetAdAccumulateRewardCount, "NumberTimeReceiveAdAccumulateReward", 0) // such rewards today
    KEY_DATE(GetLastTimeLoginAdAccumulate, SetLastTimeLoginAdAccumulate, "LastTimeLoginAdAccumulate")         // day of both counts
    KEY_DATE(GetLastTimeOutGame, SetLastTimeOutGame, "last_time_out_game") // when a banner was tapped that can earn a reward

    // ---- for coming back, for events, and by luck
    KEY_DATE(GetLastLoginTime, SetLastLoginTime, "last-time-login")             // day that the login bonuses counted last
    static bool IsNewDayForLogin(DateTime now) { return StoredTime::IsNewDay(Settings::GetText("last-time-login"), now); }
    KEY_INT(GetLoginDay, SetLoginDay, Join("login-day-", bonus), 0, Text bonus) // days counted in this login bonus
    KEY_FLAG(IsLoginBonusRewardClaimed, SetLoginBonusRewardClaimed, Join("login-bonus-claimed-reward-", bonus, "-", day), 0,
             Text bonus, int day)
    KEY_FLAG(IsEventRewardReceived, SetEventRewardReceived, Join("EventRewardReceived-", event, "-", week), 0, Text event, Text week)
    KEY_INT(GetGachaItemCount, SetGachaItemCount, Join("gachaItem_", item), 0, Text item)
    static void AddGachaItemCount(Text item, int amount) { SetGachaItemCount(item, GetGachaItemCount(item) + amount); }
    KEY_FLAG(IsGachaShown, SetGachaShown, Join("show_gacha_", gacha), 0, Text gacha)
    // clang-format on
};
