/*
 * Runs Fetch against a local ContentServer and checks whether the bytes come from a kept file, the
 * server or the backup, and what is left on disk. Get puts a Fetcher into the scene, starts its
 * routine and steps the engine until the result is there. Kept files lie in Files and their ages
 * in the settings, so the fixture opens both before a test begins, and tests clear the settings to
 * forget the ages.
 */
#include "core/net/Download.h"
#include "core/storage/CacheTimeStorage.h"
#include "engine/EngineTest.h"
#include "engine/Time.h"
#include "engine/Worker.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "net/ContentServer.h"
#include <csignal>
#include <sys/wait.h>

namespace {
class Fetcher : public Component {
public:
    // Empty until the routine has ended, which is what Get waits for.
    std::optional<Downloaded> found;

    Routine FetchOne(Download what) { found = co_await Fetch(what); }
};

COMPONENT(Fetcher, Component);

class DownloadTest : public EngineTest {
protected:
    DownloadTest() {
        Files::Open(folder / "files");
        Settings::Open(folder / "settings");
        server.Serve("/map", {.body = "map"});
        server.Serve("/other", {.body = "other map"});
        server.Serve("/empty", {});
        server.Serve("/page", {.body = "<html>Log in first.</html>"});
        // Breaks off after 2 of the 3 bytes, while /short announces a length of 2 for the same 3.
        // Both must lead to the backup.
        server.Serve("/cut", {.body = "map", .cutAfter = 2});
        server.Serve("/short", {.body = "map", .length = 2});
    }

    Downloaded Get(Download what) {
        auto* fetcher = Spawn(R"({"name": "f", "Fetcher": {}})")->Get<Fetcher>();
        fetcher->StartRoutine(fetcher->FetchOne(std::move(what)));
        while (!fetcher->found) Step(1, 0.02);
        return *fetcher->found;
    }

    // A file that can't be read gives "nothing", which differs from an empty one.
    static std::string Kept(const std::string& file) {
        std::string bytes;
        return Files::Read(file, bytes) ? bytes : "nothing";
    }

    ContentServer server;
};
} // namespace

// Accepts "map", "other map" and "old map", which the tests then tell apart by their bytes, and
// refuses the login page and "half a".
static Result IsMap(std::string& bytes) { return bytes.ends_with("map") ? Result() : Result::Failed("no map"); }

TEST_F(DownloadTest, AsksTheBackupAndKeepsTheOldFileUntilANewOneIsGood) {
    struct {
        const char *path, *backup; // empty: nobody listens there
        // The last address asked, even if it failed too: the last two rows say BACKUP although the
        // old file stays.
        Downloaded::Source source;
        const char* kept;
    } const cases[] = {
        {"/map", "/other", Downloaded::SERVER, "map"},
        {"/none", "/other", Downloaded::BACKUP, "other map"},
        {"/empty", "/other", Downloaded::BACKUP, "other map"},
        {"/page", "/other", Downloaded::BACKUP, "other map"},
        {"/cut", "/other", Downloaded::BACKUP, "other map"},
        {"/short", "/other", Downloaded::BACKUP, "other map"},
        {"", "/other", Downloaded::BACKUP, "other map"},
        {"", "/page", Downloaded::BACKUP, "old map"},
        {"", "", Downloaded::BACKUP, "old map"},
    };

    // An empty path stands for an address at which nobody answers.
    auto addressOf = [this](const char* path) { return *path ? server.Address(path) : ContentServer::DEAD; };
    for (auto& [path, backup, source, kept] : cases) {
        SCOPED_TRACE(Join(path, " or ", backup));
        Settings::DeleteAll();
        ASSERT_TRUE(Files::Write("maps/a", "old map"));
        // The old map staying in place marks the cases in which both addresses failed.
        bool isGood = kept != std::string_view("old map");
        Downloaded found =
            Get({.address = addressOf(path), .backup = addressOf(backup), .file = "maps/a", .hours = 5, .check = IsMap});
        EXPECT_EQ(bool(found), isGood) << found.error;
        EXPECT_EQ(found.source, source);
        EXPECT_EQ(Kept("maps/a"), kept);
        EXPECT_EQ(CacheTimeStorage::IsExpired(addressOf(path), 5), !isGood); // the age is kept for the address that was asked for
        if (isGood) EXPECT_EQ(found.bytes, kept);
    }
}

TEST_F(DownloadTest, AKeptFileServesWhileItIsFreshAndGood) {
    std::string address = server.Address("/map");

    // A file serves while it is younger than its hours: 71 of 72 will do, 73 won't. An unknown age
    // is enough only with FOREVER, and even then the check decides, so "half a" is fetched anew.
    struct {
        const char* kept;
        double age; // hours since the file was kept; below 0: unknown
        int hours;
        bool serves;
    } const cases[] = {
        {"old map", 71, 72, true},
        {"old map", 73, 72, false},
        {"old map", 1, 0, false},
        {"old map", 1, -1, false}, // a configured time can be that
        {"old map", -1, 72, false},
        {"old map", -1, Download::FOREVER, true},
        {"half a", -1, Download::FOREVER, false},
        {"", 1, 72, false},
    };

    for (auto& [kept, age, hours, serves] : cases) {
        SCOPED_TRACE(Join(kept, ", ", age, " hours old, for ", hours));
        Settings::DeleteAll();
        ASSERT_TRUE(Files::Write("a", kept));
        // Stores a moment in the past: 71 hours are 255,600 seconds before now.
        if (age >= 0) CacheTimeStorage::SaveTime(DateTime::UtcNow().Plus(-age * 3600), address);
        int asked = server.CountOf("/map");
        Downloaded found = Get({.address = address, .file = "a", .hours = hours, .check = IsMap});
        EXPECT_EQ(found.bytes, serves ? "old map" : "map");
        EXPECT_EQ(found.source, serves ? Downloaded::KEPT : Downloaded::SERVER);
        // A kept file must serve without a request; otherwise exactly one is added.
        EXPECT_EQ(server.CountOf("/map"), asked + !serves);
    }
}

TEST_F(DownloadTest, NamesThatLeadToOtherFilesAreRefused) {
    ASSERT_TRUE(Files::Write("gamedata.dat", "scores"));
    // These are refused by name before the server is asked, so its count stays 0. The ending .dat
    // alone isn't the reason, since "bundles/a.dat" is accepted below.
    for (const char* file : {"../a", "/a", "x/../../a", "gamedata.dat", "./gamedata.dat.bak"})
        EXPECT_FALSE(Get({.address = server.Address("/map"), .file = file, .hours = Download::FOREVER, .check = IsMap})) << file;
    EXPECT_EQ(Kept("gamedata.dat"), "scores");
    EXPECT_EQ(server.CountOf("/map"), 0);
    EXPECT_TRUE(Get({.address = server.Address("/map"), .file = "bundles/a.dat"}));
}

TEST_F(DownloadTest, ASlowServerCanBeGivenUp) {
    server.Serve("/slow", {.body = std::string(10'000, 'x'), .seconds = 20});
    // Both functions refer to this variable, which is fine because Get returns only after the
    // download has ended.
    float most = 0;
    Downloaded found = Get({.address = server.Address("/slow"),
                            .backup = server.Address("/map"),
                            .onProgress = [&most](float progress) { most = std::max(most, progress); },
                            .isTooSlow = [&most] { return most > 0.01f; }});
    EXPECT_EQ(found.bytes, "map");
    EXPECT_EQ(found.source, Downloaded::BACKUP);
}

TEST_F(DownloadTest, AServerThatIsAsGoodAsDeadIsLeftAlone) {
    // A server of its own, because giving up on one path counts for its other paths too, and the
    // backup must still be asked.
    ContentServer slow;
    for (const char* path : {"/a", "/b"}) slow.Serve(path, {.body = std::string(20'000, 'x'), .seconds = 40});
    Download what{.address = slow.Address("/a"), .backup = server.Address("/map"), .idleLimit = 1};
    EXPECT_EQ(Get(what).bytes, "map");
    // Another path on the server that was just given up. It gets no request, and the backup
    // answers without a second wait for the idle limit.
    what.address = slow.Address("/b");
    double start = Time::real;
    EXPECT_EQ(Get(what).bytes, "map");
    EXPECT_LT(Time::real - start, 0.5);
    EXPECT_EQ(slow.CountOf("/b"), 0);
    // Makes Fetch forget which servers were slow; without it the quick answer would not be asked
    // for.
    AskSlowServersAgain();
    slow.Serve("/b", {.body = "quick again"});
    EXPECT_EQ(Get(what).bytes, "quick again");
}

TEST_F(DownloadTest, AFileThatIsOnItsWayIsNotAskedForTwice) {
    server.Serve("/slow", {.body = "slow map", .seconds = 0.3});
    Download what{.address = server.Address("/slow"), .file = "maps/a", .hours = 5};
    auto* first = Spawn(R"({"name": "f", "Fetcher": {}})")->Get<Fetcher>();
    first->StartRoutine(first->FetchOne(what));
    // This call waits for the first download of the same file and then reads what that one kept,
    // so its source is KEPT.
    EXPECT_EQ(Get(what).source, Downloaded::KEPT);
    EXPECT_EQ(first->found->source, Downloaded::SERVER);
    first->StartRoutine(first->FetchOne({.address = server.Address("/slow"), .file = "maps/b"}));
    first->StopRoutines(); // a download that was given up keeps nobody waiting
    EXPECT_EQ(Get({.address = server.Address("/map"), .file = "maps/b"}).bytes, "map");
}

TEST_F(DownloadTest, AHugeAnswerIsCutShortUnlessItGoesIntoAFile) {
    // 5 MiB, or 5,242,880 bytes: too much for an answer held in memory alone, but not for one that
    // goes into a file.
    server.Serve("/endless", {.body = std::string(5 << 20, 'x'), .length = std::size_t(5) << 20});
    EXPECT_TRUE(Get({.address = server.Address("/endless")}).isTooLong);
    EXPECT_TRUE(Get({.address = server.Address("/endless"), .file = "maps/a"}));
}

// Two maps take turns in one file, until the process is killed at any moment.
TEST_F(DownloadTest, AKilledProcessLeavesAWholeFile) {
    // They differ in letter and length, so a torn or mixed file equals neither.
    std::string maps[] = {std::string(3'000'000, 'a'), std::string(2'000'000, 'b')};
    server.Serve("/a", {.body = maps[0]});
    server.Serve("/b", {.body = maps[1]});
    ASSERT_TRUE(Files::Write("map", maps[0]));
    for (int i = 0; i < 10; i++) {
        Worker::Stop(); // a child has only the thread that made it
        pid_t child = fork();
        // The child never leaves this loop. What follows runs in the parent alone, where the
        // requests are counted.
        while (child == 0)
            for (const char* path : {"/a", "/b"}) (void)Get({.address = server.Address(path), .file = "map"});
        int asked = int(server.Requests().size());
        while (int(server.Requests().size()) < asked + 3) usleep(1000);
        // Waits from 0 to 15.3 milliseconds, so that the kill hits a different moment in each
        // round.
        usleep(useconds_t(i * 1700));
        kill(child, SIGKILL);
        // The child must be gone before the file is read, or it might still be changing it.
        waitpid(child, nullptr, 0);
        std::string kept = Kept("map");
        EXPECT_TRUE(kept == maps[0] || kept == maps[1]) << kept.size();
    }
}
