#pragma once
#include <SDL2/SDL_rect.h>
#include <SDL2/SDL_stdinc.h>

struct SDL_Window;

// The player's place for the window: the corner of its frame, and the size of the picture within, as desktops place windows.
// While the window fills the screen, it is the place to return to.
namespace WindowPlace {
// Chooses the place of a new window: that of the last run, else the middle of the screen. Size 0: one that suits the screen. Adds
// to the window's flags if it fills the screen.
SDL_Rect Choose(int width, int height, Uint32& flags);
bool FillsScreen(SDL_Window* window);
bool Follow(SDL_Window* window); // notes each frame where the window is; true: it has just stopped filling the screen
void Put(SDL_Window* window);    // moves the window to the player's place, as after a full screen

bool IsWide();                 // the player's place is wider than high
SDL_Rect Turned();             // the place to which Turn would move the window
void Turn(SDL_Window* window); // makes a high window wide, or a wide one high, for a scene that is held the other way

void Keep(bool isTurned); // stores the place for the next run; isTurned: as it was before a scene turned the window
} // namespace WindowPlace
