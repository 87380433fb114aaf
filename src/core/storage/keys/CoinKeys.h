#pragma once
#include "core/config/GameConfig.h"
#include "core/storage/StoredTime.h"
#include "core/storage/StoredValue.h"

// The player's coins, what they have won at the prize wheel, and which rewards for ads, logins and events they have received.
class CoinKeys {
public:
    using Id = const std::string&;

    // clang-format off
    STORED(int, GetPlayerCoin, SetPlayerCoin, "PlayerCoin", GameConfig::DEFAULT_PLAYER_COIN)
    static void AddPlayerCoin(int amount) { SetPlayerCoin(GetPlayerCoin() + amount); }
    static void SpendPlayerCoin(int amount) { SetPlayerCoin(GetPlayerCoin() - amount); } // the number of coins can fall below 0

    // ---- coins for ads
    STORED(int, GetCoinAdsCountToday, SetCoinAdsCountToday, "NumTimeGetMoreCoinByAdsInDay", 0) // ads watched for coins today
    // The day on which an ad last gave coins.
    STORED(DateTime, GetLastTimeGetMoreCoin, SetLastTimeGetMoreCoin, "lastTimeGetMoreCoin", DateTime())
    static bool IsNewDayForCoinAds(DateTime now) { return StoredTime::IsNewDay(Settings::GetText("lastTimeGetMoreCoin"), now); }

    // ---- rewards for ads that come unasked: one for every few ads
    STORED(int, GetAdAccumulateCount, SetAdAccumulateCount, "NumberAdAccumulateReward", 0) // ads seen since the last such reward
    // Rewards received today for ads that come unasked.
    STORED(int, GetAdAccumulateRewardCount, SetAdAccumulateRewardCount, "NumberTimeReceiveAdAccumulateReward", 0)
    // The day for which GetAdAccumulateCount and GetAdAccumulateRewardCount hold.
    STORED(DateTime, GetLastTimeLoginAdAccumulate, SetLastTimeLoginAdAccumulate, "LastTimeLoginAdAccumulate", DateTime())
    // When the player touched a banner during a song, which can earn a reward. DateTime(): no such touch.
    STORED(DateTime, GetLastTimeOutGame, SetLastTimeOutGame, "last_time_out_game", DateTime())

    // ---- logins and events
    STORED(DateTime, GetLastLoginTime, SetLastLoginTime, "last-time-login", DateTime()) // last day counted by the login bonuses
    static bool IsNewDayForLogin(DateTime now) { return StoredTime::IsNewDay(Settings::GetText("last-time-login"), now); }
    STORED(int, GetLoginDay, SetLoginDay, Join("login-day-", bonus), 0, Id bonus) // days that this login bonus has counted
    STORED(bool, IsLoginBonusRewardClaimed, SetLoginBonusRewardClaimed, Join("login-bonus-claimed-reward-", bonus, "-", day),
           false, Id bonus, int day)
    STORED(bool, IsEventRewardReceived, SetEventRewardReceived, Join("EventRewardReceived-", event, "-", week),
           false, Id event, Id week)

    // ---- the prize wheel
    STORED(int, GetGachaItemCount, SetGachaItemCount, Join("gachaItem_", item), 0, Id item)
    static void AddGachaItemCount(Id item, int amount) { SetGachaItemCount(item, GetGachaItemCount(item) + amount); }
    STORED(bool, IsGachaShown, SetGachaShown, Join("show_gacha_", gacha), false, Id gacha)
    // clang-format on
};
