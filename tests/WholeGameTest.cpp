/*
 * Plays the game in tests by touches, keys and scripts, in steps of a sixtieth of a second. The
 * fixture keeps settings and files in a folder of its own, and Restart ends the game and starts it
 * again on them, as if the player came back the next day. Some tests follow a fixed path; others
 * let CuriousPlayer touch at random and compare what he owned before and after. Several counters
 * and hooks are static and outlive a restart, so tests set them back or set them anew.
 */
#include "GameRun.h"
#include "TestContent.h"
#include "ads/AdsManager.h"
#include "battle/GameController.h"
#include "battle/touch/BotTouches.h"
#include "battle/touch/FingerTouches.h"
#include "core/PlayMode.h"
#include "core/SceneNames.h"
#include "core/StartOptions.h"
#include "core/config/GameConfig.h"
#include "core/storage/AchievementStorage.h"
#include "core/storage/PlayerDataKeys.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Random.h"
#include "engine/Resources.h"
#include "engine/Scenes.h"
#include "engine/Time.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/debug/Script.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Control.h"
#include "engine/ui/ScrollView.h"
#include "flow/RewardedAd.h"
#include "match/DataTransaction.h"
#include "match/GameActivityCenter.h"
#include "menus/songs/ListSongController.h"
#include "menus/songs/SelectGameNoteDirection.h"
#include "menus/songs/SongUI.h"
#include "menus/songs/SwapCharacterSelect.h"
#include "progression/achievements/AchievementCollection.h"
#include "progression/gacha/GachaPopup.h"
#include "progression/login/LoginBonusPopup.h"
#include "progression/rewards/RewardSystem.h"
#include "songs/LevelController.h"
#include "songs/SongSeries.h"
#include "songs/Weeks.h"
#include "stage/cast/Character.h"
#include "stage/cosmetics/SelectedCharacterResource.h"
#include "stage/cosmetics/SelectedCosmetics.h"
#include <gtest/gtest.h>

namespace {
// What a player never loses, as numbers that only grow: what is open to him, how far he is, and his best scores and ratings.
std::vector<int> Possessions() {
    // Tests compare two of these lists place by place, so things are entered whether he owns them
    // or not, and in the same order each time.
    std::vector<int> all;
    for (GameMode mode : {GameMode::FreePlay, GameMode::FreePlayNoteUp, GameMode::StoryMode}) {
        all.push_back(Weeks::GetMaxWeekUnlocked(mode));
        for (const SongRef& song : Catalogue::ins->songData->listSong) {
            // What is unlocked enters as 0 or 1, so that losing it shows as a smaller number, just
            // as a lower score would.
            all.insert(all.end(), {song->IsUnlocked(mode), song->IsSwapCharacterUnlocked(), song->IsNoteUpUnlocked(mode),
                                   PlayerDataKeys::GetHighScore(mode, song->id)});
            for (int difficulty = 0; difficulty < 4; difficulty++)
                all.push_back(PlayerDataKeys::GetSongRating(song->id, DifficultMode(difficulty), mode));
        }
    }
    for (CharacterRole role : CHARACTER_ROLES)
        for (auto& singer : SelectedCharacterResource::Instance()->GetCollection(role)->characterResources)
            all.push_back(PlayerDataKeys::IsCharacterUnlocked(SelectedCharacterResource::SlotOf(role).prefix, singer.id));
    for (CosmeticKind kind : COSMETIC_KINDS)
        for (auto& thing : SelectedCosmetics::Instance()->GetCollection(kind)->characterResources)
            all.push_back(PlayerDataKeys::IsCharacterUnlocked(SelectedCosmetics::SlotOf(kind).prefix, thing.id));
    for (const SongRef& song : Catalogue::ins->songData->listSong)
        for (const char* prefix : {"MAP-", "SONG-"}) all.push_back(PlayerDataKeys::IsCharacterUnlocked(prefix, song->id));
    return all;
}

int CoinsOfAchievements() {
    int coins = 0;
    for (auto& achievement : Resources::Load<AchievementCollection>(AchievementCollection::PATH)->allAchievements)
        for (const RewardData& reward : achievement->rewards) coins += achievement->Collected() ? reward.num : 0;
    return coins;
}

int PresentsTaken() { // presents that were taken from the login calendar and from events
    int taken = 0;
    // Read from the player's data instead of being counted as they are taken, so that a restart in
    // between loses none.
    for (int day = 1; day <= 14; day++) taken += PlayerDataKeys::IsLoginBonusRewardClaimed("two-weeks", day);
    for (auto& event : Catalogue::ins->eventService.GetActiveEvents())
        for (auto& week : event.eventWeeksData) taken += PlayerDataKeys::IsEventRewardReceived(event.eventId, week.weekId);
    return taken;
}

struct WinCounter : Component {
    // Static, because a test makes a new counter after each restart while the sum has to go on.
    inline static int payments; // payments that are due for wins, achievements and turns of the prize wheel

    void OnWon(const FinishedSongActivity&) { payments++; }

    void OnAchievement() { payments++; }
};

COMPONENT(WinCounter, Component);

// Looks at the ads that come unasked.
struct AdWatcher : Component {
    // Static, so that the number goes on over the watchers of several starts.
    inline static int count;
    int greetings = 0;
    // Lies so far back that the first ad passes the check for distance: at time 0 the difference
    // is already 1000 seconds.
    double last = -1000;

    void Wake() override { AdsManager::onInterstitial.Add(this, &AdWatcher::OnAd); }

    void Update() override {
        // Ads at the opening of the app are noticed by their count, which is compared once a
        // frame; interstitials report themselves through the callback.
        if (AdsManager::ins->pacing.appOpenAdShownCount == greetings) return;
        greetings++;
        EXPECT_FALSE(PlayMode::IsScene(Scenes::ActiveName()));
        OnAd();
    }

    void OnAd() {
        // Both kinds of ad come through here and share last, so the 60 seconds also hold between
        // an opening ad and an interstitial.
        EXPECT_GE(Time::real - last, 60);
        EXPECT_FALSE(GameController::THIS && GameController::THIS->gameState == GameController::PLAYING);
        last = Time::real;
        count++;
    }
};

COMPONENT(AdWatcher, Component);

// All of the game, as `./play` starts it, for a player who has never seen it.
class WholeGameTest : public testing::Test {
protected:
    WholeGameTest() {
        std::string error;
        Resources::Open(content.path);
        Screen::Open(Screen::NONE, 540, 960, error);
        // Listens before the first start, so that complaints of the start itself are kept as well.
        Log::Listen([this](Log::Level level, std::string_view text) {
            if (level != Log::INFO) complaints += Join(text, "\n");
        });
        Start();
    }

    ~WholeGameTest() override {
        // The game ends while its settings and the listener are still in place. After that both
        // are let go, because the listener writes into this fixture and the settings lie in a
        // folder that is deleted with it.
        GameRun::End();
        Log::Listen(nullptr);
        Settings::Open("");
        Screen::Close();
    }

    void Start(StartOptions::Ads ads = StartOptions::REWARD_ADS) {
        StartOptions options;
        options.ads = ads;
        // Opened before the game starts and under the same name each time, so that a restarted
        // game finds what the last one stored.
        Settings::Open(folder / "settings");
        GameRun::Start(options, folder.path, true);
        // The bot plays the songs unless a test puts another source here. It has to do so after
        // each start, since this line sets the bot again.
        GameController::makeTouchSource = [] { return std::make_unique<BotTouches>(); };
        // Turns of the prize wheel are known by their analytics events. The comparison counts as 0
        // or 1, so other events add nothing.
        Analytics::service = [](const std::string& event, int) { WinCounter::payments += event.starts_with("Gacha:"); };
        for (const SongRef& song : Catalogue::ins->songData->listSong) { // each song lasts only some seconds
            // From 20 to 28 leaves eight seconds to play.
            song->startTime = 20;
            song->endTime = 28;
        }
        Scenes::Load("Home");
    }

    // Settings and files stay, but the ads go back to the default of Start, whatever the test had
    // chosen before.
    void Restart() {
        GameRun::End();
        Start();
    }

    static void Step(int frames) {
        while (frames-- > 0) Engine::Step(1. / 60, false);
    }

    static void Follow(const char* script) {
        Result followed = Script(script).Run();
        // A failed ASSERT leaves just this method, and the test goes on with its next line. Loops
        // that call it therefore ask HasFailure to stop early.
        ASSERT_TRUE(followed) << followed.error;
    }

    // Scripts tap songs by their titles and rely on their order, so songs added to the catalogue
    // later must not show up here.
    TestContent content{TestContent::KNOWN};
    TestFolder folder;
    std::string complaints;
};
} // namespace

TEST_F(WholeGameTest, ScoresCoinsAndThePlaceInTheListAreThereTheNextDay) {
    Follow(R"(
        tap "Tap to start"
        wait "What are you looking for down here?"
        tap "Skip"
        wait "Skip"
        wait LoginBonus/Popup/Panel/Claim
        back
        tap "Free play"
        drag "Bin Lid Shuffle" by 0 300 for 0.3
        tap FreePlay/Difficulty
        tap FreePlay/Play
        wait Result/Next)");
    // This reference belongs to the present run. After Restart the test uses only the values and
    // songs that it has copied from it.
    LevelController& level = *LevelController::ins;
    SongRef played = level.GetCurrentSong(), next = level.GetNextSong();
    int score = SongSeries::ins->currentScore, coins = PlayerDataKeys::GetPlayerCoin();
    EXPECT_NE(played->id, level.listSong[0]->id) << "the list had been moved";
    EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), DifficultMode::hard);
    EXPECT_GT(score, 0);
    // The start sum, the song's bonus and the achievements must explain the whole balance. That
    // holds because the script closes the login calendar with the back key and claims nothing
    // there.
    EXPECT_EQ(coins, GameConfig::DEFAULT_PLAYER_COIN + DataTransaction::Instance()->coinBonus + CoinsOfAchievements());
    Follow(R"(
        tap Result/Next
        tap Pause
        tap PauseMenu/Home
        wait "Tin Roof Thunder")");
    // Next has moved on to the following song, and leaving that one from its pause menu doesn't
    // undo this.
    EXPECT_EQ(level.GetCurrentSong(), next);
    float place = Scenes::Find<ListSongController>()->scroller->Offset().y;
    // At 0 the comparison after the restart would prove nothing, since a fresh list could stand
    // there too.
    EXPECT_GT(place, 0);
    std::vector<int> had = Possessions();

    Restart();
    Follow(R"(
        tap "Tap to start"
        wait "Tin Roof Thunder")");
    EXPECT_EQ(Scenes::Find<ListSongController>()->scroller->Offset().y, place);
    EXPECT_EQ(PlayerDataKeys::GetHighScore(GameMode::FreePlay, played->id), score);
    EXPECT_EQ(PlayerDataKeys::GetSongRating(played->id, DifficultMode::hard, GameMode::FreePlay), int(RatingLevel::PerfectGold));
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins);
    EXPECT_EQ(Possessions(), had);
    EXPECT_EQ(complaints, "");
}

namespace {
// Touches whatever he sees but the buttons that delete all he has or move it away, and now and then goes back.
class CuriousPlayer {
public:
    // The same seed leads to the same row of choices, which is why the tests put it into their
    // messages where they can.
    explicit CuriousPlayer(unsigned seed) : chance(seed) {}

    // Gives 0 to count - 1; count must be greater than 0.
    int Below(int count) { return int(chance() % unsigned(count)); }

    void DoSomething() {
        // One turn in twelve is the back key, and the others are touches.
        if (Below(12) == 0) return PressBack();
        // The first place is a blind one anywhere on the screen, so that bare areas are touched
        // too. The centres of controls within reach join it below.
        std::vector<Vec> places{{float(Below(540)), float(Below(960))}};
        for (SceneObject* root : {Scenes::Root(), Scenes::KeptRoot()})
            for (Control* control : root->GetAllBelow<Control>()) {
                // Leads from the control's own coordinates through the world to pixels, in which
                // touches are given.
                Vec at = Canvas::ToPixels() * control->object->World() * control->object->LocalRect().Centre();
                if (control->object->name == "Reset" || control->object->name == "Move") {
                    // The centre of such a button isn't offered as a place, and a blind place that
                    // happens to hit it moves to the corner at 0, 0.
                    if (Control::IsReachable(*control->object, places[0])) places[0] = {};
                    continue;
                }
                // Controls that are scrolled off the screen or covered by others are left out.
                if (Rect{{}, {540, 960}}.Contains(at) && Control::IsReachable(*control->object, at)) places.push_back(at);
            }
        Vec at = places[Below(int(places.size()))];
        // Four touches in five end where they began. The fifth is a drag, by -200 to 199 pixels
        // across and -400 to 399 down.
        Vec to = Below(5) ? at : at + Vec{float(Below(400) - 200), float(Below(800) - 400)};
        Touched(Touch::BEGAN, at);
        Touched(Touch::MOVED, to);
        Touched(Touch::ENDED, to);
    }

    // Leaves by the back key and by buttons that lead back.
    static bool FindsTheStartScreen() {
        // Gives up after 30 tries. Each is followed by 60 frames, one second of the game, in which
        // a scene can change or a popup can close.
        for (int tries = 0; tries < 30 && Scenes::ActiveName() != SceneNames::SCENE_HOME; tries++) {
            std::optional<Vec> way;
            std::string why;
            // The first name that is found gets the tap, so the order counts. The back key is
            // pressed only if neither these nor the answers below are there.
            for (const char* name : {"Skip", "PauseMenu/Home", "GameOver/Home", "Revival/Decline", "Result/Home"})
                if (!way) way = ScriptPlace{ScriptPlace::OBJECT, {}, name}.Find(why);
            for (const char* answer : {"No", "OK"}) // answers to a question that the back key leaves open
                if (!way) way = ScriptPlace{ScriptPlace::TEXT, {}, answer}.Find(why);
            if (way) Touched(Touch::BEGAN, *way), Touched(Touch::ENDED, *way);
            if (!way) PressBack();
            for (int i = 0; i < 60; i++) Engine::Step(1. / 60, false);
        }
        // The loop also ends when the tries are used up, so the scene has to be asked once more.
        return Scenes::ActiveName() == SceneNames::SCENE_HOME;
    }

private:
    static void Touched(Touch::Phase phase, Vec at) {
        // Each phase is followed by a frame of its own, so that the game meets them one after the
        // other.
        Input::Put({0, phase, at, 0});
        Engine::Step(1. / 60, false);
    }

    static void PressBack() {
        // Makes no step itself: the caller has to run a frame before the game can react.
        Input::PutKey(Input::BACK, true);
        Input::PutKey(Input::BACK, false);
    }

    std::mt19937 chance;
};
} // namespace

// Some minutes of the game. With --gtest_shuffle and --gtest_repeat each run is another one.
TEST_F(WholeGameTest, WhateverIsTouchedThePlayersDataStaysWhole) {
    // GoogleTest gives 0 here unless it shuffles, so a plain run makes the same choices each time.
    unsigned seed = unsigned(testing::UnitTest::GetInstance()->random_seed());
    CuriousPlayer player(seed);
    // Counts how often the coins grew, not how many there were. Each rise needs a cause among the
    // wins, the ads watched and the presents taken.
    int adsWatched = 0, earnings = 0;
    WinCounter::payments = 0;
    // Lets the usual ad run and notes whether it earned something. The lambda refers to a local
    // variable, so the old function must be put back before the test returns.
    auto show = std::exchange(RewardedAd::Show, [&adsWatched]() -> RoutineOf<RewardedAd::Outcome> {
        RewardedAd::Outcome outcome = co_await RewardedAd::ShowOfNetwork();
        adsWatched += outcome == RewardedAd::EARNED;
        co_return outcome;
    });
    for (int day = 0; day < 4 && !HasFailure(); day++) {
        // Made again each day, because the restart at the end of the day takes the objects of the
        // old game with it.
        WinCounter* wins = (new SceneObject("Wins", Scenes::KeptRoot()))->Add<WinCounter>();
        GameActivityCenter::Instance()->Register(wins, &WinCounter::OnWon);
        AchievementStorage::onCollected.Add(wins, &WinCounter::OnAchievement);
        // The choice falls anew whenever the game asks for a source, so about half of the songs
        // are played by the bot.
        GameController::makeTouchSource = [&player]() -> std::unique_ptr<TouchSource> {
            if (player.Below(2)) return std::make_unique<BotTouches>();
            return std::make_unique<FingerTouches>(); // the player's own fingers lose the song
        };
        std::vector<int> had = Possessions();
        int coins = PlayerDataKeys::GetPlayerCoin();
        // The player may also quit the game by his touches, which ends this day early.
        for (int touch = 0; touch < 70 && !Engine::IsQuitting() && !HasFailure(); touch++) {
            SCOPED_TRACE(Join("seed ", seed, ", day ", day, ", touch ", touch, " in ", Scenes::ActiveName()));
            player.DoSomething();
            // Three times in four 3 to 32 frames pass, so that touches come in the middle of
            // things. Otherwise it is 200, more than three seconds, enough for something to
            // finish.
            Step(player.Below(4) ? 3 + player.Below(30) : 200);
            std::vector<int> has = Possessions();
            int now = PlayerDataKeys::GetPlayerCoin();
            for (std::size_t i = 0; i < has.size(); i++) EXPECT_GE(has[i], had[i]) << "of the possessions, number " << i;
            EXPECT_GE(now, 0);
            earnings += now > coins;
            // Coins may go down only in a step that also changes a possession.
            if (now < coins) EXPECT_NE(has, had) << "paid " << coins - now << " for nothing";
            EXPECT_EQ(complaints, "");
            coins = now;
            had = has;
            Step(1); // wins are told in the next frame
            // Not an equality: several payments may fall into one rise, and a win or present need
            // not bring coins.
            EXPECT_LE(earnings, WinCounter::payments + adsWatched + PresentsTaken());
        }
        // On about half of the days he finds his way home first. On the others the game ends in
        // the middle of whatever is going on.
        if (!Engine::IsQuitting() && player.Below(2)) {
            std::string from = Scenes::ActiveName();
            EXPECT_TRUE(player.FindsTheStartScreen()) << "seed " << seed << ", day " << day << ", from " << from;
        }
        // The way home may have paid something as well. Coins and possessions are then read again,
        // so that the next comparison is about the restart alone.
        earnings += PlayerDataKeys::GetPlayerCoin() > coins;
        coins = PlayerDataKeys::GetPlayerCoin();
        had = Possessions();
        Restart();
        // Must be equal here, not merely no less: a restart neither takes nor gives.
        EXPECT_EQ(Possessions(), had);
        EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), coins);
    }
    RewardedAd::Show = show;
}

// Whatever he touches, and however often he leaves: an old player is left alone between two ads, and gets on where none can be
// shown.
TEST_F(WholeGameTest, AdsKeepTheirDistanceAndHoldNobodyUp) {
    CuriousPlayer player(unsigned(testing::UnitTest::GetInstance()->random_seed()));
    AdWatcher::count = 0;
    // The rounds share one folder, so the player keeps his data from one to the next. The last
    // round can't show ads and has to go on all the same.
    for (auto ads : {StartOptions::ALL_ADS, StartOptions::ALL_ADS, StartOptions::BROKEN_ADS}) {
        // The fixture has already started a game with other ads, so it is ended before the right
        // one begins.
        GameRun::End();
        Start(ads);
        // Set again in each round, so that he counts as an old player from the beginning of it.
        PlayerDataKeys::SetGamePlayCount(20);
        PlayerDataKeys::SetSongPlayCount(20);
        (new SceneObject("Watcher", Scenes::KeptRoot()))->Add<AdWatcher>();
        int before = AdWatcher::count;
        // The count goes on over the rounds, so once the first has shown an ad the later ones skip
        // this script and go straight to the touches.
        if (before == 0) { // the road to a song has one
            Follow(R"(
                tap "Without my data"
                tap "Tap to start"
                tap "Skip"
                wait "Skip"
                wait LoginBonus/Popup/Panel/Claim
                back
                tap "Free play"
                tap FreePlay/Play
                wait Result/Next)");
            EXPECT_GT(AdWatcher::count, 0);
        }
        for (int touch = 0; touch < 100 && !Engine::IsQuitting() && !HasFailure(); touch++) {
            SCOPED_TRACE(Join(ads == StartOptions::ALL_ADS ? "all" : "broken", ", touch ", touch, " in ", Scenes::ActiveName()));
            player.DoSomething();
            bool isAway = player.Below(10) == 0;
            // One time in ten the game is paused while the frames go by. The watcher checks the
            // distance of ads that come then or after the return as well.
            if (isAway) Engine::SetPaused(true);
            Step(30 + player.Below(200));
            if (isAway) Engine::SetPaused(false);
            EXPECT_EQ(complaints, "");
        }
        if (!Engine::IsQuitting()) EXPECT_TRUE(player.FindsTheStartScreen()) << "from " << Scenes::ActiveName();
        // before holds the ads of the earlier rounds, and this one must not add to them.
        if (ads == StartOptions::BROKEN_ADS) EXPECT_EQ(AdWatcher::count, before);
    }
}

// All that there is, and what it says.
static std::string Everything(const SceneObject& from, const std::string& indent = "") {
    // Takes in what is switched off too, so that leftovers which nobody sees at the moment are
    // found. The indent shows in the text what lies below what.
    Text* text = from.Get<Text>();
    std::string all = Join(indent, from.name, from.IsActive() ? ": " : " (off): ", text ? text->text : "", "\n");
    for (auto& child : from.Children()) all += Everything(*child, indent + "  ");
    return all;
}

// Whatever a player has done: the next one sees what the first one saw when the game was new.
TEST_F(WholeGameTest, StartingAllOverLeavesNothingBehind) {
    // Goes from the start screen to the result of the first song in four stretches, and writes
    // down both trees of objects after each. The stretches end in a wait, so that both passes are
    // compared at the same places.
    auto firstSong = [] {
        std::string seen;
        for (const char* way :
             {"wait \"Tap to start\"", "tap \"Tap to start\"\ntap \"Skip\"\nwait \"Skip\"\nwait LoginBonus/Popup/Panel/Claim",
              "back\ntap \"Free play\"\nwait FreePlay/Play", "tap FreePlay/Play\nwait Result/Next"}) {
            Follow(way);
            seen += Everything(*Scenes::Root()) + Everything(*Scenes::KeptRoot());
        }
        return seen;
    };
    std::string first = firstSong();
    CuriousPlayer player(unsigned(testing::UnitTest::GetInstance()->random_seed()));
    for (int touch = 0; touch < 100 && !Engine::IsQuitting(); touch++) {
        player.DoSomething();
        Step(player.Below(100));
    }
    // The random touches may have left little behind. These coins and this file make sure that
    // there is something to delete.
    PlayerDataKeys::SetPlayerCoin(7777);
    ASSERT_TRUE(Files::Write("faces/mine.jpg", "a picture"));
    Engine::RestartWithoutData();
    GameRun::End();
    // Looked at between the end of the old game and the start of the new one, which may store
    // things of its own again.
    EXPECT_TRUE(Settings::Keys().empty());
    EXPECT_TRUE(std::filesystem::is_empty(Files::Folder()));
    Start();
    EXPECT_EQ(firstSong(), first);
}

// ---- the ways to a song, and back
static void Tap(Vec at) {
    // Press and release get a frame each.
    for (auto phase : {Touch::BEGAN, Touch::ENDED}) {
        Input::Put({0, phase, at, 0});
        Engine::Step(1. / 60, false);
    }
}

static void Tap(const SceneObject& object) {
    Vec at = Canvas::ToPixels() * object.World() * object.LocalRect().Centre();
    // If something covers the button, the test fails here and no touch is sent, instead of hitting
    // whatever lies above.
    ASSERT_TRUE(Control::IsReachable(object, at)) << object.Path();
    Tap(at);
}

static void SeeWhatIsGiven() {
    std::string why;
    // Goes on until neither popup has been there for about 90 frames, one and a half seconds. A
    // tap starts the wait again, so presents that come one after another are all taken.
    for (int quiet = 0; quiet < 90; quiet++, Engine::Step(1. / 60, false))
        for (const char* way : {"RewardReceivedPopup/Take", "NewRating/Touch"})
            if (auto at = ScriptPlace{ScriptPlace::OBJECT, {}, way}.Find(why)) Tap(*at), quiet = 0;
}

TEST_F(WholeGameTest, PresentsWaitForWhoReturnsIntoFreePlayAndComeOneByOne) {
    // Prepared before the first tap, so that the start button leads straight into the list of
    // songs and not to the posters.
    Weeks::PassWeek(0, GameMode::StoryMode);
    PlayerDataKeys::AddGachaItemCount("ticket", 40);
    Settings::SetText("ModeSelect5subScene", "FreePlay");
    Follow("tap \"Tap to start\"\nwait FreePlay/Songs");
    SeeWhatIsGiven();
    // Nothing may lie over the list. The calendar and the wheel wait until he goes back, and then
    // each comes once the one before it is closed.
    EXPECT_FALSE(Scenes::Find<LoginBonusPopup>() || Scenes::Find<GachaPopup>());
    Follow("back\nwait LoginBonus/Popup/Panel/Claim");
    EXPECT_FALSE(Scenes::Find<GachaPopup>());
    Follow("back\nwait Wheel/Draw");
    EXPECT_FALSE(Scenes::Find<LoginBonusPopup>());
    Follow("back\nwait Posters/Story");
}

// A press of the key acts on what is on top, and not also on what that uncovers.
TEST_F(WholeGameTest, TheEnterKeyLeadsFromPresentToPresentAndOutOfTheCalendar) {
    Weeks::PassWeek(0, GameMode::StoryMode);
    RewardData coins;
    coins.num = 5;
    RewardSystem::Instance()->Grant({coins});
    std::string seen, now;
    for (int press = 0; press < 12; press++) {
        // Press and release come before the same step, and the 90 frames after them give a popup
        // time to open or close before the state is read.
        Input::PutKey(Input::ENTER, true);
        Input::PutKey(Input::ENTER, false);
        Step(90);
        // now names what is open after this press and before what was open until then. Only a
        // change is added to seen, with a dash when nothing is open.
        std::string before = std::exchange(now, Join(RewardSystem::Instance()->pendingRewards.empty() ? "" : "present ",
                                                     Scenes::Find<LoginBonusPopup>() ? "calendar " : ""));
        if (now != before) seen += now.empty() ? "- " : now;
    }
    // Reads as six states: a present, nothing, the calendar, a present over the calendar, the
    // calendar again, nothing. "present calendar" in the middle is a single state.
    EXPECT_EQ(seen, "present - calendar present calendar calendar - ");
}

// Somebody goes to the songs of any list, of which he owns all, has them in any way, and leaves them by any door.
TEST_F(WholeGameTest, ASongIsPlayedAsChosenAndLeadsBackToItsList) {
    using enum GameMode;
    constexpr std::pair<const char*, GameMode> LISTS[] = {{"FreePlay", FreePlay},
                                                          {"More/NoteUp", FreePlayNoteUp},
                                                          {"More/TileHop", PebblehopFreePlay},
                                                          {"More/Shooting", FreePlayShottingGame},
                                                          {"More/Practice", PracticeFreePlay}};
    DateTime::SetClock(DateTime::Parse("2026-06-08 12:00")); // no event has songs to itself
    // Marked as shown already, so that neither the calendar nor the wheel comes between the steps
    // of a walk.
    PlayerDataKeys::isLoginBonusShown = true;
    PlayerDataKeys::SetGachaShown("lucky-record", true);
    LevelController& level = *LevelController::ins;
    // The weeks are copied first, so that the loop doesn't depend on what PassWeek does to the
    // list.
    for (GameMode story : {StoryMode, StoryModeNoteUp})
        for (auto& week : std::vector(level.weeksInfo)) Weeks::PassWeek(week.week, story);
    int coins = PlayerDataKeys::GetPlayerCoin();
    // A fixed seed: the walks make the same choices in each run.
    std::mt19937 chance(2);
    auto below = [&chance](std::size_t count) { return int(chance() % count); };

    Follow(R"(tap "Tap to start")");
    for (int walk = 0; walk < 10 && !HasFailure(); walk++) {
        // Walks 1, 3, 5 and so on take free play, the others one of the five lists by chance.
        auto& [poster, mode] = LISTS[walk % 2 ? 0 : below(std::size(LISTS))]; // free play has the most ways
        SCOPED_TRACE(Join("walk ", walk, ", ", poster));
        Follow("wait Posters/Story");
        SeeWhatIsGiven();
        for (const SongRef& song : Catalogue::ins->songData->listSong) {
            // Opens the song in the mode of this walk and closes it in the other four, which also
            // takes back what the last walk opened.
            for (auto& other : LISTS) PlayerDataKeys::SetSongUnlocked(other.second, song->id, other.second == mode);
            song->UnlockNoteUp(mode);
            song->UnlockSwapCharacter();
        }
        auto& posters = *Scenes::FindObject("Modes")->Get<ScrollView>();
        SceneObject& button = *posters.content->Find(poster);
        // A poster may lie outside the visible part, where Tap would fail. The two frames let the
        // scrolling settle before its place is worked out.
        posters.Reveal(button);
        Step(2);
        Tap(button);
        Follow("wait FreePlay/Songs");
        SeeWhatIsGiven();
        // One walk in three makes a detour through the looks, if their button is there, and must
        // come back to the same list.
        if (below(3) == 0 && Scenes::FindObject("Looks")->IsActiveInScene())
            Follow("tap FreePlay/Looks\ntap character/Back\nwait FreePlay/Songs");

        auto& list = *Scenes::Find<ListSongController>();
        list.scroller->JumpTo(below(list.listSongs.size()));
        Step(2);
        auto cells = list.scroller->VisibleCells();
        auto& row = static_cast<SongUI&>(*cells[1]);
        std::string song = row.info.song->id;
        auto after = std::next(std::ranges::find(list.listSongs, song, &Song::id));
        // The last song of the list has no successor; next is then empty, and the door that needs
        // one isn't offered below.
        SongRef next = after == list.listSongs.end() ? SongRef() : *after;
        GameMode wanted = mode;
        bool isSwapped = false;
        if (auto& direction = row.selectGameNoteDirection; direction && direction->IsActive() && below(2)) {
            Tap(*direction->object);
            // The tap switches to the rising mode that belongs to the list's mode. value() throws
            // if there is none, so a button on such a list would fail the test.
            wanted = PlayMode::Of(mode).rising.value();
        }
        if (auto& sides = row.swapCharacterSelect; sides && sides->IsActive() && below(2)) {
            Tap(*sides->object->Find("Two"));
            isSwapped = true;
        }
        Tap(*row.object->Find("Open/Play"));
        Follow("wait Pause");
        EXPECT_EQ(level.GetCurrentSong()->id, song);
        EXPECT_EQ(CurrentPlay::ins->gameMode(), wanted);
        EXPECT_EQ(CurrentPlay::ins->choices().isSwapCharacter, isSwapped);

        // Door 0 leaves through the pause menu during the song, door 1 goes home from the result,
        // and door 2 plays on to the next song and leaves that one through its pause menu.
        int door = below(next ? 3 : 2);
        if (door) Follow("wait Result/Home");
        if (door == 2) {
            Follow("tap Result/Next\nwait Pause");
            EXPECT_EQ(level.GetCurrentSong(), next);
            EXPECT_EQ(CurrentPlay::ins->gameMode(), wanted);
            // The chosen direction carries over to the next song, but the swap of characters was
            // for the one song only.
            EXPECT_FALSE(CurrentPlay::ins->choices().isSwapCharacter);
        }
        Follow(door == 1 ? "tap Result/Home" : "tap Pause\ntap PauseMenu/Home");
        Follow("wait FreePlay/Songs");
        SeeWhatIsGiven();
        // Even if the song was played in the rising mode, the list is back in the mode with which
        // it was opened.
        EXPECT_EQ(LevelController::ins->listMode(), mode);
        EXPECT_EQ(CurrentPlay::ins->gameMode(), mode);
        EXPECT_FALSE(CurrentPlay::ins->choices().isSwapCharacter);
        // The songs were unlocked beforehand, so a walk may earn coins but has nothing to pay for.
        EXPECT_GE(PlayerDataKeys::GetPlayerCoin(), coins);
        coins = PlayerDataKeys::GetPlayerCoin();
        // Returns to the posters, where the next walk begins.
        Follow("back");
    }
    EXPECT_EQ(complaints, "");
}
