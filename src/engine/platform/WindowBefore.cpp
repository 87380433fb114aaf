#include "engine/platform/WindowBefore.h"
#include "engine/Log.h"
#include <cstdio>
#include <cstdlib>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

static constexpr char VARIABLE[] = "ZUVO_WINDOW_BEFORE"; // the holder and a pipe to it, and the window's place
static pid_t holder;
static int toHolder = -1;

// A window lasts as long as anybody holds its connection to the desktop, and all connections are sockets.
// Any other file could be missed by the next run, as the lock of the player's folder.
[[noreturn]] static void HoldWindow(int fromGame) {
    constexpr int MOST_FILES = 1024;
    for (int file = 3; file < MOST_FILES; file++) {
        struct stat facts;
        if (file != fromGame && fstat(file, &facts) == 0 && !S_ISSOCK(facts.st_mode)) close(file);
    }
    char none;
    _exit(int(read(fromGame, &none, 1))); // when the pipe is closed
}
void WindowBefore::Leave(const std::string& place) {
    int ends[2];
    if (pipe(ends) != 0) return;
    holder = fork();
    if (holder == 0) {
        close(ends[1]);
        HoldWindow(ends[0]);
    }
    close(ends[0]);
    setenv(VARIABLE, Join(holder, " ", ends[1], " ", place).c_str(), 1);
}
std::string WindowBefore::TakePlace() {
    const char* given = std::getenv(VARIABLE);
    int placeAt = 0;
    bool isThere = given && std::sscanf(given, "%d %d %n", &holder, &toHolder, &placeAt) == 2;
    std::string place = isThere ? given + placeAt : "";
    unsetenv(VARIABLE);
    return place;
}
void WindowBefore::Remove() {
    if (toHolder < 0) return;
    close(std::exchange(toHolder, -1));
    waitpid(holder, nullptr, 0);
}
