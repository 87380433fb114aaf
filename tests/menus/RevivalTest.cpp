/*
 * Plays battles to a loss and walks through the screens that follow: the defeat, the offer of a
 * revival, then the song again, the result or the way out. The fixture swaps two calls of
 * RewardedAd for fakes driven by static variables, so a test decides whether an ad is ready and
 * when and how it ends. A test sets these and the player's data, loses, taps buttons by their path
 * under the GameUI, and reads back the offer on screen, the game's state and the counters in
 * results.
 */
#include "ads/AdsManager.h"
#include "battle/ShortSongTest.h"
#include "battle/display/GameUI.h"
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/CommonPopup.h"
#include "core/ui/HighScore.h"
#include "core/ui/TimeCountDown.h"
#include "engine/Time.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "flow/RewardFullAutoShow.h"
#include "songs/CurrentPlay.h"
#include "stage/cast/Character.h"
#include <random>

// The real screens of a lost battle, and their buttons.
class RevivalTest : public ShortSongTest {
protected:
    using P = PlayerDataKeys;
    using Outcome = RewardedAd::Outcome;

    // Member initialisers run before this body, so showBefore and readyBefore already hold the
    // former calls when the fakes replace them.
    RevivalTest() {
        isAskedToGoOn = true;
        P::isFreeReplayUsed = false;
        RewardedAd::ShowInterstitial = []() -> RoutineOf<Outcome> {
            asked++;
            co_yield Until([] { return answer.has_value(); });
            co_return *answer;
        };
        RewardedAd::IsInterstitialReady = [] { return isAdReady; };
        answer.reset();
        asked = 0;
        isAdReady = false;
    }

    ~RevivalTest() override {
        RewardedAd::ShowInterstitial = showBefore;
        RewardedAd::IsInterstitialReady = readyBefore;
        P::isFreeReplayUsed = false;
    }

    static GameUI& Ui() { return *Scenes::Find<GameUI>(); }

    // False for a path that doesn't exist as well as for a hidden object, so a negative check
    // can't reveal a misspelt path.
    static bool IsSeen(const std::string& path) {
        SceneObject* object = Ui().object->Find(path);
        return object && object->IsActiveInScene();
    }

    // Calls Click on the button itself, so its place on the screen plays no part. The path must
    // exist, since the result of Find is used unchecked.
    static void Tap(const std::string& path) {
        Wait(1); // a button works from its second frame on
        Ui().object->Find(path)->Get<Button>()->Click();
    }

    // The offer that comes by itself is looked for first and wins if both are open. An empty
    // string means no offer.
    static std::string Offered() {
        return IsSeen("RevivalForAd")         ? "ad by itself"
               : IsSeen("Revival/Panel/Free") ? "free"
               : IsSeen("Revival/Panel/Ad")   ? "ad"
                                              : "";
    }

    // Empties the health in one blow, then waits up to 600 frames for the defeat screen. A failing
    // ASSERT leaves only this helper; the calling test goes on.
    void Lose(double at = 27, std::function<std::unique_ptr<TouchSource>()> source = Bot()) {
        Begin(std::move(source));
        Play(at);
        Game().health.Decrease(999);
        for (int frame = 0; frame < 600 && !IsSeen("GameOver"); frame++) Wait(1);
        ASSERT_TRUE(IsSeen("GameOver"));
    }

    static std::string TextOf(const std::string& path) { return Ui().object->Find(path)->Get<Text>()->text; }

    static std::string WayOn() { return TextOf("GameOver/Next/Label"); }

    // With the free replay spent and no revival counted, the offer is an ad. If one is ready it
    // comes by itself, otherwise as the plain panel with a button.
    void LoseToOffer(bool isAuto) {
        P::isFreeReplayUsed = true;
        isAdReady = isAuto;
        CurrentPlay::ins->numRevival = 0;
        Lose();
        Tap("GameOver/Next");
        ASSERT_EQ(Offered(), isAuto ? "ad by itself" : "ad");
    }

    inline static std::optional<Outcome> answer; // how the ad ends; none: it is still running
    // Static, because the fakes are lambdas without captures and can't reach members of the
    // fixture.
    inline static int asked = 0;
    inline static bool isAdReady = false;
    decltype(RewardedAd::Show) showBefore = RewardedAd::ShowInterstitial;
    decltype(RewardedAd::IsInterstitialReady) readyBefore = RewardedAd::IsInterstitialReady;
};

TEST_F(RevivalTest, ALoserIsOfferedTheBestRevivalThatHeCanHave) {
    using M = GameMode;

    // Each row names what differs from the defaults: a player with 4 launches in free play, a
    // ready ad, one revival behind him, and the free seconds over, since 7 is past 5.
    struct {
        const char* defeat;
        M mode = M::FreePlay;
        int launches = 4; // up to 3: a new player
        bool isFreeUsed = false, isAdReady = true;
        int freeSeconds = 5; // up to this second of the part a revival is free; the song is lost at second 7 of 16
        int revivals = 1;
        const char* offered;
        bool isFreeUsedThen = false;
    } const cases[] = {
        {.defeat = "a new player's first", .launches = 3, .revivals = 0, .offered = "free", .isFreeUsedThen = true},
        {.defeat = "a new player's next",
         .launches = 3,
         .isFreeUsed = true,
         .revivals = 0,
         .offered = "ad by itself",
         .isFreeUsedThen = true},
        {.defeat = "any other player's", .offered = "ad by itself"},
        {.defeat = "while no ad is ready", .isAdReady = false, .offered = "ad"},
        {.defeat = "when the song had only begun",
         .isFreeUsed = true,
         .freeSeconds = 10,
         .offered = "free",
         .isFreeUsedThen = true},
        {.defeat = "in a mode where nothing is free",
         .mode = M::Food,
         .launches = 3,
         .revivals = 0,
         .offered = "ad",
         .isFreeUsedThen = true},
        {.defeat = "in practice", .mode = M::PracticeFreePlay, .revivals = 9, .offered = "free"},
    };

    // One defeat serves for all rows, because the check for a revival is called directly for each
    // of them.
    Lose();
    for (auto& c : cases) {
        SCOPED_TRACE(c.defeat);
        P::SetGamePlayCount(c.launches);
        P::isFreeReplayUsed = c.isFreeUsed;
        isAdReady = c.isAdReady;
        GameConfig::TIME_PLAY_SONG_FREE_REVIVAL = c.freeSeconds;
        CurrentPlay::ins->ChooseMode(c.mode);
        CurrentPlay::ins->numRevival = c.revivals;
        EXPECT_FALSE(Game().flow.IsResultShown());
        // Closes the offer of the row before. Left open, the one that comes by itself would be
        // what Offered reports from then on.
        Ui().gReplayScreen->SetActive(false);
        Ui().gReplayAutoScreen->SetActive(false);
        Game().flow.CheckAndShowRevivalPopup();
        EXPECT_EQ(Offered(), c.offered);
        // A new player's first offer turns the flag from false to true. In Food this happens too,
        // although the offer there is an ad.
        EXPECT_EQ(P::isFreeReplayUsed, c.isFreeUsedThen);
    }
    // Comes after the loop because it ends in the result. Second 7 lies within the limit of 10, so
    // this revival would be free if the allowed number were not used up.
    CurrentPlay::ins->ChooseMode(M::FreePlay);
    CurrentPlay::ins->numRevival = GameConfig::NUMBER_REVIVAL_TIME;
    GameConfig::TIME_PLAY_SONG_FREE_REVIVAL = 10;
    Game().flow.CheckAndShowRevivalPopup();
    EXPECT_TRUE(Game().flow.IsResultShown()) << "the last revival is followed by no other, not even a free one";
}

// The panel's buttons lie where the receptors were.
TEST_F(RevivalTest, FingersThatStillPlayDoNotTouchThePanelOfADefeat) {
    // One tap takes 5 frames, 2 down and 3 up. Touches go on for 40 / 5 = 8 taps and keys for 40 *
    // 3 / 5 = 24, through the four lanes in turn.
    constexpr int STILL_BUSY = 40, TAP = 5; // frames
    for (bool isAtKeyboard : {false, true}) {
        Lose(27, nullptr);
        for (int tap = 0; tap < STILL_BUSY * (isAtKeyboard ? 3 : 1) / TAP; tap++) {
            int lane = tap % 4;
            Vec at = Game().mainCamera->ToPixels() * Game().touchReader->PlaceOn(0, lane);
            for (bool isDown : {true, false}) {
                if (isAtKeyboard)
                    Input::PutKey(std::array{Input::D, Input::F, Input::J, Input::K}[lane], isDown);
                else
                    Input::Put({lane, isDown ? Touch::BEGAN : Touch::ENDED, at, 0});
                Wait(isDown ? 2 : TAP - 2);
            }
        }
        EXPECT_TRUE(IsSeen("GameOver"));
        EXPECT_FALSE(Game().flow.IsLeft());
        Wait(TAP);
        // Real input and not Tap, because a direct click would bypass whatever holds touches back.
        // After the short pause the button has to react again.
        Vec again = Canvas::ToPixels() * Ui().object->Find("GameOver/Again")->WorldAt();
        for (auto phase : {Touch::BEGAN, Touch::ENDED}) {
            Input::Put({0, phase, again, 0});
            Wait(1);
        }
        Wait(10);
        EXPECT_TRUE(Game().flow.IsLeft());
    }
}

TEST_F(RevivalTest, OnAWideScreenTooTheLoserStandsInTheLight) {
    Screen::Resize(1280, 720);
    Lose();
    Wait(90);
    SceneObject* place = Ui().object->Find("GameOver/Light/Stand/Singer");
    EXPECT_NEAR(place->GetBelow<Character>()->GetFootPosition().x, place->WorldAt().x, 0.1f);
}

// The two rounds reach a free revival in different ways. With a limit of 5, second 7 is too late
// and the new player's free replay is used; with 10 the song has only begun, and he comes back
// with half his health instead of all of it.
TEST_F(RevivalTest, TheSongGoesOnWithACountInAndAllThatWasWon) {
    P::SetGamePlayCount(1);
    for (bool isEarly : {false, true}) {
        GameConfig::TIME_PLAY_SONG_FREE_REVIVAL = isEarly ? 10 : 5;
        Lose();
        std::string counts = Counts();
        double lost = Game().clock.songTime;
        EXPECT_EQ(WayOn(), "Go on");
        EXPECT_EQ(TextOf("GameOver/Title"), "Rained off!");
        for (const char* button : {"GameOver/Next", "Revival/Panel/Free"}) {
            Tap(button);
            EXPECT_EQ(Ui().textInfo->text.find("Rating"), std::string::npos) << Ui().textInfo->text;
        }
        // Second 7 of 16 is 43.75 percent, which the title shows without rounding up.
        EXPECT_EQ(TextOf("Revival/Panel/Title"), "Go on from 43%?") << "43% of the part that is played";
        Tap("Revival/Panel/Free");
        EXPECT_EQ(CurrentPlay::ins->numRevival, 1);
        EXPECT_EQ(Game().health.Fraction(), isEarly ? 0.5f : 1);
        EXPECT_EQ(Counts(), counts);
        EXPECT_EQ(Game().gameState, GameController::PREPARING);
        EXPECT_TRUE(IsSeen("SafeArea/HealthBar"));
        Wait(125);
        EXPECT_EQ(Game().gameState, GameController::PLAYING);
        EXPECT_LT(Game().clock.songTime, lost);
        float health = Game().GetHealth();
        Game().hits->DecreaseHP(20);
        EXPECT_EQ(Game().GetHealth(), health) << "at first nothing hurts who has come back";
        PlayToResult();
        EXPECT_EQ(Game().Score().missCount, 0);
    }
    // The counters run on through both rounds: two wins, and no defeat counted once it was
    // revived.
    EXPECT_EQ(results->won, 2);
    EXPECT_EQ(results->lost, 0);
}

TEST_F(RevivalTest, AnAdIsAskedForOnceAndMayAnswerLate) {
    // The outcome is EARNED unless a row says otherwise, so in both declined rows the late answer
    // would bring a revival if declining didn't settle the matter.
    struct {
        const char* what;
        Outcome outcome = Outcome::EARNED;
        bool isAuto = false;     // the offer that comes by itself
        bool isDeclined = false; // the player declines before the ad has answered
        const char* then;
    } const cases[] = {
        {.what = "watched", .then = "on"},
        {.what = "failed", .outcome = Outcome::FAILED, .then = "offer"},
        {.what = "skipped", .outcome = Outcome::SKIPPED, .then = "lost"},
        {.what = "declined", .isDeclined = true, .then = "lost"},
        {.what = "by itself, watched", .isAuto = true, .then = "on"},
        {.what = "by itself, failed", .outcome = Outcome::FAILED, .isAuto = true, .then = "offer"},
        {.what = "by itself, declined", .isAuto = true, .isDeclined = true, .then = "lost"},
    };

    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        results->lost = asked = 0;
        answer.reset();
        LoseToOffer(c.isAuto);
        if (!c.isAuto) Tap("Revival/Panel/Ad");
        Wait(300); // a countdown has come to its end
        // The ad is still running, so this tap must not ask for another: asked stays 1.
        Tap(c.isAuto ? "RevivalForAd/Panel/Ad" : "Revival/Panel/Ad");
        EXPECT_EQ(asked, 1);
        if (c.isDeclined) Tap(c.isAuto ? "RevivalForAd/Panel/Decline" : "Revival/Panel/Decline");
        answer = c.outcome;
        Wait(10);
        std::string then = Game().flow.IsResultShown() ? "lost" : Game().gameState == GameController::PREPARING ? "on" : "offer";
        EXPECT_EQ(then, c.then);
        EXPECT_EQ(Offered(), then != "offer" ? "" : c.isAuto ? "ad by itself" : "ad");
        EXPECT_EQ(results->lost, then == "lost");
        EXPECT_EQ(CommonPopup::ins()->titleText->object->IsActiveInScene(), then == "offer");
        CommonPopup::ins()->Hide();
        if (then == "offer") { // the ad can be asked for again
            Tap(c.isAuto ? "RevivalForAd/Panel/Ad" : "Revival/Panel/Ad");
            EXPECT_EQ(asked, 2);
        }
    }
}

// Any screen can make such an offer.
TEST_F(RevivalTest, AnOfferThatComesByItselfEndsOnce) {
    // Each row ends in exactly one of the two handlers: earned and skipped add up to 1, even where
    // no ad was asked for.
    struct {
        const char* what;
        Outcome outcome = Outcome::EARNED;
        bool isReady = true, isDeclined = false;
        int asked = 1, earned = 0, skipped = 1;
    } const cases[] = {{.what = "watched", .earned = 1, .skipped = 0},
                       {.what = "closed", .outcome = Outcome::SKIPPED},
                       {.what = "failed", .outcome = Outcome::FAILED},
                       {.what = "declined", .isDeclined = true, .asked = 0},
                       {.what = "none there", .isReady = false, .asked = 0}};

    for (auto& c : cases) {
        SCOPED_TRACE(c.what);
        isAdReady = c.isReady;
        answer = c.outcome;
        asked = 0;
        int earned = 0, skipped = 0;
        auto* object = new SceneObject("Offer", Scenes::Root());
        // Kept off while it is put together, so that the offer starts with its countdown and both
        // handlers in place.
        object->SetActive(false);
        auto* offer = object->Add<RewardFullAutoShow>();
        offer->txtCountDown = object->Add<TimeCountDown>();
        offer->onAutoRun.Add(offer, [&] { earned++; });
        offer->onSkip.Add(offer, [&] { skipped++; });
        object->SetActive(true);
        // The countdown is still running after 60 frames, so Skip comes in time and no ad is asked
        // for. 180 more frames let it run out.
        Wait(60);
        if (c.isDeclined) offer->Skip();
        Wait(180);
        // Joined into one string, so a failure shows all three: a watched ad gives 110, a declined
        // one 001.
        EXPECT_EQ(Join(asked, earned, skipped), Join(c.asked, c.earned, c.skipped));
        EXPECT_FALSE(object->IsActive());
        object->Destroy();
    }
}

TEST_F(RevivalTest, NobodyIsOfferedAnAdThatThereIsNot) {
    // LoseToOffer(false) also spends the free replay and does get an ad offered. The AdsManager
    // makes the difference here.
    P::isFreeReplayUsed = true;
    (new SceneObject("Ads", Scenes::KeptRoot()))->Add<AdsManager>(); // there is no ad network
    Lose();
    EXPECT_EQ(WayOn(), "Result");
    Tap("GameOver/Next");
    EXPECT_EQ(Offered(), "");
    EXPECT_TRUE(Game().flow.IsResultShown());
}

TEST_F(RevivalTest, TheBackKeyLeadsOutOfADefeat) {
    auto back = [] {
        Input::PutKey(Input::BACK, true);
        Wait(1);
        Input::PutKey(Input::BACK, false);
        Wait(30);
    };
    P::isFreeReplayUsed = true;
    Lose();
    // The first press leads on from the defeat to the offer, the second declines it and so counts
    // the defeat.
    back();
    EXPECT_EQ(Offered(), "ad");
    back();
    EXPECT_TRUE(Game().flow.IsResultShown());
    EXPECT_EQ(results->lost, 1);
}

TEST_F(RevivalTest, ADefeatCountsOnceWhicheverWayLeadsOutOfIt) {
    for (const char* way : {"GameOver/Again", "GameOver/Home"}) {
        results->lost = 0;
        Lose();
        Tap(way);
        Wait(60);
        EXPECT_EQ(results->lost, 1) << way;
    }
}

// Whatever is touched, and whatever comes in between: a defeat leads back into the song, to one result, or out.
TEST_F(RevivalTest, NobodyIsStuckInADefeat) {
    int on = 0, lost = 0, left = 0;
    // The seeds are fixed, so a failing one can be repeated. Adding or removing a draw changes
    // what follows it in each run.
    for (unsigned seed = 1; seed <= 20; seed++) {
        SCOPED_TRACE(Join("seed ", seed));
        std::minstd_rand random(seed * 7919);
        // Gives 0 to below - 1, so draw(2) is a yes or no and draw(12) == 0 comes up about once in
        // twelve. below must be greater than 0.
        auto draw = [&random](int below) { return int(random() >> 8) % below; };
        results->won = results->lost = 0;
        P::isFreeReplayUsed = draw(2);
        isAdReady = draw(2);
        answer.reset();
        Lose();
        // Ref turns empty once the controller is gone, which is how leaving is recognised. isOver
        // therefore tests it first.
        Ref<GameController> game = &Game();
        auto isOver = [&game] { return !game || game->flow.IsResultShown() || game->gameState == GameController::PLAYING; };
        for (int frame = 0; frame < 3000 && !isOver(); frame++) {
            bool isTouched = draw(12) == 0;
            // At most one of these happens in a frame, each drawn only if those before it didn't
            // come up. The back key is drawn apart from them.
            if (isTouched) {
                auto buttons = Ui().object->GetAllBelow<Button>();
                buttons[draw(int(buttons.size()))]->Click();
            } else if (draw(60) == 0)
                Sound::onDeviceChanged.Raise();
            else if (draw(60) == 0)
                Engine::SetPaused(draw(2));
            else if (draw(40) == 0)
                answer = Outcome(draw(3));
            Input::PutKey(Input::BACK, draw(80) == 0);
            Wait(1);
            if (frame % 100 == 0) CommonPopup::ins()->Hide();
        }
        Engine::SetPaused(false);
        answer = RewardedAd::EARNED; // too late for most
        EXPECT_TRUE(isOver());
        Wait(60);
        EXPECT_EQ(Time::scale, 1);
        EXPECT_EQ(results->won, 0);
        // Once the game is gone only this bound holds. While it exists, the next check demands 1
        // with a result and 0 without.
        EXPECT_LE(results->lost, 1);
        if (game) EXPECT_EQ(results->lost, game->flow.IsResultShown());
        (!game ? left : game->flow.IsResultShown() ? lost : on)++;
    }
    // All three ends must have come up in the 20 runs, or the checks would prove nothing about the
    // one that didn't.
    EXPECT_GT(std::min({on, lost, left}), 0) << on << " went on, " << lost << " lost, " << left << " left";
}

// Scores are kept by song: the label hides itself until the one it is asked about has a best
// score, and hides again for another without one.
TEST_F(RevivalTest, ABestScoreIsSeenOnceThereIsOne) {
    auto* label = (new SceneObject("Best", Scenes::Root()))->Add<Text>()->object->Add<HighScore>();
    Wait(1);
    EXPECT_FALSE(label->object->IsActive());
    P::SaveHighScore(GameMode::FreePlay, "any", 12345);
    label->RefreshInfo(GameMode::FreePlay, "any");
    EXPECT_EQ(label->textUI->text, "High score: 12,345");
    label->hasPrefix = false;
    label->OnUpdateTextLandguage();
    EXPECT_EQ(label->textUI->text, "12,345");
    label->RefreshInfo(GameMode::FreePlay, "another");
    EXPECT_FALSE(label->object->IsActive());
}
