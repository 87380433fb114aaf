/*
 * Tries Files on real folders that TestFolder provides: which names are let in, what reading and
 * deleting report, in what order background work is done, and what a failed write leaves.
 * Files::Open sets the one folder that later names are relative to, so a test calls it first.
 * Background work is sure to be done only after Worker::Finish, which must come before its results
 * are read.
 */
#include "engine/data/Files.h"
#include "TestFolder.h"
#include "engine/data/Settings.h"
#include <csignal>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

namespace fs = std::filesystem;

static std::string ReadBack(const std::string& name) {
    std::string bytes;
    Result read = Files::Read(name, bytes);
    return read ? bytes : "error: " + read.error;
}

TEST(Files, NamesStayWithinTheFolder) {
    TestFolder outer;
    // The folder lies within outer, so a name that climbs out would leave a file at outer/secret,
    // where the last check looks.
    std::string home = outer / "files";
    fs::create_directories(home + "/songs");
    fs::create_directory_symlink(outer.path, home + "/out");
    fs::create_directory_symlink(home + "/songs", home + "/in");
    Files::Open(home + "/");
    EXPECT_EQ(Files::Folder(), fs::canonical(home));

    // Linux allows 255 bytes in a name and 4096 in a path: 250 passes, 256 is refused, and
    // longPath has 41 * 101 = 4141.
    std::string longName(250, 'a'), longPath;
    for (int i = 0; i < 41; i++) longPath += std::string(100, 'b') + "/";

    struct {
        std::string name, inside; // empty: refused
    } const cases[] = {
        {"a", "a"},
        {"songs/a b.mp3", "songs/a b.mp3"},
        {"./new//folder/x", "new/folder/x"},
        {"a..b/..c", "a..b/..c"},
        {"in/x", "in/x"},
        {longName, longName},
        {"", ""},
        {"./", ""},
        {"/etc/passwd", ""},
        {home + "/a", ""},
        {"..", ""},
        {"songs/..", ""},
        {"songs/../a", ""},
        {"../secret", ""},
        {"out", ""},
        {"out/secret", ""},
        {"in/../../secret", ""},
        {std::string("a\0b", 3), ""},
        {longName + "123456", ""},
        {longPath, ""},
    };

    for (auto& [name, inside] : cases) {
        auto path = Files::PathOf(name);
        EXPECT_EQ(path.value_or("refused"), inside.empty() ? "refused" : Files::Folder() + "/" + inside) << name;
        if (path) continue;
        EXPECT_FALSE(Files::Write(name, "x")) << name;
        EXPECT_FALSE(Files::Rename("songs", name)) << name;
        EXPECT_FALSE(Files::Delete(name)) << name;
        // An empty name or ./ means the folder itself, so if DeleteFolder took it, everything
        // would be lost.
        EXPECT_FALSE(Files::DeleteFolder(name)) << name;
    }
    EXPECT_FALSE(fs::exists(outer / "secret"));
}

TEST(Files, AreWrittenReadAndDeleted) {
    TestFolder folder;
    Files::Open(folder / "not/there/yet");
    // A zero, a line end of two bytes and 0xff must come back unchanged, and nothing of the longer
    // text may remain behind them.
    std::string bytes("\0\r\n\xff", 4);
    EXPECT_TRUE(Files::Write("songs/new/a.bin", "longer than what follows"));
    EXPECT_TRUE(Files::Write("songs/new/a.bin", bytes));
    EXPECT_EQ(ReadBack("songs/new/a.bin"), bytes);
    EXPECT_TRUE(Files::Exists("songs/new/a.bin"));
    EXPECT_FALSE(Files::Exists("songs/new"));

    EXPECT_NE(ReadBack("songs/b").find("songs/b can't be read: No such file"), std::string::npos) << ReadBack("songs/b");
    EXPECT_NE(ReadBack("songs").find("songs can't be read: Is a directory"), std::string::npos) << ReadBack("songs");
    EXPECT_FALSE(Files::Write("songs", "x"));
    EXPECT_FALSE(Files::Delete("songs"));
    // What isn't there counts as deleted, whereas a folder is refused by Delete.
    EXPECT_TRUE(Files::Delete("songs/b"));
    EXPECT_TRUE(Files::Delete("songs/new/a.bin"));
    EXPECT_FALSE(Files::Exists("songs/new/a.bin"));
    EXPECT_TRUE(Files::DeleteFolder("songs"));
    EXPECT_TRUE(Files::DeleteFolder("songs"));
    EXPECT_TRUE(fs::is_empty(Files::Folder()));
}

TEST(Files, BackgroundWorkKeepsItsOrder) {
    TestFolder folder;
    Files::Open(folder.path);
    Files::WriteInBackground("a", std::string(1 << 20, 'x'));
    auto first = Files::ReadInBackground("a");
    auto refused = Files::WriteInBackground("../a", "x");
    Files::WriteInBackground("a", "new");
    auto second = Files::ReadInBackground("a");
    Worker::Finish();
    EXPECT_TRUE(first->isDone && first->result && second->result);
    // The first read must see the 1 MiB written before it, not the "new" written after it; the
    // refused name in between stops nothing.
    EXPECT_EQ(first->bytes.size(), 1u << 20);
    EXPECT_EQ(second->bytes, "new");
    EXPECT_FALSE(refused->result);
}

// In a process of its own, which may then lose its rights.
static bool HoldsInChild(const std::function<bool()>& check) {
    pid_t child = fork();
    // _exit skips destructors, so the child doesn't remove the parent's TestFolder. Lowered limits
    // and rights end with the child, and a crash gives a status other than 0 and so false.
    if (child == 0) _exit(check() ? 0 : 1);
    int status = 0;
    waitpid(child, &status, 0);
    return status == 0;
}

TEST(Files, AFailedWriteTellsAndKeepsTheOldFile) {
    TestFolder folder;
    Files::Open(folder.path);
    Settings::Open(folder / "settings");
    Settings::SetText("name", "old");
    ASSERT_TRUE(Settings::Save());
    ASSERT_TRUE(Files::Write("song", "old"));
    Settings::SetText("name", std::string(100'000, 'n'));

    auto bothFail = [] { return !Files::Write("song", std::string(100'000, 's')) && !Settings::Save(); };
    EXPECT_TRUE(HoldsInChild([&] { // the limit on the size of files does what a full disk does
        rlimit limit{50'000, 50'000};
        // Unless it is ignored, SIGXFSZ would kill the child at 50,000 bytes instead of letting
        // the write fail.
        std::signal(SIGXFSZ, SIG_IGN);
        return setrlimit(RLIMIT_FSIZE, &limit) == 0 && bothFail();
    }));
    fs::permissions(folder.path, fs::perms(0555));
    EXPECT_TRUE(
        HoldsInChild([&] { return (getuid() != 0 || setuid(65534) == 0) && bothFail(); })); // an administrator may always write
    fs::permissions(folder.path, fs::perms(0755));

    EXPECT_EQ(ReadBack("song"), "old");
    // Opening again drops the long name that was never saved, so the value comes from the file.
    Settings::Open(folder / "settings");
    EXPECT_EQ(Settings::GetText("name"), "old");
    EXPECT_EQ(std::distance(fs::directory_iterator(folder.path), {}), 2) << "an unfinished file was left";
}
