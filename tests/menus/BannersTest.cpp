/*
 * Checks the banners that a content list hangs up in the menus: what a poster shows, where it
 * leads and when it stays away. The fixture answers the requests of the game itself, so a test
 * hands its banners to Hang, waits for them to be stored, opens or steps a scene and then taps the
 * poster. Links pass through ModeSelectController, and several tests check that nothing of a link
 * is left over once it has been followed.
 */
#include "ads/promo/AdsBannerClient.h"
#include "core/storage/AdsBannerStorage.h"
#include "engine/Log.h"
#include "engine/net/HttpRequest.h"
#include "engine/platform/Browser.h"
#include "menus/HomeTest.h"
#include "menus/banners/LocalAdsBannerController.h"
#include "menus/home/BeatDancers.h"
#include "menus/hub/ModeSelectController.h"
#include "menus/songs/ListSongController.h"
#include "menus/weeks/ModListUI.h"
#include "menus/weeks/WeekSelect.h"
#include "net/ContentServer.h"
#include "online/backup/BackupService.h"
#include "songs/SongSeries.h"
#include <atomic>

namespace {
class BannersTest : public HomeTest {
protected:
    BannersTest() {
        HttpRequest::builtIn = [this](const BuiltInRequest& request) {
            // Requests for the list get the banners of the running test. Other paths get
            // backupStatus, which is a failure until a test changes it.
            if (request.path == "/adsBanners") return BuiltInAnswer{200, banners};
            return BuiltInAnswer{backupStatus, R"({"success": true})"};
        };
        Log::Listen([](Log::Level, std::string_view) {}); // silences the error that there is no browser
    }

    ~BannersTest() override {
        // The requests are stopped first: builtIn holds a pointer to this fixture, and an answer
        // given later would read members that are gone.
        HttpRequest::Stop();
        HttpRequest::builtIn = nullptr;
        Log::Listen(nullptr);
    }

    // Wraps the entries in the list's JSON, loads it and waits until the stored list is no longer
    // empty. If an earlier list is still stored, the wait ends at once, so a second call in one
    // test has to clear the settings first.
    void Hang(const std::string& list) {
        banners = Join(R"({"banners": [)", list, "]}");
        AdsBannerClient::Load();
        Await([] { return !Settings::GetText("AdsBannersCacheKey").empty(); });
        Step(20);
    }

    static void Await(std::function<bool()> end) { // on a busy machine an answer takes some frames more
        // Gives up after 300 frames without a failure of its own; the expectations after the call
        // have to notice that.
        for (int frame = 0; frame < 300 && !end(); frame++) Step(1);
    }

    std::string banners;
    std::atomic<int> backupStatus = 500;
};
} // namespace

TEST_F(BannersTest, AnUpdateThatOneNeedsOpensItsPageOnceTheProgressHasArrived) {
    Hang(R"({"id": "u", "adsId": "force-update", "text": "Come!", "url": "https://example.org",
        "gamePackageIds": ["zuvo"], "gameVersion": "99"})");
    ASSERT_TRUE(IsShown("Move"));
    // The coins stand for progress that a failed backup must not touch.
    PlayerDataKeys::SetPlayerCoin(70);
    double before = pageOpenedAt;
    Tap("Move");
    Step(30);
    // The backup was answered with 500, so the page has to stay closed.
    EXPECT_EQ(pageOpenedAt, before);
    EXPECT_EQ(PlayerDataKeys::GetPlayerCoin(), 70);
    backupStatus = 200;
    Tap("Move");
    Await([&] { return pageOpenedAt > before; });
    EXPECT_GT(pageOpenedAt, before);
    EXPECT_TRUE(BackupService::IsMovedAway());
    Step(60);
    EXPECT_TRUE(IsShown("Move"));
    EXPECT_FALSE(IsShown("RestorePopup")) << "the way back is shown after the update's notice";
}

TEST_F(BannersTest, WordsFillAPosterThatHasNoPicture) {
    // One banner names no picture at all, the other one names a picture that can't be had. Both
    // have to fall back to the words.
    for (const char* more :
         {R"("url": "https://example.org")", R"("url": "https://example.org", "imageUrl": "builtin:/gone.png")"}) {
        // Without this the list of the first round would still be stored, and Hang would go on
        // before the second one has arrived.
        Settings::DeleteAll();
        Open("Home");
        Hang(Join(R"({"id": "w", "adsId": "home-banner", "text": "Sing!", )", more, "}"));
        SceneObject& poster = *Scenes::FindObject("Bottom")->Find("Poster/Poster");
        EXPECT_EQ(TextOf(poster, "Words"), "Sing!");
        EXPECT_TRUE(poster.Find("Words")->IsActiveInScene()) << more;
        EXPECT_FALSE(poster.Find("Label")->IsActiveInScene()) << more;
    }
}

TEST_F(BannersTest, SeveralPostersInOnePlaceAreTurnedOver) {
    Hang(R"({"id": "a", "adsId": "home-banner", "text": "One", "url": "https://example.org"},
            {"id": "b", "adsId": "support", "text": "Elsewhere", "url": "https://example.org"},
            {"id": "c", "adsId": "home-banner", "text": "Two", "url": "https://example.org"})");
    Step(30);
    SceneObject& place = *Scenes::FindObject("Bottom")->Find("Poster");
    // The banner of another place is skipped, and after the last poster the first one comes again.
    for (const char* text : {"One", "Two", "One"}) {
        EXPECT_EQ(TextOf(*place.Find("Poster"), "Words"), text);
        Tap(*place.Find("Next"));
    }
}

TEST_F(BannersTest, APosterLeadsToItsSongsAndOneWithoutAWayIsntHung) {
    PlayerDataKeys::SetWeekCompleted(GameMode::StoryMode, "tutorial", true);
    Open("Home");
    // The first banner has neither an address nor a screen, so the second one has to take the
    // place.
    Hang(R"({"id": "nowhere", "adsId": "home-banner", "text": "?"},
            {"id": "h", "adsId": "home-banner", "text": "Sing!", "url": "market://details?id=zuvo", "screenId": "heron"})");
    SceneObject& poster = *Scenes::FindObject("Bottom")->Find("Poster/Poster");
    EXPECT_EQ(TextOf(poster, "Label"), "Sing!");
    EXPECT_FALSE(poster.Find("Words")->IsActive()) << "the singer is on it";
    Step(30);
    Tap(poster);
    Step(60);
    EXPECT_TRUE(AdsBannerStorage::IsBannerClicked("h"));
    EXPECT_EQ(Scenes::ActiveName(), "ModeSelect5");
    Follow("wait FreePlay/Songs");
    EXPECT_EQ(Scenes::Find<ListSongController>()->listSongs[0]->weekId, "heron");
    EXPECT_EQ(ModeSelectController::TakeLink().screenId, "") << "the banner's link leads nowhere else";
}

TEST_F(BannersTest, APosterOfTheHubLeadsToOneScreenAlone) {
    GameConfig::LOCAL_ADS_BANNER_ENABLE = 1;
    Open("ModeSelect5");
    for (const char* screen : {"FreePlay", "Challenge", "CharacterTest"}) {
        CloudAdsBanner banner;
        banner.adsId = "local";
        banner.screenName = screen;
        banner.screenId = "heron";
        auto* poster = Scenes::Find<LocalAdsBannerItemController>(true);
        poster->Show({banner});
        poster->OnClick();
        Step(60);
        // The link has to be used up by the screen it opened, or it would open something else at
        // the next visit.
        EXPECT_EQ(ModeSelectController::TakeLink().screenId, "") << screen;
    }
}

TEST_F(BannersTest, ThePosterOfAResultIsForWhoLikesTheWeeksSinger) {
    ContentServer server;
    // The server has to run before Hang, as the banner's background is given by the server's
    // address.
    server.Serve("/ground.png", {.body = Resources::ReadText("pages/flow/loading.0.png")});
    // Both banners lead to a week, but the part after "result-" has to fit the singer of the week
    // being played. For rooftop-relay that is the second one, although it comes later in the list.
    Hang(R"({"id": "i", "adsId": "result-irma", "text": "Irma!", "url": "market://details?id=zuvo", "screenId": "heron"},
            {"id": "b", "adsId": "result-bodo", "text": "More!", "url": "market://details?id=zuvo",
             "screenId": "badger", "bgUrl": ")" +
         server.Address("/ground.png") + "\"}");
    SongSeries::ins->StartGame(GameMode::FreePlay, "rooftop-relay");
    Open("GameResult");
    SceneObject& poster = *Scenes::FindObject("Result")->Find("Banner/Poster");
    EXPECT_EQ(TextOf(poster, "Label"), "More!");
    // The background comes from a real server, so the test waits for it instead of counting on a
    // fixed number of frames.
    Await([&] { return poster.Find("Picture/Ground")->IsActive(); });
    EXPECT_TRUE(poster.Find("Picture/Ground")->IsActive());
    Step(60);
    Tap(poster);
    Await([] { return Scenes::ActiveName() == "ModeSelect5"; });
    Step(30);
    Follow("wait FreePlay/Songs");
    EXPECT_EQ(level->GetWeekSong(level->currentWeek)[0]->weekId, "badger");
}

TEST_F(BannersTest, AWeekThatTheStoryLacksLeadsToItsSongsAndAwayFromTheStory) {
    PlayerDataKeys::SetWeekCompleted(GameMode::StoryMode, "tutorial", true);
    Hang(R"({"id": "w", "adsId": "week", "text": "Sing!", "url": "market://details?id=zuvo", "screenId": "heron"})");
    Open("ModeSelect5");
    // The week of the banner isn't one of the story's, so it is reached with the button for the
    // previous week.
    Follow(R"(
        tap "Story"
        tap Panel/Previous
        wait Week/Poster)");
    EXPECT_TRUE(WeekSelect::ins->bPMTick->dancers.empty()) << "the singer of the week before has gone";
    EXPECT_EQ(ModListUI::ins->selectedWeek, level->currentWeek) << "no row is marked";
    Follow(R"(
        tap Week/Poster
        wait FreePlay/Songs)");
    EXPECT_FALSE(IsShown("StoryMode"));
}
