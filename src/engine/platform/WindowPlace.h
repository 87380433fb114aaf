#pragma once
#include <SDL2/SDL_rect.h>
#include <SDL2/SDL_stdinc.h>

struct SDL_Window;

// Where the player has his window: the corner of its frame, and the size of the picture within. So the desktop places a new
// window, and one whose frame isn't back as yet. While it fills the screen, its place is the one that it returns to.
namespace WindowPlace {
// For a new window: where it was in the run before, else the middle. No size: one that suits the screen.
SDL_Rect Choose(int width, int height, Uint32& flags);
bool FillsScreen(SDL_Window* window);
bool Follow(SDL_Window* window); // in each frame; true: it fills the screen no longer
void Put(SDL_Window* window);    // there, as after a full screen

// A scene can be held the other way.
bool IsWide();
SDL_Rect Turned();             // where the window goes then
void Turn(SDL_Window* window); // there

void Keep(bool isTurned); // among the settings, for the next run; upright if a scene has turned it
} // namespace WindowPlace
