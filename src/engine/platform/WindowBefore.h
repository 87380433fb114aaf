#pragma once
#include <SDL2/SDL_rect.h>
#include <SDL2/SDL_stdinc.h>

struct SDL_Window;

// When the program starts anew in its own place, its window seems to go on: the old one stays on the screen, with its last
// picture, until the new one has come exactly there.
namespace WindowBefore {
void Leave(SDL_Window* window);                 // the program ends now
bool TakePlace(SDL_Rect& place, Uint32& flags); // false: there was none
void Remove();                                  // the new one shows its first picture
} // namespace WindowBefore
