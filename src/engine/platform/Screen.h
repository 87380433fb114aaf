#pragma once
#include "engine/Vec.h"
#include <string>

class Painter;
struct SDL_Renderer;
struct SDL_Window;

// The window, or an invisible picture of the same size.
namespace Screen {
enum Kind : int { NONE, HIDDEN, WINDOW }; // NONE: there is a size, but nothing can be drawn

bool Open(Kind kind, int width, int height, std::string& error); // size 0: chosen to suit the player's screen
void Close();
void StorePlace(); // stores the window's place in the settings, for the next run
bool IsOpen();     // false: nothing can be drawn
bool IsSeen();     // the screen is open, and its window isn't minimised
bool HasCard();    // false: the processor draws, as on remote desktops and in virtual machines
int Width();       // in pixels
int Height();      // in pixels
void Resize(int width, int height);
void FollowWindow();              // takes over the window's size after that has changed
void SetLandscape(bool isWanted); // holds the phone sideways or upright; a window turns like a phone
void ToggleFullScreen();
bool TakesTouches(); // there is a touch screen, or nobody sees the screen
Rect SafeArea();     // the area without notches and rounded corners, in pixels from the lower left corner
void SetSafeArea(Rect pixels);
float RefreshRate(); // pictures a second that the screen shows; 60 if that isn't known

void Draw();
void Present(); // shows what was drawn
void Appear();  // shows the first picture together with its window, which was hidden until then
bool SaveShot(const std::string& file, std::string& error); // saves what was drawn last; call it before Present
const Painter& LastPicture();                               // tells how many draw calls the last picture needed
SDL_Renderer* Renderer();
SDL_Window* Window();
} // namespace Screen
