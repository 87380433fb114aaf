#pragma once
#include <SDL2/SDL_rect.h>
#include <SDL2/SDL_stdinc.h>

struct SDL_Window;

// The player's place for the window: the corner of its frame, and the size of the picture within, as desktops place windows.
// While the window fills the screen, it is the place to return to.
namespace WindowPlace {
// For a new window: as in the last run, else in the middle of the screen. Size 0: one that suits the screen.
SDL_Rect Choose(int width, int height, Uint32& flags);
bool FillsScreen(SDL_Window* window);
bool Follow(SDL_Window* window); // in each frame; true: the window has just stopped filling the screen
void Put(SDL_Window* window);    // moves the window to this place, as after a full screen

// For scenes that are held the other way:
bool IsWide();
SDL_Rect Turned(); // the place to which Turn would move the window
void Turn(SDL_Window* window);

// For the next run, as the window was before a scene turned it.
void Keep(bool isTurned); // stores the place in the settings
} // namespace WindowPlace
