/*
 * Takes coins for watched ads through the coin counter and its popup, and checks that the limit of
 * 10 a day follows the clock. The network's ad is replaced by a routine that ends at once and can
 * move the clock while it runs.
 */
#include "core/ui/CommonPopup.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "flow/RewardedAd.h"
#include "progression/MenuOfPlayer.h"
#include "progression/coins/PlayerInfo.h"

class CoinCounterTest : public MenuOfPlayer {
protected:
    CoinCounterTest() {
        RewardedAd::Show = [this]() -> RoutineOf<RewardedAd::Outcome> {
            // The clock moves before the outcome is returned, so the coins are booked at the time
            // when the ad ends.
            if (endOfAd) SetClock(endOfAd);
            co_return outcome;
        };
    }

    // The replacement holds `this`, so it must not outlive the test.
    ~CoinCounterTest() override { RewardedAd::Show = RewardedAd::ShowOfNetwork; }

    // Asks for coins until no more are offered, and returns how many ads that took.
    static int TakeAllAt(PlayerInfo* counter) {
        Step(1);
        int ads = 0;
        for (; counter->getMoreCoinButton->IsActive() && ads < 100; ads++) TakeOneAt(counter);
        return ads;
    }

    static void TakeOneAt(PlayerInfo* counter) {
        counter->OnAddMoreCoin();
        Step(1);
        CommonPopup::ins()->buttons[0]->Click();
        Step(1);
    }

    PlayerInfo* ShowCounter() { return Resources::Spawn("coins/CoinCounter", canvas)->Get<PlayerInfo>(); }

    int TakeAll() {
        PlayerInfo* counter = ShowCounter();
        int ads = TakeAllAt(counter);
        // Gives the shown number time to reach the stored one.
        Step(60);
        EXPECT_EQ(counter->coinText->text, Join(PlayerDataKeys::GetPlayerCoin()));
        counter->object->Destroy();
        Step(1);
        return ads;
    }

    RewardedAd::Outcome outcome = RewardedAd::EARNED;
    const char* endOfAd = nullptr; // time at which the ad ends; null: at once
};

TEST_F(CoinCounterTest, CoinsForAdsAreLimitedByTheDay) {
    int coins = PlayerDataKeys::GetPlayerCoin();
    EXPECT_EQ(TakeAll(), 10);
    EXPECT_EQ(TakeAll(), 0);
    SetClock("2026-06-02 00:01");
    EXPECT_EQ(TakeAll(), 10);
    // 20 ads at 10 coins each.
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins + 200);
    Settings::SetText("lastTimeGetMoreCoin", "2.6.26"); // a date that the game can't read
    // An unreadable date counts as today with nothing left, and the next day is free again.
    EXPECT_EQ(TakeAll(), 0);
    SetClock("2026-06-03 00:01");
    EXPECT_EQ(TakeAll(), 10);

    SetClock("2040-01-01 12:00"); // the player has set the clock ahead by mistake
    EXPECT_EQ(TakeAll(), 10);
    SetClock("2026-06-04 12:00");
    // The stored day lies ahead in 2040, so nothing is given now, but the wait lasts only until
    // tomorrow and not until 2040.
    EXPECT_EQ(TakeAll(), 0);
    SetClock("2026-06-05 00:01");
    EXPECT_EQ(TakeAll(), 10);
}

TEST_F(CoinCounterTest, ANewDayBeginsAlsoOnAScreenThatStaysOpenAndDuringAnAd) {
    PlayerInfo* counter = ShowCounter();
    EXPECT_EQ(TakeAllAt(counter), 10);
    SetClock("2026-06-02 00:01");
    EXPECT_EQ(TakeAllAt(counter), 10);

    SetClock("2026-06-03 23:59");
    // Lets the open counter notice the new day before the first ad is asked for.
    Step(1);
    for (int i = 0; i < 9; i++) TakeOneAt(counter);
    endOfAd = "2026-06-04 00:01";
    TakeOneAt(counter); // the first one of the new day
    EXPECT_EQ(TakeAllAt(counter), 9);
}
