/*
 * Lets a forked child hold the lock on a folder and checks that the parent is refused until the
 * child is killed.
 */
#include "engine/data/FolderLock.h"
#include "KilledProcess.h"
#include "TestFolder.h"
#include "engine/Log.h"

TEST(FolderLockTest, AFolderBelongsToOneGameUntilItEndsOrCrashes) {
    TestFolder folder;
    // Shared with the child: 0 until it has tried, then 1 or -1, so the waiting ends even if
    // locking fails.
    SharedNumber isLocked;
    pid_t other = fork();
    if (other == 0) {
        isLocked.value = LockFolder(folder / "data", 0) ? 1 : -1;
        while (true) pause();
    }
    while (isLocked.value == 0) usleep(1000);
    EXPECT_EQ(isLocked.value, 1);
    std::string told;
    Log::Listen([&](Log::Level, std::string_view text) { told += text; });
    Result refused = LockFolder(folder / "data", 0.1);
    Log::Listen(nullptr);
    EXPECT_NE(told.find("waiting for its end"), std::string::npos);
    EXPECT_NE(refused.error.find("another game is running on the data folder " + folder / "data"), std::string::npos);
    kill(other, SIGKILL);
    // Once waitpid returns, the child and its lock are gone, so no waiting time is needed.
    waitpid(other, nullptr, 0);
    EXPECT_TRUE(LockFolder(folder / "data", 0));
}
