/*
 * Runs scene changes and song launches in tiny scenes of the test's own, with ads and downloads
 * under the test's control. LoadScene goes by way of the loading screen and perhaps an ad, while
 * ChangeScene switches at once. LoadSongGameScene is a routine that gets the song's map, selects
 * the song and goes on to its game scene, or reports why it can't. The tests count steps to catch
 * the moments in between, such as a screen that is covered while the old scene is still active.
 */
#include "flow/SceneController.h"
#include "MakeZip.h"
#include "core/text/TextTranslator.h"
#include "core/ui/CommonPopup.h"
#include "engine/Time.h"
#include "engine/draw/Text.h"
#include "engine/platform/Analytics.h"
#include "engine/platform/Screen.h"
#include "engine/sound/AudioClip.h"
#include "engine/ui/Button.h"
#include "flow/Interstitial.h"
#include "flow/SongLaunch.h"
#include "flow/loading/SceneLoading.h"
#include "net/ContentServer.h"
#include "songs/CurrentPlay.h"
#include "songs/LevelTest.h"
#include "songs/SongSeries.h"

using Keys = PlayerDataKeys;

namespace {
// Small scenes under the game's own loading screen, popup and sound, and ads that stay until the test closes them.
class SceneControllerTest : public LevelTest {
protected:
    // The order matters: the game's own loading screen, popup and sound are taken from the content
    // folder first, and then Resources is turned to the test's folder, where the small scenes are
    // written. confirmMenu holds on to its clip across the switch.
    SceneControllerTest() {
        Resources::Open(CONTENT_FOLDER);
        TextTranslator::Instance();
        loading = SceneLoading::Instance();
        CommonPopup::ins();
        confirmMenu = Resources::Load<AudioClip>("Audio/confirmMenu");
        Resources::Open(folder);
        std::string error;
        Screen::Open(Screen::NONE, 540, 960, error);
        for (const char* scene : {"Menu", "Home", "Game"}) Write(Join("scenes/", scene, ".json"), R"({ "SceneController": {} })");
        Interstitial::Show = [this](bool isMain) { return ShowAd(isMain); };
    }

    // Show holds a lambda that uses this object, so it must not outlive the test.
    ~SceneControllerTest() override { Interstitial::Show = noAds; }

    RoutineOf<bool> ShowAd(bool isMain) {
        ads += isMain ? "main " : "other ";
        if (!hasAds) co_return false;
        // Each ad takes its own number and waits until that many have been closed: once adsClosed
        // is 1, ad 1 ends and ad 2 still waits. Ads thus close in the order they were shown.
        co_yield Until([this, number = ++adsShown] { return adsClosed >= number; });
        co_return true;
    }

    void OpenScene(const char* scene) {
        Scenes::Load(scene);
        Step(6);
        EXPECT_FALSE(IsCovered()) << "a scene that is there ends the loading screen";
    }

    // Looked up afresh each time, since a scene change brings another controller; a reference kept
    // from before would point to the old one. The scene must have a controller, as the result is
    // dereferenced unchecked.
    static SceneController& Here() { return *Scenes::Find<SceneController>(); }

    bool IsCovered() const { return loading->bg->IsActive(); }

    SceneLoading* loading;
    Asset<AudioClip> confirmMenu;
    const decltype(Interstitial::Show) noAds = Interstitial::Show;
    std::string ads; // the ads that were asked for
    bool hasAds = false;
    int adsShown = 0, adsClosed = 0;
};

// Songs "a", which is built in, and "b", whose map comes from a server.
class SongLaunchTest : public SceneControllerTest {
protected:
    // The songs must be there before b can be changed, and the Analytics service is set after the
    // menu has opened, so events holds what the launches send.
    SongLaunchTest() {
        Start(Catalogue("w1: a b"));
        Write("maps/a.json", "{}");
        level->GetSong("b")->isIncludeInBuild = false;
        OpenScene("Menu");
        Analytics::service = [this](const std::string& event, int) { events += event; };
    }

    ~SongLaunchTest() override { Analytics::service = nullptr; }

    void ServeMap(ContentServer::Answer answer) {
        answer.body = MakeZip({{"maps/b.json", "{}"}});
        server.Serve("/b", answer);
        level->GetSong("b")->songUrlCollection.songUrls = {{DifficultMode::normal, server.Address("/b"), ""}};
    }

    SongLaunch Launch(const char* song) { return {.song = level->GetSong(song)}; }

    // The launch is copied in, so a test can change its own and enter it again.
    void Enter(SongLaunch launch) { running = Here().StartRoutine(Here().LoadSongGameScene(std::move(launch))); }

    // Has no limit: a launch that waits for an ad would never end here, so the test with open ads
    // counts its steps instead.
    void Await() {
        while (running.IsRunning()) Step(1, 0.02);
    }

    ContentServer server;
    RoutineHandle running;
    std::string events;
};
} // namespace

// ---- from scene to scene
TEST_F(SceneControllerTest, ScenesChangeOneAtATimeAndAlsoWhileTheGameStandsStill) {
    Write("scenes/Menu.json", R"({ "SceneController": { "delayTimeBeforeLoading": 0.5,
        "listTrigger": { "target": "Curtain", "command": "SetActive", "value": true } },
        "children": [{ "name": "Curtain", "active": false }] })");
    OpenScene("Menu");
    Time::scale = 0;
    // A missing scene is refused at once, without the loading screen, and must not block the
    // request that follows.
    Here().LoadScene("Nowhere");
    EXPECT_NE(errors.find("there is no scene \"Nowhere\""), errors.npos);
    errors.clear();
    Step(10);
    EXPECT_FALSE(IsCovered()) << "the player can still go elsewhere";

    Here().LoadScene("Home");
    // Dropped, since a change is already running; the last check of ActiveName shows that it
    // wasn't kept for later either.
    Here().LoadScene("Game");
    EXPECT_TRUE(Scenes::FindObject("Curtain")->IsActive());
    // The delay of 0.5 s runs although the time scale is 0, and ends between the fourth and the
    // sixth step.
    Step(4);
    EXPECT_FALSE(IsCovered());
    Step(2);
    EXPECT_TRUE(IsCovered());
    EXPECT_EQ(Scenes::ActiveName(), "Menu");
    Step(2);
    EXPECT_EQ(Scenes::ActiveName(), "Home");
    Step(4);
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(Scenes::ActiveName(), "Home");
    EXPECT_EQ(errors, "");
}

TEST_F(SceneControllerTest, AnAdComesBeforeTheNewSceneFromTheSecondLaunchOn) {
    hasAds = true;
    Keys::SetGamePlayCount(1);
    OpenScene("Menu");
    Here().LoadScene("Home");
    Step(6);
    EXPECT_EQ(Scenes::ActiveName(), "Home");
    EXPECT_EQ(ads, "");

    Keys::SetGamePlayCount(2);
    Here().LoadScene("Menu");
    Step(20);
    EXPECT_EQ(ads, "other ");
    EXPECT_EQ(Scenes::ActiveName(), "Home");
    adsClosed++;
    Step(2);
    EXPECT_EQ(Scenes::ActiveName(), "Menu");

    Here().LoadScene("Home");
    Step(20);
    Here().ChangeScene("Game"); // doesn't wait behind the one that is held back
    Step();
    EXPECT_EQ(Scenes::ActiveName(), "Game");
    // The ad of the change to Home ends now, after the scene that asked for it has gone, and must
    // not bring Home over Game.
    adsClosed++;
    Step(20);
    EXPECT_EQ(Scenes::ActiveName(), "Game");
    EXPECT_FALSE(IsCovered());
}

TEST_F(SceneControllerTest, TheScreenTurnsWithTheScene) {
    // The order counts: Nowhere follows a wide scene and keeps its 960, since a change that fails
    // leaves the window as it is. GameDownToUpLandscape stays upright in spite of its name.
    struct {
        const char* scene;
        int width;
    } const cases[] = {{"GameLandscape", 960}, {"GameMusicLoopHtml", 960}, {"GameDownToUpLandscape", 540},
                       {"GameLandscape", 960}, {"Nowhere", 960},           {"Home", 540}};

    for (auto& [scene, width] : cases)
        if (scene != std::string("Nowhere")) Write(Join("scenes/", scene, ".json"), R"({ "SceneController": {} })");
    OpenScene("Menu");
    for (auto& [scene, width] : cases) {
        Here().ChangeScene(scene);
        Step();
        EXPECT_EQ(Screen::Width(), width) << scene;
    }
    Here().ChangeScene("GameLandscape");
    Step();
    Here().LoadScene("Home");
    EXPECT_EQ(Screen::Width(), 960) << "the window turns behind the loading screen";
    Step(10);
    EXPECT_EQ(Screen::Width(), 540);
    Screen::Resize(1600, 900); // the player enlarges the window
    Here().ChangeScene("GameLandscape");
    Step();
    Here().LoadScene("Home");
    Step(10);
    EXPECT_EQ(Screen::Width(), 1600);
}

TEST_F(SceneControllerTest, ASceneRemembersItsSubScreen) {
    Write("scenes/Menu.json", R"({ "SceneController": { "subScenes": ["Screens/FreePlay", "Screens/StoryMode"] }, "children": [
        { "name": "Screens", "children": [{ "name": "FreePlay", "active": false },
            { "name": "StoryMode", "active": false }] }] })");
    // Gives the remembered name, then the sub-screens that are on. "FreePlay: FreePlay" means that
    // both agree; "search_moon:" is a name that is kept without a sub-screen to match it.
    auto open = [this] {
        OpenScene("Menu");
        std::string names = Here().currentSubScreen + ":";
        for (auto& screen : Here().subScenes)
            if (screen->IsActive()) names += " " + screen->name;
        return names;
    };
    EXPECT_EQ(open(), ":");
    Here().OpenSubScreen("FreePlay");
    EXPECT_TRUE(Here().subScenes[0]->IsActive());
    OpenScene("Home");
    EXPECT_EQ(Here().currentSubScreen, "") << "each scene has sub-screens of its own";
    EXPECT_EQ(open(), "FreePlay: FreePlay");
    Here().OpenSubScreen("search_moon");
    EXPECT_EQ(open(), "search_moon:");
    Here().OnCloseSubScreen();
    EXPECT_EQ(open(), ":");
    EXPECT_EQ(errors, "");
}

TEST_F(SceneControllerTest, AVariantThatIsNotThereGivesTheUsualScene) {
    Write("scenes/GameResult2.json", "{}");
    EXPECT_EQ(SceneNames::Variant("GameResult", 2, "GameResult"), "GameResult2");
    EXPECT_EQ(SceneNames::Variant("GameResult", 3, "GameResult"), "GameResult");
    EXPECT_EQ(SceneController::SCENE_MODE_SELECT(), "ModeSelect5");
    EXPECT_EQ(SceneController::SCENE_GAME_RESULT(), "GameResult");
}

// ---- into a song
TEST_F(SongLaunchTest, ABuiltInSongOpensAtOnce) {
    SongSeries::ins->currentScore = 300;
    float progress = 0;
    SongLaunch launch = Launch("a");
    launch.choices.mode = GameMode::StoryMode;
    launch.choices.difficulty = DifficultMode::hard;
    launch.isContinueGame = true;
    launch.onProgress = [&](float p) { progress = p; };
    Enter(launch);
    // Neither this nor the second launch may get in: a launch that is under way holds off both, so
    // Game opens with a.
    Here().LoadScene("Home");
    Enter(Launch("b"));
    Step(6);
    EXPECT_EQ(Scenes::ActiveName(), "Game");
    EXPECT_EQ(progress, 1);
    EXPECT_EQ(Selected(), "a");
    EXPECT_EQ(CurrentPlay::ins->gameMode(), GameMode::StoryMode);
    EXPECT_EQ(CurrentPlay::ins->gameDifficultMode(), DifficultMode::hard);
    EXPECT_EQ(SongSeries::ins->currentScore, 300);
    EXPECT_EQ(ads, "");

    launch.isContinueGame = false;
    Enter(launch);
    Step(6);
    EXPECT_EQ(SongSeries::ins->currentScore, 0);
    EXPECT_EQ(errors, "");
}

TEST_F(SongLaunchTest, TheCallerMayOpenTheSceneItself) {
    int ready = 0;
    SongLaunch launch = Launch("a");
    launch.isChangeSceneAfterLoaded = false;
    launch.onLoadedSceneCb = [&] { ready++; };
    // The second round shows that a finished launch leaves the controller free for another.
    for (int i = 0; i < 2; i++) {
        Enter(launch);
        Await();
    }
    EXPECT_EQ(ready, 2);
    EXPECT_EQ(Scenes::ActiveName(), "Menu");
    Here().LoadScene(CurrentPlay::ins->GetSceneGameName());
    Step(6);
    EXPECT_EQ(Scenes::ActiveName(), "Game");
}

TEST_F(SongLaunchTest, AdsHaveTheirPlacesOnTheWay) {
    ServeMap({});
    Keys::SetGamePlayCount(2);
    hasAds = true;
    SongLaunch launch = Launch("b");
    launch.isShowShortAds = launch.isShowChangeScreenAds = launch.isShowPercentage = true;
    Enter(launch);
    // Four seconds in which the map arrives while the first ad stays open. The ad holds back the
    // selection, so a is still the current song.
    for (int i = 0; i < 200; i++) Step(1, 0.02);
    EXPECT_EQ(ads, "main ");
    EXPECT_TRUE(launch.song->HasCachedAsset()) << "the download goes on meanwhile";
    EXPECT_EQ(Selected(), "a");
    adsClosed++;
    Step(20);
    EXPECT_EQ(ads, "main other ");
    EXPECT_EQ(Scenes::ActiveName(), "Menu");
    adsClosed++;
    Step();
    EXPECT_TRUE(loading->loadingText->text.ends_with("%")) << loading->loadingText->text;
    Step(5);
    EXPECT_EQ(Scenes::ActiveName(), "Game");
    EXPECT_EQ(Selected(), "b");
}

TEST_F(SongLaunchTest, ASongWhoseMapCantBeHadLeadsHome) {
    SongLaunch launch = Launch("b");
    launch.onLoadedSceneCb = [] { ADD_FAILURE() << "a song that can't be played must not begin"; };
    GameConfig::GUIDE_USE_VPN_URL = "https://example.org/guide";
    Keys::SetCountryCode("VN");
    // ServeMap wasn't called, so the map of b can't be had. The launch ends once the popup is open
    // and doesn't wait for the player's choice.
    Enter(launch);
    Await();
    CommonPopup& popup = *CommonPopup::ins();
    EXPECT_TRUE(popup.IsOpen());
    EXPECT_TRUE(popup.messageText->text.starts_with("<color=#f54900>gId: Zuvo\nsId: b\ncId: VN</color>\n\nThe song couldn't"));
    EXPECT_EQ(popup.labels[1]->text, "Use a VPN");
    EXPECT_FALSE(popup.buttons[2]->object->IsActive()) << "a page without an address has no button";
    EXPECT_EQ(events, "DownloadSongFail:b");
    EXPECT_EQ(Selected(), "a");
    Step(5);
    EXPECT_FALSE(IsCovered());
    popup.buttons[0]->Click();
    Step(5);
    EXPECT_EQ(Scenes::ActiveName(), "Home");
    EXPECT_FALSE(popup.IsOpen());
}

TEST_F(SongLaunchTest, NothingFollowsThePlayerWhoLeavesADownload) {
    ServeMap({.seconds = 1});
    Enter(Launch("b"));
    for (int i = 0; i < 20; i++) Step(1, 0.02);
    EXPECT_TRUE(running.IsRunning());
    EXPECT_EQ(server.CountOf("/b"), 1);
    loading->GoBack(); // ends the download; the player stays here, since there is no other menu
    Step(30);
    EXPECT_FALSE(IsCovered());
    // These 1.6 s outlast the answer's one second, so a download that had gone on would by now
    // have selected or cached the song. Leaving is also no failure: there is no popup and no
    // event.
    for (int i = 0; i < 80; i++) Step(1, 0.02);
    EXPECT_EQ(Scenes::ActiveName(), "Home");
    EXPECT_EQ(Selected(), "a");
    EXPECT_FALSE(level->GetSong("b")->HasCachedAsset());
    EXPECT_FALSE(CommonPopup::ins()->IsOpen());
    EXPECT_EQ(events, "");
    EXPECT_EQ(errors, "");
}

TEST_F(SongLaunchTest, WithoutItsSceneASongLeavesThePlayerWhereHeIs) {
    SongLaunch launch = Launch("a");
    launch.choices.mode = GameMode::PebblehopFreePlay;
    Enter(launch);
    Await();
    Step(5);
    EXPECT_NE(errors.find("there is no scene \"PebblehopGame\""), errors.npos);
    EXPECT_FALSE(IsCovered());
    launch.song = SongRef(); // no song, as an empty week gives
    Enter(launch);
    // A launch without a song must end by itself, or this change would be dropped.
    Here().LoadScene("Home");
    Step(10);
    EXPECT_EQ(Scenes::ActiveName(), "Home");
}
