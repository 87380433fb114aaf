#pragma once
#include "engine/Vec.h"
#include <string>

class Painter;
struct SDL_Renderer;
struct SDL_Window;

// The window, or a picture of the same size that nobody sees.
namespace Screen {
enum Kind : int { NONE, HIDDEN, WINDOW }; // NONE: there is a size, but nothing is drawn

bool Open(Kind kind, int width, int height, std::string& error); // no size: one that suits the player's screen
void Close();
void KeepPlace(); // of the window, among the settings: the next one opens there
bool IsOpen();    // something can be drawn
bool IsSeen();    // and the window isn't put away
bool HasCard();   // a graphics card draws; else the library does, as on remote desktops and in virtual machines
int Width();      // in pixels
int Height();
void Resize(int width, int height);
void FollowWindow();              // its size has changed
void SetLandscape(bool isWanted); // how the phone is held, upright at first; a window turns like it
void ToggleFullScreen();
bool TakesTouches(); // of fingers; a picture that nobody sees does
Rect SafeArea();     // without notches and rounded corners; in pixels, from the lower left corner
void SetSafeArea(Rect pixels);
float RefreshRate(); // 60 where it isn't known

void Draw();                                                // all that can be seen
void Present();                                             // and shows it
void Appear();                                              // likewise, in a window that nobody has seen until then
bool SaveShot(const std::string& file, std::string& error); // of what was drawn last; before it is shown
const Painter& LastPicture();                               // for its figures
SDL_Renderer* Renderer();
SDL_Window* Window();
} // namespace Screen
