#include "engine/platform/WindowBefore.h"
#include "engine/Log.h"
#include <SDL2/SDL.h>
#include <cstdio>
#include <cstdlib>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

static constexpr char VARIABLE[] = "ZUVO_WINDOW_BEFORE"; // the holder and a pipe to it, and the window's place, size and flags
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
void WindowBefore::Leave(SDL_Window* window) {
    int ends[2];
    if (pipe(ends) != 0) return;
    holder = fork();
    if (holder == 0) {
        close(ends[1]);
        HoldWindow(ends[0]);
    }
    close(ends[0]);
    SDL_Rect place;
    SDL_GetWindowPosition(window, &place.x, &place.y);
    SDL_GetWindowSize(window, &place.w, &place.h);
    int top = 0, left = 0; // its frame's, which the desktop puts around the place of a new one
    SDL_GetWindowBordersSize(window, &top, &left, nullptr, nullptr);
    place.x -= left, place.y -= top;
    Uint32 flags = SDL_GetWindowFlags(window) & (SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN_DESKTOP);
    setenv(VARIABLE, Join(holder, " ", ends[1], " ", place.x, " ", place.y, " ", place.w, " ", place.h, " ", flags).c_str(), 1);
}
bool WindowBefore::TakePlace(SDL_Rect& place, Uint32& flags) {
    const char* given = std::getenv(VARIABLE);
    SDL_Rect before;
    Uint32 how = 0;
    bool isThere = given && std::sscanf(given, "%d %d %d %d %d %d %u", &holder, &toHolder, &before.x, &before.y, &before.w,
                                        &before.h, &how) == 7;
    unsetenv(VARIABLE);
    if (!isThere) return false;
    flags |= how;
    if (!how)
        place = before;
    else // it filled the screen: the usual size is what it comes back to
        place.x = before.x + (before.w - place.w) / 2, place.y = before.y + (before.h - place.h) / 2;
    return true;
}
void WindowBefore::Remove() {
    if (toHolder < 0) return;
    close(std::exchange(toHolder, -1));
    waitpid(holder, nullptr, 0);
}
