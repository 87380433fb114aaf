/*
 * Checks what follows a finished song: the buttons on offer, the revealed figures, coins,
 * purchases, the request for a review and the feasts after a week or the story. A table first
 * tests the choice of buttons without any scene. The other tests go through Open, which fills the
 * shared DataTransaction with a won song and loads the result scene. They then alter single
 * values, cut the reveal short with a touch, press buttons and look at the scene and song that
 * come next. As the transaction and the level outlive a scene, values the scene reads on loading
 * must be set before it, and the others before the touch.
 */
#include "core/storage/PlayerDataKeys.h"
#include "core/ui/CommonPopup.h"
#include "engine/draw/Text.h"
#include "engine/platform/StoreReview.h"
#include "engine/ui/Button.h"
#include "engine/ui/Slider.h"
#include "flow/RewardedAd.h"
#include "match/DataTransaction.h"
#include "menus/HomeTest.h"
#include "menus/hub/ModeSelectController.h"
#include "menus/result/GameResultSceneController.h"
#include "menus/result/ResultButtons.h"
#include "menus/result/ResultLine.h"
#include "menus/result/ZuvoGameResult.h"
#include "menus/songs/SongUI.h"
#include "progression/boosts/BoostItem.h"
#include "progression/coins/CoinRewardInfo.h"
#include "progression/coins/PlayerInfo.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "songs/SongSeries.h"
#include <algorithm>

TEST(ResultButtonsTest, AResultOffersWhatIsOpenToThePlayer) {
    using enum GameMode;

    // A row names only what differs from the default play, which is a won song in free play with
    // the next one open. A button that isn't named is expected to be missing.
    struct {
        const char* what;
        FinishedPlay play;
        ResultButtons expected;
    } cases[] = {
        {"won", {}, {.next = true, .replay = true}},
        {"lost", {.isWon = false, .isPracticeOffered = true}, {.replay = true, .replayPractice = true}},
        {"lost without practice", {.isWon = false}, {.replay = true}},
        {"a part of a song", {.hasCustomOptions = true}, {.replay = true}},
        {"played for an ad", {.isSongUnlocked = false}, {.next = true, .unlockAndReplay = true}},
        {"the next one costs ads", {.isNextUnlocked = false, .canWatchForNext = true}, {.unlockAndNext = true, .replay = true}},
        {"the next one costs ads or coins",
         {.isNextUnlocked = false, .canWatchForNext = true, .canBuyNext = true},
         {.unlockAndNext = true, .unlockByCoinAndNext = true, .replay = true}},
        {"the next one costs coins, another one is open",
         {.isNextUnlocked = false, .canBuyNext = true, .isLaterUnlocked = true},
         {.unlockByCoinAndNext = true, .nextOpen = true, .replay = true}},
        {"the next one is won in an event", {.isNextUnlocked = false}, {.replay = true}},
        {"the same, another one is open", {.isNextUnlocked = false, .isLaterUnlocked = true}, {.next = true, .replay = true}},
        {"practice, lost", {.mode = PracticeFreePlay, .isWon = false, .isPracticeOffered = true}, {.next = true, .replay = true}},
        {"story, won", {.mode = StoryMode, .isNextUnlocked = false, .canBuyNext = true}, {.next = true}},
        {"story, lost", {.mode = StoryMode, .isWon = false, .isPracticeOffered = true}, {.replay = true, .replayPractice = true}},
        {"by a singer who is tried", {.mode = CharacterTest, .isSongUnlocked = false}, {.unlockAndReplay = true}},
        {"event, lost", {.mode = EventMode, .isWon = false, .isPracticeOffered = true}, {.replay = true}},
    };

    // The rows differ most in how they treat a locked next song. If it can be bought, its own
    // button replaces the plain one, and nextOpen leads to a later open song. If it can't be had
    // at all, the plain button itself leads to the later one. The story asks for no price, so
    // there a locked song still gets the plain button.
    for (auto& c : cases) EXPECT_EQ(ResultButtons::For(c.play), c.expected) << c.what;
}

class ResultTest : public HomeTest {
protected:
    // Some tests put their own ad here with references to their locals; the destructor removes it
    // even if an assertion has ended the test early.
    ~ResultTest() override { RewardedAd::Show = RewardedAd::ShowOfNetwork; }

    // After a won song that has earned 10 coins.
    void Open(const char* song = "rooftop-relay", int topPercent = 1, GameMode mode = GameMode::FreePlay) {
        Step(1); // a song that has just opened empties its figures
        level->currentWeek = level->GetSong(song)->week;
        SongSeries::ins->StartGame(mode, song);
        DataTransaction& last = *DataTransaction::Instance();
        last.InitDataForTestCase();
        last.coinBonus = 10;
        last.passedNotes = 250;
        // Replaces the whole set of counts and sets those not named to zero, without touching the
        // rest of the transaction. The two always add up to the 250 passed notes: topPercent 1
        // gives 199 perfect and 51 missed, 10 gives 190 and 60. A larger value thus means a weaker
        // play.
        static_cast<PlayCounts&>(last) = {.perfectCount = 200 - topPercent, .missCount = 50 + topPercent};
        Scenes::Load("GameResult");
        // Two frames bring the scene up while the reveal has barely begun, so a test can still
        // change the figures or watch the reveal.
        Step(2);
    }

    static ZuvoGameResult& Panel() { return *Scenes::Find<ZuvoGameResult>(); }

    static SceneObject* NextAfterWeek() { return Scenes::FindObject("WeekClear")->Find("Panel/Buttons/Next"); }

    // Clicks the button directly, with no touch and no frame in between, so several presses can
    // fall into the same moment.
    static void Press(const Ref<SceneObject>& button) { button->Get<Button>()->Click(); }

    static void TouchAnywhere() {
        // A touch with default values will do, because its place doesn't matter for the reveal.
        Input::Put({});
        Step(1);
    }
};

TEST_F(ResultTest, ATouchBringsTheWholeResultAtOnce) {
    for (bool isHurried : {false, true}) {
        Open();
        Step(10);
        EXPECT_FALSE(Panel().panel->IsActive());
        if (isHurried) TouchAnywhere();
        int frames = 0;
        // Counts the frames until the result is complete, and gives up after 1200, or 20 seconds.
        for (; frames < 1200 && !Panel().isResultShown; frames++) Step(1);
        // Each comparison has to agree with isHurried: after a touch the result is there within
        // half a second, and without one it takes more than five seconds. Both ways must end with
        // the same button and the same coins.
        EXPECT_EQ(frames < 30, isHurried);
        EXPECT_EQ(frames > 300, !isHurried);
        EXPECT_TRUE(Panel().btnNext->IsActiveInScene());
        EXPECT_TRUE(Panel().coinRewardInfo->IsActive());
        EXPECT_EQ(Panel().coinRewardInfo->coinText->text, "+10");
    }
}

TEST_F(ResultTest, SaysHowTheSongWent) {
    auto& last = *DataTransaction::Instance();

    struct {
        const char* what;
        bool isWon = true, isPractice = false, isBot = false;
        const char* picture;
        bool hasRating = true;
    } const cases[] = {{.what = "won", .picture = "Perfect"},
                       {.what = "practised without a fault", .isPractice = true, .picture = "Perfect"},
                       {.what = "played by itself", .isBot = true, .picture = ""},
                       {.what = "lost", .isWon = false, .picture = "Lose", .hasRating = false}};

    for (auto& c : cases) {
        Open();
        // Mode and figures are changed after Open, because Open sets its own; the panel takes them
        // up when it is revealed.
        level->SetGameMode(c.isPractice ? GameMode::PracticeFreePlay : GameMode::FreePlay);
        Change(&PlayChoices::isBotPlay, c.isBot);
        static_cast<PlayCounts&>(last) = {};
        last.perfectCount = 90;
        // Practice and a play by the game itself get no rating. The first still earns its picture
        // from the faultless counts, while the second shows none.
        last.ratingLevel = c.isPractice || c.isBot ? RatingLevel::None : RatingLevel::PerfectGold;
        last.gameResult = c.isWon ? GameResult::WIN : GameResult::LOSE;
        TouchAnywhere();
        for (int frames = 0; frames < 60; frames++) Step(1);
        // Joins the names of all visible pictures, so two shown at once would fail as surely as a
        // wrong one.
        std::string pictures;
        for (const char* name : {"Lose", "Poor", "Good", "Great", "Excellent", "Perfect"})
            if (Panel().object->Find(name)->IsActive()) pictures += name;
        EXPECT_EQ(pictures, c.picture) << c.what;
        EXPECT_EQ(Panel().gNewHighScore->IsActive(), c.isWon) << c.what;
        auto lines = Panel().panel->GetAllBelow<ResultLine>();
        // The counts are the same in every case, 90 perfect and nothing else, so the missing line
        // after a defeat comes from the result and not from the notes.
        EXPECT_EQ(std::ranges::any_of(lines, [](ResultLine* line) { return line->label->text == "All perfect"; }), c.hasRating)
            << c.what;
    }
    Change(&PlayChoices::isBotPlay, false);
}

TEST_F(ResultTest, OnlyTheFirstButtonThatLeadsOnCounts) {
    struct {
        // A pointer to a member, because the panel is a new object after each Open and its buttons
        // have to be looked up afresh.
        Ref<SceneObject> ZuvoGameResult::*button;
        std::string scene, song;
    } ways[] = {{&ZuvoGameResult::btnNext, "Game", "bin-lid-shuffle"},
                {&ZuvoGameResult::btnReplay, "Game", "rooftop-relay"},
                {&ZuvoGameResult::btnHome, SceneNames::SCENE_MODE_SELECT(), "rooftop-relay"}};

    for (auto& way : ways) {
        Open();
        TouchAnywhere();
        Step(30);
        Press(Panel().*way.button);
        // All three buttons follow in the same frame, the first one among them again. A press that
        // still counted would change the scene or move the level on to another song.
        for (auto& other : ways) Press(Panel().*other.button);
        EXPECT_EQ(SceneAfter("GameResult"), way.scene);
        EXPECT_EQ(level->GetCurrentSong()->id, way.song);
    }
}

TEST_F(ResultTest, ANewerVersionElsewhereIsOfferedBeforeTheSong) {
    std::string week = level->GetSong("rooftop-relay")->weekId;

    struct {
        // The weeks form a list separated by commas. The offer needs both the current week in that
        // list and an address to lead to; with either missing, the song starts at once.
        std::string weeks, address;
        bool isOffered;
    } const cases[] = {
        {week, "not a page", true}, {"other," + week, "not a page", true}, {week, "", false}, {"", "not a page", false}};

    for (auto& c : cases) {
        SCOPED_TRACE(Join(c.weeks, " at ", c.address));
        // Set anew for each case, so no case inherits the list or the address of the one before.
        GameConfig::WEEK_ID_HAS_NEW_VERSION = c.weeks;
        GameConfig::NEW_VERSION_GAME_URL = c.address;
        Open();
        TouchAnywhere();
        Step(30);
        Press(Panel().btnReplay);
        EXPECT_EQ(CommonPopup::ins()->IsOpen(), c.isOffered);
        if (c.isOffered) {
            CommonPopup::ins()->buttons[0]->Click(); // leads to the page, and the result stays
            Step(60);
            EXPECT_TRUE(CommonPopup::ins()->IsOpen());
            EXPECT_FALSE(GameResultSceneController::ins->IsLeft());
            // The second button turns the offer down, and the replay that was pressed before goes
            // on.
            CommonPopup::ins()->buttons[1]->Click();
        }
        EXPECT_EQ(SceneAfter("GameResult"), "Game");
    }
}

// A player who has lost is offered a boost before the next try, which begins whatever the answer is.
TEST_F(ResultTest, ABoostIsOfferedAfterADefeatAndTheSongGoesOnAnyway) {
    using Boosts = ActiveBoostState;
    // The ad ends at once and counts as watched to its end, so the answer "Watch" earns its boost
    // without a wait.
    RewardedAd::Show = []() -> RoutineOf<RewardedAd::Outcome> { co_return RewardedAd::EARNED; };
    for (const char* answer : {"Watch", "Decline", "the back key", "not lost", "practice"}) {
        SCOPED_TRACE(answer);
        // The views compare the text; comparing the bare pointers would only tell whether both are
        // the same literal in memory.
        bool isLost = std::string_view(answer) != "not lost", isPractice = std::string_view(answer) == "practice";
        bool isOffered = isLost && !isPractice;
        Open();
        if (isLost) DataTransaction::Instance()->gameResult = GameResult::LOSE;
        // Whether practice is offered is settled while the scene loads, so it is loaded once more
        // with the defeat already in place.
        if (isPractice) Scenes::Load("GameResult"), Step(2); // this result offers practice
        TouchAnywhere();
        Step(30);
        Press(isPractice ? Panel().btnReplayPractice : Panel().btnReplay);
        // Five seconds are enough for the game to begin when nothing is offered. With an offer,
        // the result must still be there, waiting for the answer.
        Step(300);
        EXPECT_EQ(Scenes::ActiveName(), isOffered ? "GameResult" : "Game");
        if (isOffered) {
            auto offers = Scenes::FindAll<BoostItem>();
            ASSERT_EQ(offers.size(), 1u);
            // Two of the answers are also the names of buttons beside the offer. "the back key"
            // names no object, so the search gives null and the script goes back instead.
            SceneObject* button = offers[0]->object->Parent()->Find(answer);
            button ? button->Get<Button>()->Click() : Follow("back");
        }
        EXPECT_EQ(SceneAfter("GameResult"), "Game");
        // The comparison counts as 1 for "Watch" and 0 otherwise: exactly one boost is in use
        // after the ad and none after a refusal.
        EXPECT_EQ(std::ranges::count(Boosts::isInUse, true), std::string_view(answer) == "Watch");
        // The boosts in use are static, so they are emptied before the next answer is tried.
        Boosts::ResetBoosts();
    }
}

// The player has what he has earned before he sees it, so he may leave at any moment.
TEST_F(ResultTest, CoinsAreNeitherLostNorGrantedTwice) {
    // The account counts as already holding the song's 10 coins. With 100 in it, the counter
    // starts at 90 and reaches 100 when the coins have flown.
    int coins = PlayerDataKeys::GetPlayerCoin();
    bool isAdOver = false;
    RewardedAd::Show = [&]() -> RoutineOf<RewardedAd::Outcome> {
        // The ad stays open until the test sets the flag, which makes room for further presses or
        // for leaving the scene meanwhile.
        co_yield Until([&] { return isAdOver; });
        co_return RewardedAd::EARNED;
    };
    for (bool isLeft : {false, true}) {
        SCOPED_TRACE(isLeft ? "left during the ad" : "stayed");
        isAdOver = false;
        Open();
        EXPECT_EQ(Scenes::Find<PlayerInfo>()->coinText->text, Join(coins - 10)) << "the coins are still to fly there";
        TouchAnywhere();
        Step(200);
        EXPECT_EQ(Scenes::Find<PlayerInfo>()->coinText->text, Join(coins));
        CoinRewardInfo& earned = *Panel().coinRewardInfo;
        earned.boostCoinSlider->SetValue(0.5f); // the slider's middle pays most
        // Three presses during one ad may lead to one payment only.
        for (int press = 0; press < 3; press++) earned.OnBoostCoin();
        if (isLeft) {
            Press(Panel().btnHome);
            EXPECT_EQ(SceneAfter("GameResult"), SceneNames::SCENE_MODE_SELECT());
        }
        isAdOver = true;
        Step(5);
        // The slider's middle makes 50 out of the 10 coins. Ten are in the account already, so 40
        // are added, and that also holds when the result was left before the ad ended.
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins += 40);
        // The panel went with its scene, so the reference to it must not be used any more.
        if (isLeft) continue;
        // A press after the payment pays nothing: the account stays, and the label keeps +50, the
        // 10 coins and the 40 from the ad.
        earned.OnBoostCoin();
        Step(200);
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins);
        EXPECT_EQ(earned.coinText->text, "+50");
        EXPECT_EQ(Scenes::Find<PlayerInfo>()->coinText->text, Join(coins));
    }
}

TEST_F(ResultTest, TheNextSongIsBoughtOnceAndNotUnasked) {
    // Opened first only to make rooftop-relay the current song, which settles what the next one
    // is. The price is set afterwards, and each Open below brings up a result that knows it.
    Open();
    SongRef next = level->GetNextSong();
    next->unlockType = UnlockType::BY_COIN;
    next->NumCoinUnlockRuntime = 60;
    // 59 is one coin short of the price of 60, and 200 is plenty.
    for (int coins : {59, 200}) {
        PlayerDataKeys::SetPlayerCoin(coins);
        Open();
        TouchAnywhere();
        Step(30);
        EXPECT_FALSE(Panel().btnNext->IsActive());
        EXPECT_EQ(Panel().txtNumCoinNeedNextSong->text, "60");
        for (int press = 0; press < 3; press++) Press(Panel().btnUnlockByCoinAndNext);
        bool canPay = coins > 60;
        // Pressing the button only asks. No coin is gone before the question is confirmed, and
        // without enough coins there is no question at all.
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins);
        EXPECT_EQ(CommonPopup::ins()->IsOpen(), canPay);
        // Confirming three times still pays once: 200 coins become 140.
        for (int press = 0; press < 3 && canPay; press++) CommonPopup::ins()->buttons[0]->Click();
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), canPay ? coins - 60 : coins);
        EXPECT_EQ(next->IsUnlocked(GameMode::FreePlay), canPay);
        EXPECT_EQ(SceneAfter("GameResult"), canPay ? "Game" : "GameResult");
        if (canPay) continue;
        // The song that can't be paid for is left out, and the button leads to the open one behind
        // it.
        Press(Panel().btnNextOpen);
        EXPECT_EQ(SceneAfter("GameResult"), "Game");
        EXPECT_EQ(level->GetCurrentSong()->id, "tin-roof-thunder");
    }
    EXPECT_EQ(level->GetCurrentSong(), next);
}

TEST_F(ResultTest, ASongThatCannotBeHadCostsNothing) {
    Open();
    SongRef next = level->GetNextSong();
    next->unlockType = UnlockType::BY_COIN;
    // The song isn't part of the build and can't be fetched here either, so the purchase must fail
    // after it has been confirmed.
    next->isIncludeInBuild = false;
    PlayerDataKeys::SetPlayerCoin(900);
    Open();
    TouchAnywhere();
    Step(30);
    Press(Panel().btnUnlockByCoinAndNext);
    Follow("tap Buttons/First");
    // Gives a late payment a second to show itself; coins and lock have to be as they were before.
    Step(60);
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 900);
    EXPECT_FALSE(next->IsUnlocked(GameMode::FreePlay));
}

TEST_F(ResultTest, AVeryGoodPlayerIsAskedForAReviewOnceADay) {
    int asked = 0;
    // Called in place of the store's own question. It refers to the local counter, so it is taken
    // out again at the end.
    StoreReview::ask = [&] {
        EXPECT_TRUE(Panel().isResultShown) << "the player sees the victory first";
        asked++;
    };
    auto finish = [&](const char* song, int topPercent) {
        Open(song, topPercent);
        TouchAnywhere();
        Step(150);
    };
    PlayerDataKeys::SetGamePlayCount(3);
    PlayerDataKeys::SetSongPlayCount(3);
    finish("rooftop-relay", 1);
    EXPECT_EQ(asked, 0) << "nobody is asked during their first songs";
    // Enough songs for the question, so from here on only the performance, the song and the time
    // decide.
    PlayerDataKeys::SetSongPlayCount(30);

    struct {
        const char *now, *song;
        // The expected number is the running total and not the count for one play. Top 11 is too
        // weak and top 10 just enough, and the tutorial never counts. After the first question, 23
        // hours are too short although the calendar day has changed, and a little over 24 hours
        // are enough.
        int topPercent, expected;
    } plays[] = {{"2026-06-01 12:00", "rooftop-relay", 11, 0},
                 {"2026-06-01 12:00", "tutorial", 1, 0},
                 {"2026-06-01 12:00", "rooftop-relay", 10, 1},
                 {"2026-06-02 11:00", "rooftop-relay", 1, 1},
                 {"2026-06-02 12:10", "rooftop-relay", 1, 2}};

    for (auto& play : plays) {
        DateTime::SetClock(DateTime::Parse(play.now));
        finish(play.song, play.topPercent);
        EXPECT_EQ(asked, play.expected) << play.now << ", " << play.song << ", top " << play.topPercent;
    }
    // The clock still stands at the moment of the last question. A readable date would forbid
    // another one, so the third question shows that an unreadable date counts as none.
    Settings::SetText("last_time_show_rate_game", "2.6.26 12:10"); // a date that the game can't read
    finish("rooftop-relay", 1);
    EXPECT_EQ(asked, 3);
    DateTime::SetClock({});
    StoreReview::ask = {};
}

TEST_F(ResultTest, ARecommendedSongIsPlayedByThePlayerHimselfAndAsksWhatTheListAsks) {
    for (bool isSideways : {false, true}) {
        Open("rooftop-relay", 1, isSideways ? GameMode::FreePlayLandscape : GameMode::FreePlay);
        // Switched on so that the last check means something: a song chosen from the list has to
        // switch it off again.
        Change(&PlayChoices::isBotPlay, true);
        TouchAnywhere();
        Step(30);
        Press(Panel().btnMoreSongs);
        Step(30);
        auto rows = Scenes::Root()->GetAllBelow<SongUI>();
        ASSERT_GT(rows.size(), 3u);
        // Copied before the song starts, since the row disappears together with its scene.
        std::string id = rows[1]->info.song->id;
        rows[1]->Play();
        // Held sideways, the list asks one more question before the song, and the way through the
        // result must not skip it.
        if (isSideways) Follow("tap Thumbs/Play");
        EXPECT_EQ(SceneAfter("GameResult"), isSideways ? "GameLandscape" : "Game");
        EXPECT_EQ(level->GetCurrentSong()->id, id);
        EXPECT_FALSE(CurrentPlay::ins->choices().isBotPlay);
    }
}

TEST_F(ResultTest, AStoryLeavesNoSongOutThatIsLockedElsewhere) {
    SongRef next = level->GetSong("bin-lid-shuffle");
    // A price that blocks the song in free play. The story has its fixed order and must lead into
    // this song regardless.
    next->unlockType = UnlockType::BY_COIN;
    Open("rooftop-relay", 1, GameMode::StoryMode);
    TouchAnywhere();
    Step(30);
    Press(Panel().btnNext);
    EXPECT_EQ(SceneAfter("GameResult"), "Game");
    EXPECT_EQ(level->GetCurrentSong(), next);
}

TEST_F(ResultTest, TheFeastForAWeekLeadsIntoTheNextOne) {
    level->GetSong("night-bus-waltz")->unlockType = UnlockType::BY_COIN; // this price only holds in free play
    Open("tin-roof-thunder", 1, GameMode::StoryMode);
    // The rest only makes sense after the last song of a week, so the test ends here if the songs
    // have been arranged differently.
    ASSERT_TRUE(SongSeries::ins->IsClearWeek());
    int coins = PlayerDataKeys::GetPlayerCoin();
    // Set by hand after Open, which pays nothing, so the feast has 30 coins to count up to the
    // unchanged account.
    DataTransaction::Instance()->weekBonus = 30; // has been paid
    TouchAnywhere();
    Step(30);
    Press(Panel().btnNext);
    Step(2);
    SceneObject& feast = *Scenes::FindObject("WeekClear");
    EXPECT_EQ(TextOf(feast, "Counter/Coins"), Join(coins - 30)) << "the coins are still to fly there";
    TouchAnywhere();
    Step(200);
    EXPECT_EQ(TextOf(feast, "Counter/Coins"), Join(coins));
    // The first press opens the next week and its first song. A later one would find that song
    // already begun and could send the player to the hub, which would show in a screen name on the
    // link.
    for (int press = 0; press < 3; press++) Press(NextAfterWeek());
    EXPECT_EQ(SceneAfter("GameResult"), "Game");
    EXPECT_EQ(level->GetCurrentSong()->id, "night-bus-waltz");
    EXPECT_EQ(ModeSelectController::link.screenName, "") << "only the first press counts";
    EXPECT_TRUE(PlayerDataKeys::IsWeekUnlocked(GameMode::StoryMode, "heron"));
}

TEST_F(ResultTest, InWinterTheWeeksEndWearsSnowWhileThereIsASingerToWin) {
    for (auto [isWinter, song, isSeen] :
         {std::tuple(true, "tin-roof-thunder", true), {false, "tin-roof-thunder", false}, {true, "tutorial", false}}) {
        // The season is set before the scene is loaded. Snow needs both winter and a week with a
        // singer to win, and the tutorial has no such singer.
        GameConfig::EVENT_XMAS = isWinter;
        Open(song, 1, GameMode::StoryMode);
        TouchAnywhere();
        Step(30);
        Press(Panel().btnNext);
        Step(2);
        EXPECT_EQ(Scenes::FindObject("WeekClear")->Find("Winter")->IsActive(), isSeen) << song << isWinter;
    }
}

TEST_F(ResultTest, AfterTheLastSongComesTheMenu) {
    for (GameMode mode : {GameMode::FreePlay, GameMode::StoryMode}) {
        Open("power-line-flight");
        // Open has prepared a free play, so the end of the story is set by hand, and the mode is
        // started again on the next line.
        DataTransaction::Instance()->isStoryOver = mode == GameMode::StoryMode;
        SongSeries::ins->StartGame(mode, "power-line-flight");
        TouchAnywhere();
        Step(30);
        Press(Panel().btnNext);
        Step(200);
        if (mode == GameMode::StoryMode) {
            // The end of the story has a feast of its own, which takes the place of the one for
            // the week.
            EXPECT_FALSE(Scenes::FindObject("WeekClear")->IsActive());
            SceneObject& feast = *Scenes::FindObject("StoryClear");
            EXPECT_EQ(TextOf(feast, "Title"), "You've played the whole story!");
            // Three weeks and the template from which their rows are made.
            EXPECT_EQ(feast.Find("Panel/Weeks/Row")->Children().size(), 4u) << "all weeks, and their template";
            Press(feast.Find("Panel/Buttons/Next"));
        }
        EXPECT_EQ(SceneAfter("GameResult"), SceneNames::SCENE_MODE_SELECT());
        Step(5);
        // The same button leads to the hub in both modes, but only the way through the story opens
        // the challenges there.
        EXPECT_EQ(Scenes::Root()->Find("Hud/Challenge")->IsActive(), mode == GameMode::StoryMode)
            << "after the story the challenges open";
    }
}
