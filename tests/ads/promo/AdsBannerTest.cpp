/*
 * Checks how a poster reads its own fields and how the client loads, orders, counts and reports
 * posters over several simulated runs of the game. The fixture answers requests inside the
 * process: a GET gets `list`, other methods get `status`, and the path of each goes into
 * `requests`. A test sets the clock, calls Load and compares the paths it gives with those it
 * expects. Clicks and views go through AdsBannerStorage and have to survive BeginAnotherRun, which
 * restarts the engine at another time.
 */
#include "ads/promo/AdsBannerClient.h"
#include "ads/promo/GSHelper.h"
#include "core/config/ConfigTest.h"
#include "core/storage/AdsBannerStorage.h"
#include "engine/PerRun.h"
#include "engine/data/DateTime.h"
#include "engine/net/HttpRequest.h"
#include "net/ContentServer.h"
#include <mutex>

TEST(CloudAdsBannerTest, ReadsItsTextItsAddressAndItsVersion) {
    CloudAdsBanner banner;
    for (auto [text, said] : {std::pair(R"(New\nsongs \u266a)", "New\nsongs ♪"),
                              {R"(\o/ "hey")", R"(\o/ "hey")"},
                              {R"(\♪ \\no \ud83c\udfb5)", R"(\♪ \no 🎵)"},
                              {"", ""}}) {
        banner.text = text;
        EXPECT_EQ(banner.Content(), said);
    }

    // The package is the value of the parameter whose whole name is id, wherever it stands in the
    // query, and it ends before a #. The id inside "video" is no match. A file address still gives
    // a package but leads nowhere, so the two answers have to be checked separately.
    struct {
        const char *url, *package;
        bool leadsSomewhere;
    } static const ADDRESSES[] = {{"market://details?hl=en&id=zuvo", "zuvo", true},
                                  {"https://example.org/x?id=a.b#c", "a.b", true},
                                  {"https://example.org/?video=3", "", true},
                                  {"file:///etc/passwd?id=zuvo", "zuvo", false},
                                  {"", "", false}};

    for (auto& [url, package, leadsSomewhere] : ADDRESSES) {
        banner.url = url;
        EXPECT_EQ(banner.GetTargetPackageId(), package) << url;
        EXPECT_EQ(banner.LeadsSomewhere(), leadsSomewhere) << url;
    }
    banner.gamePackageIds = {"zuvo"};
    // The same version is no update; adding ".1" below makes it a newer one.
    banner.gameVersion = GameConfig::GAME_VERSION_STR;
    EXPECT_FALSE(banner.NeedsUpdate());
    banner.gameVersion += ".1";
    EXPECT_TRUE(banner.NeedsUpdate());
    // Versions are compared number by number and not as text: 5.9.9 is older than 5.10, although 9
    // sorts after 1. Missing parts count as zero, so 5.10.0 equals 5.10, and an empty version is
    // never newer.
    GameConfig::GAME_VERSION_STR = "5.10";
    for (auto [version, isNewer] : {std::pair("5.10.0", false), {"5.9.9", false}, {"", false}, {"5.11", true}, {"6", true}}) {
        banner.gameVersion = version;
        EXPECT_EQ(banner.NeedsUpdate(), isNewer) << version;
    }
    ForgetRun();
    // The banner still has version 6 from the last round of the loop.
    banner.gamePackageIds = {"other", "zuvo"};
    EXPECT_FALSE(banner.NeedsUpdate());
}

class AdsBannerTest : public ConfigTest {
protected:
    AdsBannerTest() {
        StartRun({}, false);
        SetClock("2026-06-01 12:00");
        // `list` and `status` are read when a request comes in, so a test can change them between
        // two loads. The lock is the one Load takes when it collects the paths.
        HttpRequest::builtIn = [this](const BuiltInRequest& request) {
            std::lock_guard lock(guard);
            requests += request.path + "\n";
            return request.method == "GET" ? list : BuiltInAnswer{status, R"({"success": true})"};
        };
    }

    ~AdsBannerTest() override {
        // Requests are stopped before the handler is taken away, because the handler uses members
        // that end with this fixture.
        HttpRequest::Stop();
        HttpRequest::builtIn = nullptr;
        DateTime::SetClock({});
    }

    static void SetClock(const char* time) { DateTime::SetClock(DateTime::Parse(time)); }

    std::string Load() { // gives the requests that loading sends
        AdsBannerClient::Load();
        // The frames give the answers time to arrive and be taken in.
        for (int frame = 0; frame < 60; frame++) Step();
        std::lock_guard lock(guard);
        // Emptying the text here means that the next Load gives just the requests sent since this
        // one.
        return std::exchange(requests, "");
    }

    // Restarts the engine as if the player had closed the game and come back at the given time.
    // The handler is saved before the stop and put back after the start, and the clock is set
    // last, so that both hold in the new run.
    void BeginAnotherRun(const char* time) {
        auto backend = HttpRequest::builtIn;
        Engine::Stop();
        Engine::Start(Engine::SIMULATED);
        HttpRequest::builtIn = backend;
        SetClock(time);
    }

    // Puts a space after each id, so "a b " also shows the order, and an empty text means that the
    // place has no posters.
    static std::string Ids(const std::string& place) {
        std::string ids;
        for (auto& banner : AdsBannerClient::PostersFor(place)) ids += banner.id + " ";
        return ids;
    }

    std::mutex guard;
    std::string requests;
    int status = 200;
    // Two entries are there to be left out: "nowhere" has no address, and "f" asks for an update
    // of another game.
    BuiltInAnswer list{200,
                       R"({"banners": [{"id": "a", "adsId": "home-banner", "url": "https://example.org"},
        {"id": "nowhere", "adsId": "home-banner"},
        {"id": "b", "adsId": "home-banner", "url": "https://example.org"},
        {"id": "s", "adsId": "support", "url": "https://example.org"},
        {"id": "f", "adsId": "force-update", "url": "https://example.org", "gamePackageIds": ["other"], "gameVersion": "9"}]})"};
};

TEST_F(AdsBannerTest, ThePostersAreAskedForOnceADayAndTheTouchedOnesComeLast) {
    EXPECT_EQ(Load(), "/adsBanners\n");
    EXPECT_EQ(Ids("home-banner"), "a b ");
    EXPECT_EQ(Ids("support"), "s ");
    EXPECT_EQ(Ids("force-update"), "");
    // A touched poster moves behind the untouched ones, so "a b" becomes "b a".
    AdsBannerStorage::MarkBannerClicked("a");
    EXPECT_EQ(Ids("home-banner"), "b a ");
    // One minute short of a day after the first load, the stored list still serves and just the
    // touch is sent.
    BeginAnotherRun("2026-06-02 11:59");
    EXPECT_EQ(Load(), "/adsBanners/events\n") << "the touch is told";
    EXPECT_EQ(Ids("home-banner"), "b a ");
    // Exactly 24 hours after the list came it is asked for again. A clock that stands before the
    // stored time must lead to a new request too, or the old list would stay until that time came
    // round again.
    for (const char* other : {"2026-06-02 12:00", "2025-01-01 12:00"}) { // the clock may go back
        BeginAnotherRun(other);
        EXPECT_EQ(Load(), "/adsBanners\n") << other;
    }
}

TEST_F(AdsBannerTest, AViewIsCountedOnceAndKeptUntilItHasArrived) {
    Load();
    CloudAdsBanner banner = AdsBannerClient::PostersFor("support").at(0);
    for (int i = 0; i < 3; i++) AdsBannerClient::CountView(banner);
    // Without a counter the vector is empty and has no element 0, so that case has to give 0 by
    // itself.
    auto views = [&] {
        return AdsBannerStorage::GetBannerCounters().bannerCounters.empty()
                   ? 0
                   : AdsBannerStorage::GetBannerCounters().bannerCounters[0].viewed;
    };
    EXPECT_EQ(views(), 1);
    // The report fails, so the view must stay stored. The next run counts the poster once more,
    // which makes 2, and the successful report an hour later brings the counter back to 0. A
    // failed report doesn't use up the day's turn.
    status = 500;
    BeginAnotherRun("2026-06-01 13:00");
    EXPECT_EQ(Load(), "/adsBanners/events\n");
    EXPECT_EQ(views(), 1);
    AdsBannerClient::CountView(banner);
    EXPECT_EQ(views(), 2);
    status = 200;
    BeginAnotherRun("2026-06-01 14:00");
    EXPECT_EQ(Load(), "/adsBanners/events\n");
    EXPECT_EQ(views(), 0);
    AdsBannerClient::CountView(banner);
    BeginAnotherRun("2026-06-01 15:00");
    EXPECT_EQ(Load(), "") << "views are reported once a day";
    EXPECT_EQ(views(), 1);
}

TEST_F(AdsBannerTest, ABadListIsNoneAndAHugeOneIsCut) {
    // A server error, a page instead of JSON, a wrong type and a missing list are all treated as
    // no posters. None of them counts as the day's list, so each round sends the request again
    // within the same run.
    for (BuiltInAnswer bad : {BuiltInAnswer{500}, {200, "<html>"}, {200, R"({"banners": 7})"}, {200, R"({"success": false})"}}) {
        list = bad;
        EXPECT_EQ(Load(), "/adsBanners\n");
        EXPECT_EQ(Ids("home-banner"), "");
    }
    // The status is still the 200 of the last bad answer, so replacing the body is enough.
    list.body = R"({"banners": [)";
    for (int i = 0; i < 10'000; i++) list.body += R"({"adsId": "home-banner", "url": "https://example.org"},)";
    // The last comma becomes the closing bracket, which makes the text valid JSON.
    list.body.back() = ']';
    list.body += "}";
    Load();
    EXPECT_EQ(AdsBannerClient::PostersFor("home-banner").size(), 100u);
}

TEST_F(AdsBannerTest, AnOlderServiceHasPostersForOneGameOrForAllAndForWeeksElsewhere) {
    ContentServer server;
    server.Serve("/ads_master.json", {.body = R"({"list": [
        {"gameId": "Android", "adsId": "home-fullscreen", "url": "https://example.org/all", "text": "for all"},
        {"gameId": "zuvo.Android", "adsId": "home-fullscreen", "url": "https://example.org/own", "text": "for this one"},
        {"gameId": "other.Android", "adsId": "x", "url": "https://example.org", "week": "Moth"},
        {"gameId": "other.Android", "adsId": "y", "url": "https://example.org", "week": "Moth"},
        {"gameId": "other.ios", "adsId": "z", "url": "https://example.org", "week": "Mole"}]})"});
    GameConfig::USE_VORN_ADS_BANNER = GameConfig::IS_USE_BACKUP_SERVER = 1;
    // With these settings the request doesn't go to the built-in handler, so no path is recorded.
    EXPECT_EQ(Load(), "");
    EXPECT_EQ(Ids("home-fullscreen"), "") << "nobody has told where the posters are";
    setenv("ZUVO_BANNER_STORE", server.Address("").c_str(), 1);
    Load();
    // This answer comes from a server over the network and may need longer than the frames in
    // Load. The loop ends as soon as the posters are there, or after 300 frames.
    for (int frame = 0; frame < 300 && Ids("home-fullscreen").empty(); frame++) Step();
    unsetenv("ZUVO_BANNER_STORE");
    ASSERT_EQ(AdsBannerClient::PostersFor("home-fullscreen").size(), 2u);
    // The poster for this game comes first although the list names the one for all games before
    // it.
    EXPECT_EQ(AdsBannerClient::PostersFor("home-fullscreen")[0].text, "for this one");
    // Two entries of the same week give one poster, with the week's name as its screenId. The one
    // for ios is left out.
    ASSERT_EQ(AdsBannerClient::PostersFor(GSHelper::WEEK).size(), 1u);
    EXPECT_EQ(AdsBannerClient::PostersFor(GSHelper::WEEK)[0].screenId, "Moth");
}
