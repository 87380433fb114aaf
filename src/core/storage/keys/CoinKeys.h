#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/StoredTime.h"
#include "core/storage/StoredValue.h"

// Coins and rewards: how many coins the player has, and which rewards for ads, logins and events they have received.
class CoinKeys {
public:
    using Text = const std::string&;

    // clang-format off
    STORED(int, GetPlayerCoin, SetPlayerCoin, "PlayerCoin", GameConfig::DEFAULT_PLAYER_COIN)
    static void AddPlayerCoin(int amount) { SetPlayerCoin(GetPlayerCoin() + amount); }
    static void SpendPlayerCoin(int amount) { SetPlayerCoin(GetPlayerCoin() - amount); } // can go below 0

    // ---- for ads
    STORED(int, GetCoinAdsCountToday, SetCoinAdsCountToday, "NumTimeGetMoreCoinByAdsInDay", 0) // ads watched for coins today
    // When an ad last gave coins.
    STORED(DateTime, GetLastTimeGetMoreCoin, SetLastTimeGetMoreCoin, "lastTimeGetMoreCoin", DateTime())
    static bool IsNewDayForCoinAds(DateTime now) { return StoredTime::IsNewDay(Settings::GetText("lastTimeGetMoreCoin"), now); }
    // Ads seen towards the next reward, such rewards received that day, and the day for which both counts hold.
    STORED(int, GetAdAccumulateCount, SetAdAccumulateCount, "NumberAdAccumulateReward", 0)
    STORED(int, GetAdAccumulateRewardCount, SetAdAccumulateRewardCount, "NumberTimeReceiveAdAccumulateReward", 0)
    STORED(DateTime, GetLastTimeLoginAdAccumulate, SetLastTimeLoginAdAccumulate, "LastTimeLoginAdAccumulate", DateTime())
    // When a banner with a reward was tapped.
    STORED(DateTime, GetLastTimeOutGame, SetLastTimeOutGame, "last_time_out_game", DateTime())

    // ---- for logins and events, and from the prize wheel
    STORED(DateTime, GetLastLoginTime, SetLastLoginTime, "last-time-login", DateTime()) // last day counted by the login bonuses
    static bool IsNewDayForLogin(DateTime now) { return StoredTime::IsNewDay(Settings::GetText("last-time-login"), now); }
    STORED(int, GetLoginDay, SetLoginDay, Join("login-day-", bonus), 0, Text bonus) // days that this login bonus has counted
    STORED(bool, IsLoginBonusRewardClaimed, SetLoginBonusRewardClaimed, Join("login-bonus-claimed-reward-", bonus, "-", day),
           false, Text bonus, int day)
    STORED(bool, IsEventRewardReceived, SetEventRewardReceived, Join("EventRewardReceived-", event, "-", week),
           false, Text event, Text week)
    STORED(int, GetGachaItemCount, SetGachaItemCount, Join("gachaItem_", item), 0, Text item)
    static void AddGachaItemCount(Text item, int amount) { SetGachaItemCount(item, GetGachaItemCount(item) + amount); }
    STORED(bool, IsGachaShown, SetGachaShown, Join("show_gacha_", gacha), false, Text gacha)
    // clang-format on
};
