/*
 * Creates a file in the folder and asks for an exclusive lock on it without blocking, again and
 * again until it gets the lock or `patience` runs out. Where the file can't be opened or locks
 * don't work, it reports success and the game runs without a lock.
 */
#include "engine/data/FolderLock.h"
#include "engine/Log.h"
#include <cerrno>
#include <fcntl.h>
#include <filesystem>
#include <sys/file.h>
#include <unistd.h>

Result LockFolder(const std::string& folder, double patience) {
    constexpr double STEP = 0.05; // seconds
    std::error_code failed;
    std::filesystem::create_directories(folder, failed);
    int file = open((folder + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0666);
    if (file < 0) return {}; // without write access nothing can be overwritten
    // `waited` adds up the pauses: a patience of 10 allows about 200 attempts, and 0 makes the
    // first refusal final.
    for (double waited = 0; flock(file, LOCK_EX | LOCK_NB) != 0; waited += STEP) {
        bool isTaken = errno == EWOULDBLOCK;
        if (!isTaken || waited >= patience) {
            close(file);
            if (!isTaken) return {}; // the disk doesn't support locks
            return Result::Failed(
                Join("another game is running on the data folder ", folder, ": end it, or choose another one with --data"));
        }
        if (waited == 0) LogWarning("another game is running on the data folder ", folder, ": waiting for its end");
        usleep(useconds_t(STEP * 1e6));
    }
    return {}; // `file` stays open, which keeps the lock
}
