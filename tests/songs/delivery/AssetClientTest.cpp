/*
 * Checks when a slow download asks the player whether to change to the second server, and what
 * each answer leads to. Begin starts a download whose result lands in found; Download drives it
 * frame by frame and answers the popup. The first byte tells which server delivered: 's' for the
 * slow one, 'q' for the quick one.
 */
#include "songs/delivery/AssetClient.h"
#include "TestContent.h"
#include "core/config/GameConfig.h"
#include "core/ui/CommonPopup.h"
#include "engine/platform/Analytics.h"
#include "engine/ui/Button.h"
#include "songs/delivery/DeliveryTest.h"

class AssetClientTest : public DeliveryTest {
protected:
    AssetClientTest() {
        for (const char* scene : {"Menu", "Game"}) content.Write(Join("scenes/", scene, ".json"), "{}");
        Resources::Open(content.path);
        // Without a waiting time the question is due at once, well within the two seconds of the
        // slow server.
        GameConfig::TIME_WAIT_DOWNLOAD_TO_CHANGE_SERVER = 0;
        server.Serve("/slow", {.body = std::string(3 << 20, 's'), .seconds = 2});
        server.Serve("/quick", {.body = "quick"});
        Analytics::service = [this](const std::string& event, int value) { events += Join(event, " ", value, "\n"); };
    }

    // The service holds a pointer to this fixture and must not outlive it.
    ~AssetClientTest() override { Analytics::service = nullptr; }

    void Begin(const std::string& backup, const char* path = "/slow") {
        // An old result would end the waiting loop in Download before the new file is there.
        found.reset();
        auto keep = [](::Download what, std::optional<Downloaded>* kept) -> Routine {
            *kept = co_await AssetClient::Download(what);
        };
        DelayedCallHost::Instance()->StartRoutine(
            keep({.address = server.Address(path), .backup = backup, .file = "maps/a"}, &found));
    }

    // What came, when the player answers with this button; -1: not at all.
    char Download(const std::string& backup, int button) {
        Begin(backup);
        while (!found) {
            Step(1, 0.02);
            if (!IsAsking()) continue;
            // Counts frames with an open question, not questions. With a click both are the same;
            // without an answer the number grows in each frame, which is why the test resets it
            // afterwards.
            questions++;
            if (button >= 0) CommonPopup::ins()->buttons[button]->Click();
        }
        EXPECT_FALSE(IsAsking());
        return found->bytes[0];
    }

    static bool IsAsking() { return CommonPopup::ins()->IsOpen(); }

    TestContent content;
    std::optional<Downloaded> found;
    int questions = 0;
    std::string events;
};

TEST_F(AssetClientTest, ThePlayerMayLeaveASlowServerOnce) {
    // Button 0 changes to the second server, button 1 stays with the slow one.
    EXPECT_EQ(Download(server.Address("/quick"), 0), 'q');
    EXPECT_EQ(questions, 1);
    EXPECT_EQ(Download(server.Address("/quick"), 1), 's');
    EXPECT_EQ(questions, 2);
    EXPECT_EQ(Download(server.Address("/quick"), -1), 's') << "the question goes when the file is there";
    questions = 0;
    EXPECT_EQ(Download("", 0), 's');
    EXPECT_EQ(questions, 0) << "a song without a second server leaves no choice";
    // The five bytes of the quick file are reported as 0MB, the 3 << 20 bytes of the slow one as
    // 3MB.
    EXPECT_TRUE(events.starts_with("Download:SongData:FromBackup:a 0\nDownloadSongTime:127001:0MB ")) << events;
    EXPECT_NE(events.find("\nDownloadSongTime:127001:3MB "), std::string::npos) << events;
    EXPECT_EQ(events.find("3MB 0"), std::string::npos) << "the large download took a second";
}

TEST_F(AssetClientTest, ASongThatIsPlayedIsNotDisturbed) {
    auto open = [this](const char* scene) {
        Scenes::Load(scene);
        Step(2);
    };
    server.Serve("/endless", {.body = std::string(3 << 20, 's'), .seconds = 100});
    open("Game");
    Begin(server.Address("/quick"), "/endless");
    // The second round shows that a question already on screen gives way to a song and returns
    // after it.
    for (int songs = 0; songs < 2; songs++) {
        open("Game");
        EXPECT_FALSE(IsAsking());
        open("Menu");
        EXPECT_TRUE(IsAsking()) << "the question stays until there is an answer";
    }
    // Once the player has chosen to stay, the same download doesn't ask again, though it is still
    // running.
    CommonPopup::ins()->buttons[1]->Click();
    open("Game");
    open("Menu");
    EXPECT_FALSE(IsAsking());
}
