/*
 * Tests how the game loads, paces, shows and rewards ads, and how consent, remote configuration
 * and leaving the game bear on them. The two pacing tests feed plain times to a pacing object; the
 * others run a simulated engine, where Start puts a scripted or panel-based network behind a fresh
 * AdsManager and Step moves time on in small frames. Requests run as coroutines, so a test asks,
 * steps, and then checks the answer, the cover or the logged analytics events. AdsManager,
 * GameConfig and the player's data are global, so they must be set before the step that reads
 * them.
 */
#include "TestFolder.h"
#include "ads/AdsManager.h"
#include "ads/Banner.h"
#include "ads/ContextScreenManager.h"
#include "ads/MediationAdsSdk.h"
#include "ads/OutsidePanel.h"
#include "ads/PanelConsentSdk.h"
#include "core/config/GameConfig.h"
#include "core/config/RemoteConfig.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/BannerArea.h"
#include "core/ui/Sheet.h"
#include "core/util/DelayedCallHost.h"
#include "engine/Engine.h"
#include "engine/PerRun.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/data/Settings.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "engine/platform/ConsentSdk.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "flow/AppOpenAds.h"
#include "flow/Interstitial.h"
#include "flow/RewardedAd.h"
#include "flow/loading/AlphaLoading.h"
#include <gtest/gtest.h>

using Sdk = SimulatedAdsSdk;

namespace {
// Logs each pause and return in order, so that a test can compare one string and notice a missing,
// doubled or swapped call.
struct AwayListener : Component {
    std::string heard;

    void OnPaused(bool isAway) override { heard += isAway ? "away " : "back "; }
};

COMPONENT(AwayListener, Component);

// The game's own content, and a network that does what the test says.
class AdsTest : public testing::Test {
protected:
    AdsTest() {
        std::string error;
        Resources::Open(CONTENT_FOLDER);
        Settings::Open(folder / "settings");
        Screen::Open(Screen::NONE, 540, 960, error);
        Engine::Start(Engine::SIMULATED);
        Analytics::service = [this](const std::string& event, int) { events += event + "\n"; };
    }

    // The engine stops before the settings and the screen close. The folder that holds the
    // settings is a member, so it is destroyed only after this body has run.
    ~AdsTest() override {
        Engine::Stop();
        Settings::Open("");
        Screen::Close();
    }

    // Replaces the whole ads object, so each call starts with new pacing and new loads. The
    // network must be in AdsManager::sdk before the components are added. They hang under the kept
    // root because tests load scenes while an ad is open. Time isn't reset: a second Start in one
    // test goes on from the clock of the first.
    template <class Network> std::shared_ptr<Network> Start(std::vector<AdsSdk::Kind> kinds, Sdk::Answer answer = Sdk::SUCCEED) {
        auto network = std::make_shared<Network>();
        for (auto kind : kinds) network->hasAds[kind] = true;
        network->answer = answer;
        AdsManager::sdk = network;
        if (AdsManager::ins) AdsManager::ins->object->DestroyNow();
        auto* ads = new SceneObject("Ads", Scenes::KeptRoot());
        ads->Add<AdsManager>();
        ads->Add<AppOpenAds>();
        ads->Add<ContextScreenManager>()->Init();
        // Two frames let the first requests be answered. Events logged meanwhile are dropped
        // afterwards, so tests compare only what they cause themselves.
        Step(0.1);
        events.clear();
        return network;
    }

    // Runs frames of 0.05 seconds until the time is up. The 0.01 taken off the end keeps rounding
    // from adding a frame: for 0.1 the limit is 0.09, which the second frame passes. Times in
    // tests are thus exact to about one frame.
    static void Step(double seconds) {
        for (double end = Time::real + seconds - 0.01; Time::real < end;) Engine::Step(0.05);
    }

    static bool IsCovered() { return Scenes::Find<AlphaLoading>(); }

    // NOT_YET means that the coroutine is still suspended. This is not Sdk::Answer, which Start
    // takes and which scripts the network.
    enum Answer : int { NOT_YET, SHOWN, NOT_SHOWN };

    // The routine runs up to its first real wait inside StartRoutine, so a refusal is there on
    // return, while an ad that is being shown leaves NOT_YET. The result comes later through the
    // member, which tests read after stepping.
    Answer AskForInterstitial(bool isMain) { // what is known before the call returns
        answer = NOT_YET;
        // The lambda takes parameters instead of capturing: a coroutine keeps its parameters in
        // its frame, but captures would die with the temporary lambda at the end of this
        // statement. The reference has to point at the member, as a local would be gone when the
        // ad closes.
        DelayedCallHost::Instance()->StartRoutine(
            [](Answer& to, bool main) -> Routine { to = co_await Interstitial::Show(main) ? SHOWN : NOT_SHOWN; }(answer, isMain));
        return answer;
    }

    TestFolder folder;
    std::string events;
    Answer answer = NOT_YET;
};
} // namespace

TEST(AdsPacingTest, AdsBetweenScenesKeepTheirDistance) {
    GameConfig::NUMBER_TIME_PLAY_GAME_CAN_SHOW_ADS = 2;

    // Puts both answers into one string: "songs " for the call with true, "menus " for the one
    // with false. A single comparison then covers both limits.
    auto allowed = [](const AdsPacing& pacing, double now, int songs = 2) {
        return Join(pacing.CanShowInterstitialNow(true, now, songs) ? "songs " : "",
                    pacing.CanShowInterstitialNow(false, now, songs) ? "menus " : "");
    };
    AdsPacing pacing;
    EXPECT_EQ(allowed(pacing, 4.9), "");
    EXPECT_EQ(allowed(pacing, 5), "songs ");
    // With no ad so far, the time counts from 0: 5 seconds are enough after a song, while menus
    // are still refused at 5 and allowed at 60.
    EXPECT_EQ(allowed(pacing, 60), "songs menus ");
    EXPECT_EQ(allowed(pacing, 60, 1), "") << "a new player's first song is followed by no ad";
    pacing.OnInterstitial(100);
    EXPECT_EQ(allowed(pacing, 104.9), "");
    EXPECT_EQ(allowed(pacing, 105), "songs ");
    // A rewarded ad holds back both kinds for the short pause only. At 160 it is 5 seconds old and
    // the interstitial 60, so menus are allowed as well; moved to 156, it is 4.9 seconds old at
    // 160.9 and blocks both.
    pacing.OnReward(155);
    EXPECT_EQ(allowed(pacing, 160), "songs menus ");
    pacing.OnReward(156);
    EXPECT_EQ(allowed(pacing, 160.9), "");
    ForgetRun();
}

TEST(AdsPacingTest, AppOpenAdsKeepTheirDistance) {
    GameConfig::TIME_BETWEEN_NORMAL_ADS_AND_APP_OPEN_ADS = 60;
    GameConfig::NUMBER_TIME_SHOW_APP_OPEN_ADS = 2;

    auto allowed = [](const AdsPacing& pacing, double now) {
        return Join(pacing.CanShowAppOpenNow(true, now) ? "start " : "", pacing.CanShowAppOpenNow(false, now) ? "return " : "");
    };
    // The ad at the start of the game ignores the pause of 60 seconds, while the one on return
    // keeps it, even from time 0.
    EXPECT_EQ(allowed({}, 1), "start ");
    EXPECT_EQ(allowed({}, 60), "start return ");
    // Each kind of ad is tried alone, with ages of 59, 40 and 59 seconds, and each is enough to
    // block the ad on return.
    EXPECT_EQ(allowed({.LastTimeShowAdsFullVideo = 100}, 159), "start ");
    EXPECT_EQ(allowed({.lastTimeShowAdsReward = 120}, 160), "start ");
    EXPECT_EQ(allowed({.lastTimeShowAppOpenAd = 101}, 160), "start ");
    // Filled by position, so it depends on the order of the fields in AdsPacing. At 160 the times
    // of 100 are exactly 60 seconds old, which is already enough.
    AdsPacing aMinuteAgo{100, 100, 100, 100, 1};
    EXPECT_EQ(allowed(aMinuteAgo, 160), "start return ");
    // The limit on the count comes before everything else: with 2 shown out of 2, even the ad at
    // the start is refused, however long ago the last one was.
    EXPECT_EQ(allowed({.appOpenAdShownCount = 2}, 999), "");
    ForgetRun();
}

// Where there is no rewarded ad, another kind takes its place; one that has no reward itself gives it when it has gone.
TEST_F(AdsTest, AnAdTellsWhetherItsRewardIsEarned) {
    using enum AdsSdk::Kind;

    struct {
        const char* what;
        std::vector<AdsSdk::Kind> kinds;
        Sdk::Answer answer;
        RewardedAd::Outcome outcome;
        const char* events;
    } const cases[] = {
        {"watched", {REWARDED}, Sdk::SUCCEED, RewardedAd::EARNED, ""},
        {"closed early", {REWARDED}, Sdk::SKIP, RewardedAd::SKIPPED, ""},
        {"failed", {REWARDED}, Sdk::FAIL, RewardedAd::FAILED, "Ads:OnAdFailedToShow:rewardBasedVideo\n"},
        {"rewarded interstitial, watched", {REWARDED_INTERSTITIAL}, Sdk::SUCCEED, RewardedAd::EARNED, ""},
        {"rewarded interstitial, failed", {REWARDED_INTERSTITIAL}, Sdk::FAIL, RewardedAd::FAILED, ""},
        {"interstitial, watched", {INTERSTITIAL}, Sdk::SUCCEED, RewardedAd::EARNED, ""},
        {"interstitial, failed", {INTERSTITIAL}, Sdk::FAIL, RewardedAd::FAILED, "Ads:OnAdFailedToShow:Interstitial\n"},
        {"none there",
         {},
         Sdk::SUCCEED,
         RewardedAd::FAILED,
         "Ads:FailedShow:RewardedVideo\nAds:OnAdFailedToLoad:rewardBasedVideo\n"}};

    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        Start<Sdk>(c.kinds, c.answer);
        for (int time = 0; time < 2; time++) { // the next one is there afterwards
            // -1 is no outcome, so it shows that the routine is still waiting. Only the case
            // without ads may have replaced it by the time StartRoutine returns.
            int outcome = -1;
            // Start clears the log only once; without this the second round would also see the
            // events of the first.
            events.clear();
            DelayedCallHost::Instance()->StartRoutine([](int& to) -> Routine { to = co_await RewardedAd::Show(); }(outcome));
            EXPECT_EQ(outcome == -1, !c.kinds.empty()) << "a network without ads answers at once";
            Step(1);
            EXPECT_EQ(outcome, c.outcome);
            EXPECT_EQ(events, c.events);
            EXPECT_FALSE(IsCovered());
        }
    }
}

TEST_F(AdsTest, AChangeOfSceneWaitsOnlyForAnAdThatIsShown) {
    EXPECT_EQ(AskForInterstitial(true), NOT_SHOWN) << "nobody has the ads";
    Start<Sdk>({});
    // The long pause for menus has to be over, so that the refusal below comes from the lack of
    // ads and not from pacing.
    Step(60);
    EXPECT_EQ(AskForInterstitial(false), NOT_SHOWN);

    auto network = Start<Sdk>({AdsSdk::INTERSTITIAL});
    EXPECT_EQ(AskForInterstitial(true), NOT_YET);
    EXPECT_TRUE(IsCovered());
    Step(1);
    EXPECT_EQ(answer, SHOWN);
    EXPECT_EQ(AskForInterstitial(true), NOT_SHOWN) << "the next ad would come too soon";
    EXPECT_FALSE(IsCovered());

    GameConfig::ADMOB_FULL_ID = "another";
    // The ad that was loaded under the old id is refused as expired, and a new one is requested
    // under the new id. The limit goes back to 60 before the next request, or the new ad would
    // count as too old as well.
    GameConfig::ADMOB_ADS_EXPIRED_MINUTES = 0; // the one that waits is too old
    Step(60);
    EXPECT_EQ(AskForInterstitial(true), NOT_SHOWN);
    GameConfig::ADMOB_ADS_EXPIRED_MINUTES = 60;
    Step(0.1);
    EXPECT_TRUE(network->units.ends_with(" another ")) << network->units;
    EXPECT_EQ(AskForInterstitial(true), NOT_YET);
}

// The panel that stands for ads here, as the player has it before him.
TEST_F(AdsTest, AnAdOutlivesTheSceneThatAskedForIt) {
    Start<PanelAdsSdk>({AdsSdk::REWARDED, AdsSdk::INTERSTITIAL});
    Scenes::Load("UiKit");
    Step(1);
    // The impatient player presses back about 2 seconds into the ad and gets nothing. The patient
    // one is checked at 5.5 seconds, when the reward is given but the ad still covers the game,
    // and again at 7, when it has gone.
    for (bool isPatient : {false, true}) {
        bool isGiven = false, isSeen = false;
        RewardedAd::Earn([&] {
            isGiven = true;
            // Registered from inside the reward, so it can run only for an ad that was earned, and
            // only after that ad has closed.
            RewardedAd::OnceClosed([&] { isSeen = true; });
        });
        Step(1);
        // Game time stands still while the ad is open, and the scene is loaded anew. The ad must
        // go on by real time and must not belong to the scene.
        Time::scale = 0;
        Scenes::Load("UiKit");
        Step(1);
        EXPECT_EQ(AskForInterstitial(true), NOT_SHOWN) << "one ad is shown at a time";
        EXPECT_TRUE(IsCovered());
        if (!isPatient) Input::PutKey(Input::BACK, true);
        Step(isPatient ? 3.5 : 1);
        Input::PutKey(Input::BACK, false);
        EXPECT_EQ(isGiven, isPatient);
        EXPECT_EQ(IsCovered(), isPatient) << "what is earned is there before the ad has gone";
        EXPECT_FALSE(isSeen);
        Step(1.5);
        EXPECT_EQ(isSeen, isPatient);
        EXPECT_FALSE(IsCovered());
        EXPECT_EQ(Scenes::ActiveName(), "UiKit") << "the back key meant the ad alone";
        Time::scale = 1;
    }
}

// The network has one kind only when the game starts, and others later on.
TEST_F(AdsTest, AMissingAdIsAskedForAgain) {
    using enum AdsSdk::Kind;
    auto network = Start<Sdk>({});
    EXPECT_FALSE(RewardedAd::IsAvailable());
    // Shows one ad and returns the units that were requested afterwards. As the kind that was used
    // up is requested again, the unit's name tells which kind was shown.
    auto watch = [&](auto& show) {
        network->units.clear();
        DelayedCallHost::Instance()->StartRoutine([](auto& ad) -> Routine { co_await ad(); }(show));
        Step(1);
        return network->units; // the next one of the kind that was shown
    };

    struct {
        AdsSdk::Kind comes;
        const char *forReward, *forRevival;
    } const cases[] = {{INTERSTITIAL, "between-scenes ", "between-scenes "},
                       {REWARDED, "for-a-reward ", "for-a-reward "},
                       {REWARDED_INTERSTITIAL, "for-a-reward ", "offered-reward "}};

    // Kinds add up from case to case. With interstitials alone both calls fall back on them; a
    // rewarded ad then replaces them for both; a rewarded interstitial at last is preferred by
    // ShowInterstitial only, while Show stays with the rewarded ad.
    for (auto& c : cases) {
        network->hasAds[c.comes] = true;
        // Long enough for the next attempt at a kind that was missing before.
        Step(31);
        EXPECT_TRUE(RewardedAd::IsAvailable());
        EXPECT_EQ(watch(RewardedAd::Show), c.forReward);
        EXPECT_EQ(watch(RewardedAd::ShowInterstitial), c.forRevival);
    }
}

TEST_F(AdsTest, NobodyWaitsForAnAdThatDoesNotComeOrDoesNotGo) {
    auto network = Start<Sdk>({AdsSdk::INTERSTITIAL, AdsSdk::REWARDED}, Sdk::NEVER_COME);
    Step(60);
    AskForInterstitial(true);
    // An ad that never opens is given up after about 5 seconds: still waiting at 4.8, refused at
    // 5.2. OPENED and CLOSED that arrive later must neither cover the game nor change the answer.
    Step(4.8);
    EXPECT_EQ(answer, NOT_YET);
    Step(0.4);
    EXPECT_EQ(answer, NOT_SHOWN);
    network->Tell(AdsSdk::INTERSTITIAL, AdsSdk::OPENED); // too late
    network->Tell(AdsSdk::INTERSTITIAL, AdsSdk::CLOSED);
    Step(1);
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(AskForInterstitial(true), NOT_SHOWN) << "the network has none, as far as anybody knows";

    network->answer = Sdk::NEVER_GO;
    Step(31);
    EXPECT_EQ(AskForInterstitial(true), NOT_YET) << "what nobody has seen is no reason to wait";
    // An ad that opened but never closes is given up much later, between 170 and 181 seconds, and
    // then counts as shown, because the player did see it.
    Step(170);
    EXPECT_EQ(answer, NOT_YET);
    Step(11);
    EXPECT_EQ(answer, SHOWN);
    EXPECT_EQ(AskForInterstitial(true), NOT_SHOWN) << "an ad that opened counts for the pause before the next";

    int given = 0;
    RewardedAd::Earn([&] { given++; });
    // Sends doubled news and an EARNED after CLOSED: the reward must be given once, and nothing
    // may be left showing.
    for (auto news : {AdsSdk::OPENED, AdsSdk::EARNED, AdsSdk::EARNED, AdsSdk::CLOSED, AdsSdk::CLOSED, AdsSdk::EARNED})
        network->Tell(AdsSdk::REWARDED, news);
    Step(1);
    EXPECT_EQ(given, 1) << "the network answers twice";
    EXPECT_FALSE(AdsManager::ins->IsShowing());
}

TEST_F(AdsTest, AnAdGivesItsRewardAlsoToAPlayerWhoWasAway) {
    for (bool hasFrames : {false, true}) { // false: no frame comes while the player is away, as in a minimized window
        auto network = Start<Sdk>({AdsSdk::REWARDED}, Sdk::NEVER_GO);
        bool isGiven = false;
        RewardedAd::Earn([&] { isGiven = true; });
        Step(1);
        Engine::SetPaused(true);
        // 200 seconds are more than an open ad is otherwise waited for, so time spent away must
        // not use up that wait. It passes either as frames during the pause or as one huge frame
        // after it.
        if (hasFrames) Step(200);
        Engine::SetPaused(false);
        Engine::Step(hasFrames ? 0.05 : 200);
        Step(1);
        for (auto news : {AdsSdk::EARNED, AdsSdk::CLOSED}) network->Tell(AdsSdk::REWARDED, news);
        Step(1);
        EXPECT_TRUE(isGiven);
    }
}

TEST_F(AdsTest, ComingBackToTheGameMayBringAnAd) {
    // An ad on return needs a fifth launch and 60 seconds since the last ad, with the time away
    // included: 20 + 1 is too soon, 1 + 100 is enough. Coming back from a page that the banner
    // opened brings none, even after 200 seconds.
    struct {
        const char* what;
        int launches = 5;
        double away = 10, since = 100; // seconds that the player is away, and seconds since the last ad
        bool hasSeenPage = false, isSeen = false;
    } const cases[] = {{.what = "a new player", .launches = 4},
                       {.what = "an old one", .isSeen = true},
                       {.what = "too soon", .away = 1, .since = 20},
                       {.what = "long away", .away = 100, .since = 1, .isSeen = true},
                       {.what = "from a page", .away = 100, .hasSeenPage = true}};

    GameConfig::TIME_BETWEEN_NORMAL_ADS_AND_APP_OPEN_ADS = 60;
    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        PlayerDataKeys::SetGamePlayCount(c.launches);
        auto network = Start<Sdk>({AdsSdk::APP_OPEN, AdsSdk::INTERSTITIAL, AdsSdk::BANNER});
        Step(60);
        EXPECT_EQ(AskForInterstitial(true), NOT_YET);
        Step(c.since);
        // The player leaves at once, and no further frame comes.
        if (c.hasSeenPage) network->Tell(AdsSdk::BANNER, AdsSdk::CLICKED);
        Engine::SetPaused(true);
        // Moves the clock by hand instead of calling Step, since a frame would let the game notice
        // the time before the player is back.
        for (double left = c.away; left > 0; left -= 0.05) Time::real += 0.05;
        Engine::SetPaused(false);
        // Checked without a frame in between: the ad has to be up as soon as the pause ends.
        EXPECT_EQ(AdsManager::ins->IsShowing(), c.isSeen);
        Step(1);
        EXPECT_EQ(AdsManager::ins->pacing.appOpenAdShownCount, c.isSeen);
        if (c.isSeen) EXPECT_EQ(AskForInterstitial(true), NOT_SHOWN) << "each ad counts for the pause before the next";
    }
}

// The start screen counts the launch when the first ads may have come already.
TEST_F(AdsTest, WhichAdsANewPlayerSeesDependsOnThisLaunch) {
    for (int launch : {1, 2, 4, 5}) {
        SCOPED_TRACE(launch);
        // The ads start with the count of the launch before, and the real one is set only
        // afterwards. For launch 5 they first see 4, yet the app open ad must be there after Load;
        // a banner comes from launch 2 on.
        PlayerDataKeys::SetGamePlayCount(launch - 1);
        Start<Sdk>({AdsSdk::APP_OPEN, AdsSdk::BANNER});
        PlayerDataKeys::SetGamePlayCount(launch);
        DelayedCallHost::Instance()->StartRoutine([]() -> Routine { co_await AppOpenAds::Load(); }());
        Step(0.1);
        EXPECT_EQ(BannerArea::heightDevideWidth > 0, launch >= 2);
        EXPECT_EQ(AdsManager::ins->HasAppOpen(), launch >= 5);
    }
}

TEST_F(AdsTest, MediationTakesTheNetworksPlace) {
    GameConfig::IS_FORCE_SHOW_MEDIATION_ADS = 1;
    for (const char* key : {"", "another"}) {
        GameConfig::LEVEL_PLAY_ADS_ID = key;
        auto mediation = std::make_shared<MediationAdsSdk>();
        mediation->hasAds[AdsSdk::REWARDED] = mediation->hasAds[AdsSdk::BANNER] = true;
        AdsManager::mediationSdk = mediation;
        // The network itself has no ads, so whatever appears below can only come from mediation.
        Start<Sdk>({});
        EXPECT_EQ(mediation->appKey, *key ? key : "zuvo");
        EXPECT_FLOAT_EQ(BannerArea::heightDevideWidth, 0.15625f);
        EXPECT_TRUE(RewardedAd::IsInterstitialReady()) << "mediation has one kind of rewarded ads";
        GameConfig::ADMOB_ADS_EXPIRED_MINUTES = 0;
        EXPECT_TRUE(RewardedAd::IsInterstitialReady()) << "mediation keeps its ads fresh";
        GameConfig::ADMOB_ADS_EXPIRED_MINUTES = 60;
        bool isGiven = false;
        RewardedAd::Earn([&] { isGiven = true; });
        Step(4);
        EXPECT_FALSE(isGiven) << "the ad has only begun";
        Step(3);
        EXPECT_TRUE(isGiven);
        AdsManager::ins->hideBannerView(true);
    }
}

TEST_F(AdsTest, ATouchedBannerLeadsOutOfTheGameAndBack) {
    auto* listener = (new SceneObject("Listener", Scenes::Root()))->Add<AwayListener>();
    PlayerDataKeys::SetGamePlayCount(1);
    Start<PanelAdsSdk>({AdsSdk::BANNER});
    EXPECT_EQ(BannerArea::heightDevideWidth, 0) << "whoever plays for the first time sees none";
    PlayerDataKeys::SetGamePlayCount(2);
    Banner::Show();
    Step(0.1);
    Scenes::FindObject("AdBanner")->GetBelow<Button>()->Click();
    // The banner leads to a panel that pauses the game while frames go on, so its clock runs. 65.5
    // seconds are cut to whole ones and read 01:05.
    Step(65.5);
    EXPECT_TRUE(events.starts_with("Ads:OnAdClicked:BannerView\n")) << events;
    EXPECT_EQ(OutsidePanel::Instance()->clock->text, "01:05");
    EXPECT_EQ(listener->heard, "away ");
    OutsidePanel::Instance()->object->Find("Sheet/Panel/Back")->Get<Button>()->Click();
    Step(1);
    EXPECT_EQ(listener->heard, "away back ");
    EXPECT_FALSE(OutsidePanel::Instance()->sheet->IsActive());
    AdsManager::ins->hideBannerView(true);
}

TEST_F(AdsTest, PanelsStandOnTheBanner) {
    auto* canvas = new SceneObject("Canvas", Scenes::Root());
    canvas->Add<Canvas>();
    Resources::Spawn("ui/BannerArea", canvas);
    auto* panel = new SceneObject("Panel", canvas);
    panel->anchorLow = {0, 0};
    panel->anchorHigh = {1, 1};
    // The empty entry checks that a missing panel in the list is skipped and the one after it is
    // still moved.
    BannerArea::ins->listReposition = {nullptr, panel};
    int changes = 0;
    BannerArea::ins->onSizeChanged.Add(panel, [&] { changes++; });
    // Gives the height of the panel's lower edge above the bottom of the canvas, whose middle is
    // the origin. The frames come first, so that a change of the banner has reached the layout.
    // The edge stands at 10 without a banner and at 110 with one.
    auto bottom = [&] {
        Step(0.1);
        return canvas->size.y / 2 + panel->LocalRect().low.y + panel->LocalAt().y;
    };
    EXPECT_EQ(bottom(), 10);
    Start<Sdk>({AdsSdk::BANNER});
    EXPECT_EQ(bottom(), 110);
    Banner::Hide();
    EXPECT_EQ(bottom(), 10);
    Banner::Show();
    EXPECT_EQ(bottom(), 110);
    PlayerDataKeys::SetSongPlayCount(GameConfig::NUM_LEVEL_SHOW_BANNER_IN_GAME);
    Banner::Hide(); // the banner stays for players who have played much
    EXPECT_EQ(bottom(), 110);
    EXPECT_EQ(changes, 4);
    AdsManager::ins->hideBannerView(true);
}

TEST_F(AdsTest, TheQuestionForConsentWaitsForTheConfiguration) {
    auto consent = std::make_shared<SimulatedConsentSdk>();
    consent->canRequestAds = false;
    ContextScreenManager::sdk = consent;
    // While this object exists and isn't loaded, no ads are requested, even with the question for
    // consent turned off. It is given up between 5 and 11 seconds, as the last part of the test
    // shows.
    auto* config = (new SceneObject("RemoteConfig", Scenes::KeptRoot()))->Add<RemoteConfig>();
    Start<Sdk>({AdsSdk::REWARDED});
    Step(5);
    EXPECT_FALSE(RewardedAd::IsAvailable());
    GameConfig::IS_GDPR_ENABLE = 1;
    config->isLoad = true;
    Step(5);
    EXPECT_FALSE(RewardedAd::IsAvailable()) << "the player was asked, and said no";

    config->isLoad = false;
    GameConfig::IS_GDPR_ENABLE = 0;
    Start<Sdk>({AdsSdk::REWARDED});
    Step(11);
    EXPECT_TRUE(RewardedAd::IsAvailable()) << "the configuration may never come";
    config->object->DestroyNow();
}

TEST_F(AdsTest, OnlyAQuestionThatIsLeftOpenKeepsAdsOff) {
    GameConfig::IS_GDPR_ENABLE = 1;
    for (const char* given : {"", "With", "Without"}) {
        SCOPED_TRACE(given);
        // The second start gets a new consent object, so an answer has to survive in the settings.
        // A question that was closed with the back key is asked again, and ads stay off until it
        // is answered.
        for (int start = 0; start < 2; start++) {
            ContextScreenManager::sdk = std::make_shared<PanelConsentSdk>();
            auto network = Start<Sdk>({AdsSdk::REWARDED});
            bool isAsked = ContextScreenManager::ins->IsAsking();
            EXPECT_EQ(isAsked, start == 0 || !*given);
            EXPECT_EQ(RewardedAd::IsAvailable(), !isAsked);
            Step(0.5);
            if (isAsked && *given) ConsentPanel::Instance()->object->Find(Join("Sheet/Panel/", given))->Get<Button>()->Click();
            if (isAsked && !*given) Input::PutKey(Input::BACK, true);
            Step(0.5);
            Input::PutKey(Input::BACK, false);
            EXPECT_FALSE(ContextScreenManager::ins->IsAsking());
            EXPECT_EQ(RewardedAd::IsAvailable(), *given != 0);
            // Both buttons bring ads; only "Without" takes away the use of data.
            EXPECT_EQ(network->mayUseData, given != std::string("Without"));
        }
        // Forgets the stored answer, or the next case would not be asked at its first start.
        Settings::DeleteAll();
    }
}

TEST_F(AdsTest, TheAnswerToTheQuestionForConsentCounts) {
    // Only a clear no keeps ads off. If the question is not due, or fails with an error on the
    // way, ads are shown although canRequestAds is false.
    struct {
        const char* what;
        bool isAsked = true;
        const char *updateError = "", *formError = "";
        bool mayHaveAds = false, hasAds = true;
    } const cases[] = {{.what = "not asked", .isAsked = false},
                       {.what = "agreed", .mayHaveAds = true},
                       {.what = "declined", .hasAds = false},
                       {.what = "nobody knows whether to ask", .updateError = "no net"},
                       {.what = "the question can't be shown", .formError = "no form"}};

    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        GameConfig::IS_GDPR_ENABLE = c.isAsked;
        auto consent = std::make_shared<SimulatedConsentSdk>();
        consent->updateError = c.updateError;
        consent->formError = c.formError;
        consent->canRequestAds = c.mayHaveAds;
        ContextScreenManager::sdk = consent;
        Start<Sdk>({AdsSdk::REWARDED});
        EXPECT_EQ(AdsManager::ins->ShowRewardedAd() != nullptr, c.hasAds);
        Step(0.1);
    }
}
