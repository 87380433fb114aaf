/*
 * Tests the web games, their list and their scene, mostly with a simulated page. The fixture
 * replaces WebView::Open, so the scene gets a SimulatedView that shares `page` with the test: the
 * test sets the state there, and the view notes the scripts, touches and pauses it receives. In
 * the other direction the test calls onMessage with the addresses a page would send. One test
 * opens the real pages instead, to see that they send such messages.
 */
#include "ads/AdPanel.h"
#include "ads/AdsManager.h"
#include "ads/PanelAdsSdk.h"
#include "audio/AudioManager2.h"
#include "core/SettingController.h"
#include "core/ui/CommonPopup.h"
#include "engine/Time.h"
#include "engine/platform/WebView.h"
#include "engine/ui/Button.h"
#include "flow/Interstitial.h"
#include "menus/HomeTest.h"
#include "modes/web/LoopGameBanner.h"
#include "net/ContentServer.h"

namespace {
// A page that does what the test says.
class SimulatedView : public WebView {
public:
    // This belongs to the fixture and outlives the view, so a test can still read it after the
    // scene has closed the page. `view` is null as long as there is none.
    struct Script {
        State state = LOADING;
        std::string file, scripts, touches;
        bool isPaused = false, isMute = false;
        SimulatedView* view = nullptr;
    };

    explicit SimulatedView(Script& what) : told(what) { told.view = this; }

    ~SimulatedView() override { told.view = nullptr; }

    void Step() override {}

    State GetState() const override { return told.state; }

    std::string Error() const override { return "as the test wants it"; }

    bool TakePicture(Texture::Pixels&) override { return told.state == OPEN; }

    void Put(const Touch& touch) override { told.touches += Join(touch.finger, ':', int(touch.at.x), ',', int(touch.at.y), ' '); }

    // Answers within the call, with no result and an error, like a page that doesn't know the
    // script. The scene has to go on all the same.
    void Run(const std::string& script, Answer then) override {
        told.scripts += script + " ";
        then("", "there is no such thing");
    }

    void SetPaused(bool isPaused) override { told.isPaused = isPaused; }

    void Mute() override { told.isMute = true; }

private:
    Script& told;
};
} // namespace

class LittleGamesTest : public HomeTest {
protected:
    LittleGamesTest() {
        WebView::Open = [this](const std::string& file, int, int) {
            page.file = file;
            return std::make_unique<SimulatedView>(page);
        };
        Interstitial::Show = [this](bool) -> RoutineOf<bool> {
            ads++;
            co_return false;
        };
    }

    ~LittleGamesTest() override {
        // The hooks are static and capture the fixture, so they are put back before it goes. An
        // AdsManager that a test has added goes too, or the next test would find it.
        if (AdsManager::ins) AdsManager::ins->object->DestroyNow();
        WebView::Open = WebView::OpenInCage;
        Interstitial::Show = Interstitial::ShowOfNetwork;
    }

    // Waits up to 300 frames for the scene and then 60 more before it looks again, so a scene that
    // is merely passed through doesn't count.
    static bool Comes(const std::string& scene) {
        for (int i = 0; i < 300 && Scenes::ActiveName() != scene; i++) Step(1);
        Step(60);
        return Scenes::ActiveName() == scene;
    }

    static std::string Listed() {
        std::string names;
        for (auto* banner : Scenes::FindObject("Games")->GetAllBelow<LoopGameBanner>())
            names += banner->html5GameData.bannerText + "; ";
        return names;
    }

    // The page is open before the scene asks for it. Scripts of earlier rounds stay in
    // page.scripts unless the test clears them.
    void Play() {
        page.state = WebView::OPEN;
        Open("GameMusicLoopHtml");
        Step(120);
    }

    static void PressBack() {
        Input::PutKey(Input::BACK, true);
        Step(1);
        Input::PutKey(Input::BACK, false);
    }

    SimulatedView::Script page;
    int ads = 0;
};

TEST_F(LittleGamesTest, AGameIsTwoTouchesAwayFromTheHubAndOneBack) {
    Open("ModeSelect5");
    Step(60);
    Scenes::FindObject("LittleGames")->Get<Button>()->Click();
    ASSERT_TRUE(Comes("LoopGames"));
    EXPECT_EQ(Listed(), "Skip to the Beat; The Leaning Band; Gulp!; ");

    page.state = WebView::OPEN;
    Scenes::Root()->GetAllBelow<LoopGameBanner>().back()->Get<Button>()->Click();
    ASSERT_TRUE(Comes("GameMusicLoopHtml"));
    Step(60);
    EXPECT_EQ(page.file, Resources::Folder() + "/web/heron.html");
    // The loudness is set before the game starts, and `?.` skips the call on a page without
    // setVolume. The 0 is the best score so far.
    EXPECT_EQ(page.scripts, "globalThis.setVolume?.(1, 1) start(0) ");
    EXPECT_GT(Screen::Width(), Screen::Height());

    Tap(*Scenes::Root()); // the middle of the screen
    EXPECT_EQ(page.touches, "0:480,270 0:480,270 ");
    page.touches.clear();
    Tap("Home");
    EXPECT_EQ(page.touches, "") << "the button's finger isn't the page's";
    EXPECT_TRUE(page.scripts.ends_with(" vm.runtime.stopAll() ")) << page.scripts;
    EXPECT_TRUE(page.isPaused);
    EXPECT_TRUE(Comes("ModeSelect5"));
    EXPECT_FALSE(page.view);
}

TEST_F(LittleGamesTest, EveryFifthRoundOffersAnAd) {
    Play();
    ads = 0;
    for (const char* address : {"zuvo://score?tap", "zuvo://taps", "zuvo://", "a tap", "?"}) page.view->onMessage(address);
    // A broken query doesn't spoil a round, so these are four. If one of the addresses before them
    // counted too, the fifth round and its ad would already be reached. Six more make ten rounds
    // and two ads, after the fifth and the tenth.
    for (int i = 0; i < 4; i++) page.view->onMessage("zuvo://tap?round=1&round=%zz&=");
    EXPECT_EQ(ads, 0);
    for (int i = 0; i < 6; i++) page.view->onMessage("zuvo://tap");
    EXPECT_EQ(ads, 2);
}

TEST_F(LittleGamesTest, TheBestScoreStaysAndIsShownInTheList) {
    Play();
    // After 30 come a lower score, a word, nothing and a number too large for 32 bits. None of
    // them may replace the 30.
    for (const char* best : {"30", "12", "x", "", "99999999999"}) page.view->onMessage(Join("zuvo://tap?best=", best));
    page.scripts.clear();
    Play();
    EXPECT_TRUE(page.scripts.ends_with(" start(30) ")) << page.scripts;
    Open("LoopGames");
    Step(60);
    std::string shown;
    for (auto* banner : Scenes::FindObject("Games")->GetAllBelow<LoopGameBanner>())
        shown += banner->best->object->IsActive() ? banner->best->text + ";" : ";";
    EXPECT_EQ(shown, "30;;;") << "the scene's own game is the first";
}

TEST_F(LittleGamesTest, APageIsAsLoudAsTheGame) {
    // The level goes up to ten, so 5 gives 0.5, and what is switched off gets 0 at any level. If
    // both are 0, the view itself is muted as well, which also silences a page without setVolume.
    const struct {
        bool hasMusic, hasEffects;
        int level;
        const char* loudness;
    } cases[] = {{true, true, 5, "0.5, 0.5"}, {false, true, 10, "0, 1"}, {false, false, 10, "0, 0"}, {true, true, 0, "0, 0"}};

    for (auto& c : cases) {
        AudioManager2::Instance()->MusicOn(c.hasMusic);
        AudioManager2::Instance()->EffectOn(c.hasEffects);
        SettingController::VolumeLevel.Set(c.level);
        page = {};
        Play();
        EXPECT_TRUE(page.scripts.starts_with(Join("globalThis.setVolume?.(", c.loudness, ") "))) << page.scripts;
        EXPECT_EQ(page.isMute, std::string(c.loudness) == "0, 0") << "a page that doesn't know it";
    }
}

TEST_F(LittleGamesTest, OurPagesTellOfEachRoundOnce) {
    for (const char* game : {"rope", "tower", "heron"}) {
        SCOPED_TRACE(game);
        auto view = WebView::OpenInCage(Join(Resources::Folder(), "/web/", game, ".html"), 640, 360);
        std::string told, error;
        view->onMessage = [&](const std::string& address) { told += address + " "; };
        // Moves engine and page on together until the condition holds or the frames run out. A
        // condition that is always false waits the full time.
        auto wait = [&](int frames, auto isSo) {
            for (; frames > 0 && !isSo(); frames--) Step(1), view->Step();
        };
        wait(3600, [&] { return view->GetState() != WebView::LOADING; });
        if (view->GetState() == WebView::MISSING) GTEST_SKIP() << "no web engine here: " << view->Error();
        // The game starts with a best score of 7. Every 9 milliseconds the script looks whether
        // the page is awake, then ends a round with 9 points, so the message must name 9 as the
        // new best.
        view->Run(
            "start(7); const wait = setInterval(() => { if (isAwake) clearInterval(wait), press(9, 9), score = 9, finish() }, 9)",
            [&](auto&, const std::string& why) { error = why; });
        wait(3600, [&] { return !told.empty(); });
        // One more second, in which a second message about the same round would show up.
        wait(60, [] { return false; });
        EXPECT_EQ(told, "zuvo://tap?best=9 ");
        EXPECT_EQ(error, "");
    }
}

TEST_F(LittleGamesTest, APageRestsUnderAnAdAndInTheBackground) {
    auto network = std::make_shared<PanelAdsSdk>();
    network->hasAds[AdsSdk::REWARDED] = true;
    AdsManager::sdk = network;
    (new SceneObject("Ads", Scenes::KeptRoot()))->Add<AdsManager>()->Init(true);
    Play();
    EXPECT_FALSE(page.isPaused);
    ASSERT_TRUE(AdsManager::ins->ShowRewardedAd());
    Step(30);
    EXPECT_TRUE(page.isPaused);
    Tap(*Scenes::Root());
    EXPECT_EQ(page.touches, "");
    Scenes::Find<AdPanel>()->Close();
    Step(60);
    EXPECT_FALSE(page.isPaused);

    Engine::SetPaused(true);
    // Looked at without a step in between: the page has to be paused within the call itself.
    // Waking it may take a frame.
    EXPECT_TRUE(page.isPaused) << "no frame may come any more";
    Engine::SetPaused(false);
    Step(1);
    EXPECT_FALSE(page.isPaused);
}

TEST_F(LittleGamesTest, AGameThatDoesNotRunLeadsBackToTheListWithAWord) {
    struct {
        WebView::State before, then;
        double seconds; // until it is given up
        const char* word;
    } const pages[] = {
        {WebView::LOADING, WebView::LOADING, 15, "This game can't be loaded."},
        {WebView::OPEN, WebView::BROKEN, 0, "This game has stopped unexpectedly."},
        {WebView::LOADING, WebView::MISSING, 0,
         "Little games need a web engine, and there is none on this device. The game's README.md says how to get one."}};

    for (auto& way : pages) {
        page.state = way.before;
        Open("GameMusicLoopHtml");
        double begin = Time::real;
        Step(60);
        page.state = way.then;
        // For 15 seconds this makes 780 frames. With the 60 before, 14 seconds have passed, and
        // the scene must still be there.
        if (way.seconds > 0) Step(int(way.seconds * 60) - 120);
        if (way.seconds > 0) EXPECT_EQ(Scenes::ActiveName(), "GameMusicLoopHtml");
        EXPECT_TRUE(Comes("LoopGames")) << way.word;
        // Without a limit of its own a page has three seconds: one before its state changes, one
        // that Comes waits at the end, and one for the way back.
        EXPECT_LT(Time::real - begin, way.seconds + 3);
        EXPECT_EQ(CommonPopup::ins()->messageText->text, way.word);
        CommonPopup::ins()->Hide();
        Step(60);
    }
    page.state = WebView::LOADING; // the back key works from the first moment on
    Open("GameMusicLoopHtml");
    PressBack();
    EXPECT_TRUE(Comes("ModeSelect5"));
}

TEST_F(LittleGamesTest, AServedListTakesThePlaceOfOurs) {
    ContentServer server;
    // Just the first entry has both an address and a name. The second lacks the address and the
    // third is no object, so both are left out without harming the first.
    server.Serve(
        "/games",
        {.body =
             R"({ "a": { "fileUrl": "https://example.com/a.html", "bannerText": "A" }, "b": { "bannerText": "B" }, "c": 3 })"});
    GameConfig::HTML5_GAME_URL = server.Address("/games");
    Open("LoopGames");
    Step(60);
    EXPECT_EQ(Listed(), "A; ");
    // Nothing is served here, so the built-in list must return, and not the one served before.
    GameConfig::HTML5_GAME_URL = server.Address("/none");
    Open("LoopGames");
    Step(60);
    EXPECT_EQ(Listed(), "Skip to the Beat; The Leaning Band; Gulp!; ");
}
