/*
 * Checks what a player gets for ads: gifts that add up over interstitials, and a star for a look
 * at a touched banner. The first half starts a run at a set time, lets ads come one by one and
 * compares the text shown before each with the coins and tickets owned. The ad counters lie in the
 * stored player data, so they pass from one run to the next. The second half plays a song, raises
 * the banner's event and keeps the engine paused while the player is away.
 */
#include "ads/AdsManager.h"
#include "ads/Banner.h"
#include "battle/ShortSongTest.h"
#include "battle/lucky/LuckyItem.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/Sheet.h"
#include "core/util/DelayedCallHost.h"
#include "engine/Document.h"
#include "engine/draw/Text.h"
#include "engine/ui/Button.h"
#include "flow/Interstitial.h"
#include "progression/MenuOfPlayer.h"
#include "progression/ads/AdAccumulateRewardController.h"
#include "progression/ads/AdAccumulateRewardPopup.h"
#include "progression/ads/AdBannerRewardController.h"

using P = PlayerDataKeys;

class AccumulatedAdsTest : public MenuOfPlayer {
protected:
    // Coins weigh 100 so that one number tells both apart: 3 tickets add 3 and 2 coins add 200.
    // This holds while there are fewer than 100 tickets.
    static int Worth() { return P::GetPlayerCoin() * 100 + P::GetGachaItemCount("ticket"); } // coins and tickets

    static void StartRun(const char* time) {
        SetClock(time);
        // The old controller has to be gone before Instance() is asked, or the run would go on
        // with its state instead of what is stored.
        if (auto* before = Scenes::Find<AdAccumulateRewardController>()) before->object->DestroyNow();
        AdAccumulateRewardController::Instance();
    }

    // An ad comes by itself. Gives what the player reads before it; empty: nothing keeps him from it.
    static std::string SeeAd() {
        RoutineHandle waiting = DelayedCallHost::Instance()->StartRoutine(Interstitial::Announce());
        std::string read;
        if (waiting.IsRunning()) {
            auto* popup = Scenes::Find<AdAccumulateRewardPopup>();
            // Taken with the popup already open, so a gift paid only while it is shown would
            // change the sum within the 90 frames.
            int worth = Worth();
            Step(90);
            EXPECT_EQ(Worth(), worth) << "the player has what is shown already";
            read = popup->titleTxt->text + " " + popup->numTxt->text;
            popup->container->GoBack();
            Step(20);
        }
        EXPECT_FALSE(waiting.IsRunning());
        // The ad follows its announcement, so the text read above doesn't count it yet: with 3 ads
        // to a reward, the first call reads 3.
        AdsManager::onInterstitial.Raise();
        return read;
    }
};

TEST_F(AccumulatedAdsTest, EachAdCountsAndTheRewardIsOwnedBeforeItIsSeen) {
    GameConfig::NUM_REWARD_OF_AD_ACCUMULATE_PER_DAY = 2;
    StartRun("2026-06-01 12:00");
    int worth = Worth();
    for (const char* left : {"3", "2", "1"}) EXPECT_EQ(SeeAd(), Join("Ads until this is yours: ", left, " x3"));
    EXPECT_EQ(Worth(), worth);
    StartRun("2026-06-02 12:00"); // what is earned outlives the day and the run
    // The three ads were seen the day before, but the gift is given now, so it is the first of
    // this day's 2.
    EXPECT_EQ(SeeAd(), "The reward is yours! x3");
    EXPECT_EQ(Worth(), worth + 3);
    EXPECT_TRUE(RewardSystem::Instance()->pendingRewards.empty()) << "the player has been told of the rewards";
    // The ad behind the reward's popup counts for the next reward already, so 2 of 3 are left.
    EXPECT_EQ(SeeAd(), "Ads until this is yours: 2 x2");
    SeeAd();
    EXPECT_EQ(SeeAd(), "The reward is yours! x2");
    EXPECT_EQ(Worth(), worth + 203);
    for (int i = 0; i < 5; i++) EXPECT_EQ(SeeAd(), "") << "today's rewards are used up";
}

TEST_F(AccumulatedAdsTest, CountersThatMakeNoSenseHarmNobody) {
    struct {
        const char *what, *day = "06/01/2026 00:00:00"; // the test begins on this day
        int seen = 1, taken = 9, perReward = 3;
        // The text is empty where the day's limit holds. The next day asks for 3 ads again, as ads
        // that don't make up a whole reward are dropped overnight: after 99 seen ads the reward is
        // shown, one more ad follows, and that one is forgotten.
        const char *today = "", *tomorrow = "Ads until this is yours: 3 x3";
    } const cases[] = {{.what = "too many rewards taken"},
                       {.what = "a day that hasn't come", .day = "01/01/2099 00:00:00"},
                       {.what = "no day", .day = "yesterday", .today = "Ads until this is yours: 3 x3"},
                       {.what = "too many ads seen", .seen = 99, .taken = -5, .today = "The reward is yours! x3"},
                       {.what = "no ads for a reward",
                        .seen = -9,
                        .taken = 0,
                        .perReward = 0,
                        .today = "Ads until this is yours: 1 x3",
                        .tomorrow = "The reward is yours! x3"}};

    // In the last case -9 ads count as 0 and 0 ads for a reward as 1, so 1 is left; the ad that
    // follows earns the reward, which is still there the next day. A stored day in 2099 holds back
    // only today's rewards, not those of tomorrow.
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        Settings::SetText("LastTimeLoginAdAccumulate", c.day);
        P::SetAdAccumulateCount(c.seen);
        P::SetAdAccumulateRewardCount(c.taken);
        GameConfig::NUM_AD_ACCUMULATE_PER_REWARD = c.perReward;
        StartRun("2026-06-01 12:00");
        EXPECT_EQ(SeeAd(), c.today);
        StartRun("2026-06-02 12:00");
        EXPECT_EQ(SeeAd(), c.tomorrow);
    }
}

TEST_F(AccumulatedAdsTest, ADayOfAdsIsWorthLessThanASong) {
    Document remote = Document::Read("remote.json");
    int most = std::stoi(remote.Root()["NROAAPD"].Text()), coins = P::GetPlayerCoin();
    GameConfig::NUM_REWARD_OF_AD_ACCUMULATE_PER_DAY = most;
    StartRun("2026-06-01 12:00");
    // Meant to be far more ads than the day's rewards need, so that the limit ends the giving and
    // not a lack of ads.
    for (int i = 0; i < 99; i++) SeeAd();
    EXPECT_EQ(P::GetAdAccumulateRewardCount(), most);
    EXPECT_LT(P::GetPlayerCoin() - coins, GameConfig::NUM_COIN_BONUS_EACH_SONG_EASY);
    // Unlike the coins, the tickets are compared as a whole stock, so those owned at the start
    // count too.
    EXPECT_LT(P::GetGachaItemCount("ticket"), GameConfig::MAX_NUM_ITEM_BONUS_EACH_SONG / 2);
}

// ---- a touched banner
class BannerRewardTest : public ShortSongTest {
protected:
    static int Stars() { return int(Scenes::FindAll<LuckyItem>().size()); }

    // Counts 60 to the second, so 5 seconds make 300. The last wait runs with the engine going
    // again, so that the return is noticed before the test looks.
    static void BeAway(double seconds) {
        Engine::SetPaused(true);
        Wait(int(seconds * 60));
        Engine::SetPaused(false);
        Wait(1);
    }
};

TEST_F(BannerRewardTest, AGoodLookAtABannerPausesTheSongAndBringsAStar) {
    AdBannerRewardController::Instance();
    GameConfig::TIME_OUT_GAME_AFTER_CLICK_BANNER = 3;

    // The values lie on both sides of each limit: 14 launches are too few and 15 enough, 1 second
    // is below the 3 set above and 5 is beyond it.
    struct {
        const char* what;
        int launches = 15;
        double away = 5;
        bool isTouched = true, isTouchedInMenu = false, isAsked = false, hasStar = false;
    } const cases[] = {{.what = "a new player", .launches = 14},
                       {.what = "a short look", .away = 1, .isAsked = true},
                       {.what = "a good look", .isAsked = true, .hasStar = true},
                       {.what = "a call", .isTouched = false},
                       {.what = "from the pause menu", .isTouchedInMenu = true}};

    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        P::SetGamePlayCount(c.launches);
        P::SetLastTimeOutGame({});
        Begin();
        Play(24);
        if (c.isTouchedInMenu) Game().PauseGame();
        if (c.isTouched) Banner::onTouched.Raise();
        BeAway(c.away);
        EXPECT_EQ(CommonPopup::ins()->IsOpen(), c.isAsked);
        EXPECT_EQ(Game().gameState, c.isAsked || c.isTouchedInMenu ? GameController::PAUSE : GameController::PREPARING);
        // Counted before the click, as the star comes only with the answer to the popup.
        int stars = Stars();
        if (c.isAsked) CommonPopup::ins()->buttons[0]->Click();
        if (c.isTouchedInMenu) Game().ResumeGame();
        EXPECT_EQ(Stars() - stars, c.hasStar);
        Wait(180);
        EXPECT_EQ(Game().gameState, GameController::PLAYING);
        if (!c.hasStar) continue;
        Banner::onTouched.Raise();
        BeAway(c.away);
        EXPECT_FALSE(CommonPopup::ins()->IsOpen()) << "a banner is rewarded once a song";
    }
}
