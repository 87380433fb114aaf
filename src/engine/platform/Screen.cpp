#include "engine/platform/Screen.h"
#include "engine/Palette.h"
#include "engine/debug/Console.h"
#include "engine/draw/Gathering.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/platform/PictureRow.h"
#include "engine/platform/WindowPlace.h"
#include "engine/ui/Canvas.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <utility>

static SDL_Window* window;
static SDL_Renderer* renderer;
static int width = 720, height = 1280;
static Rect safeArea;
static bool isHidden;     // nobody sees the picture; it is drawn into a square, so that it can be turned
static bool isLandscape;  // the scene wants to be wide
static bool isTurned;     // the window was turned for a scene that wants to be wide
static bool isWindowLate; // the window will turn with the first picture of the new scene; until then the last picture is shown
static bool hasVideo;     // the library's support for windows was started
static bool hasCard = true;
static Painter painter;
static Gathering gathering;

// Uses the part of the square that is as large as the screen.
static void ShowHidden() {
    SDL_Rect part{0, 0, width, height};
    SDL_RenderSetViewport(renderer, &part);
}

bool Screen::Open(Kind kind, int wantedWidth, int wantedHeight, std::string& error) {
    bool isFree = wantedWidth <= 0 || wantedHeight <= 0;
    width = isFree ? 540 : wantedWidth;
    height = isFree ? 960 : wantedHeight;
    isLandscape = isTurned = isWindowLate = false;
    isHidden = kind == HIDDEN;
    if (kind == NONE) return true;
    if (kind == HIDDEN) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_setenv("EGL_PLATFORM", "surfaceless", 0); // or the library would look for a desktop, and complain
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    }
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    // The library would turn signals into events, which only a window reads.
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    Uint32 flags = kind == WINDOW ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI | SDL_WINDOW_HIDDEN : 0;
    hasVideo = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0); // isn't needed, and slows drawing without a graphics card
    if (hasVideo) {
        int side = std::max(width, height);
        SDL_Rect place = isHidden ? SDL_Rect{0, 0, side, side} : WindowPlace::Choose(wantedWidth, wantedHeight, flags);
        window = SDL_CreateWindow("Zuvo", place.x, place.y, place.w, place.h, flags);
    }
    if (window) renderer = SDL_CreateRenderer(window, -1, kind == WINDOW ? SDL_RENDERER_PRESENTVSYNC : 0);
    if (!renderer) {
        error = SDL_GetError();
        Close();
        return false;
    }
    if (isHidden)
        ShowHidden();
    else
        SDL_GetRendererOutputSize(renderer, &width, &height);
    SDL_RendererInfo facts;
    hasCard = SDL_GetRendererInfo(renderer, &facts) != 0 || !(facts.flags & SDL_RENDERER_SOFTWARE);
    SDL_StopTextInput(); // it is on at first, and an input method would take the keys of the lanes
    return true;
}

void Screen::Close() {
    Console::SetOpen(false);
    Texture::ForgetCard();
    if (renderer) SDL_DestroyRenderer(renderer);
    if (window) SDL_DestroyWindow(window);
    renderer = nullptr;
    window = nullptr;
    if (std::exchange(hasVideo, false)) SDL_QuitSubSystem(SDL_INIT_VIDEO);
}

bool Screen::IsOpen() { return renderer != nullptr; }
bool Screen::IsSeen() { return renderer && !(SDL_GetWindowFlags(window) & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN)); }
bool Screen::HasCard() { return hasCard; }
SDL_Renderer* Screen::Renderer() { return renderer; }
SDL_Window* Screen::Window() { return window; }
int Screen::Width() { return width; }
int Screen::Height() { return height; }

void Screen::Resize(int newWidth, int newHeight) {
    width = newWidth;
    height = newHeight;
    safeArea = {};
    if (isHidden && renderer) ShowHidden();
    Canvas::FitAll();
}

void Screen::FollowWindow() {
    if (isWindowLate) return;
    int w = 0, h = 0;
    if (SDL_GetRendererOutputSize(renderer, &w, &h) == 0 && (w != width || h != height)) Resize(w, h);
}

// Turns the window as the scene needs it, or back to the player's own shape.
static void Turn(bool isWide) {
    bool isDue = isLandscape ? !isWide : isTurned && isWide;
    isTurned = isLandscape && (isDue || isTurned);
    if (!isDue) return;
    if (!window || isHidden) return Screen::Resize(height, width);
    if (isWindowLate) { // the window itself hasn't turned yet
        isWindowLate = false;
        return Screen::FollowWindow();
    }
    SDL_Rect turned = WindowPlace::Turned();
    int w = 0;
    SDL_GetWindowSize(window, &w, nullptr);
    float pixels = float(width) / w; // pixels per unit of the window
    Screen::Resize(int(turned.w * pixels), int(turned.h * pixels));
    isWindowLate = true;
}

static bool IsAsLargeAsScreen() { return window && !isHidden && WindowPlace::FillsScreen(window); }

void Screen::SetLandscape(bool isWanted) {
    if (isWanted == isLandscape) return;
    isLandscape = isWanted;
    if (!IsAsLargeAsScreen()) Turn(width > height);
}

void Screen::ToggleFullScreen() {
    SDL_SetWindowFullscreen(window, SDL_GetWindowFlags(window) & SDL_WINDOW_FULLSCREEN ? 0 : SDL_WINDOW_FULLSCREEN_DESKTOP);
    if (!IsAsLargeAsScreen()) WindowPlace::Put(window);
    FollowWindow();
}

void Screen::StorePlace() { WindowPlace::Keep(isTurned); }

bool Screen::TakesTouches() {
    for (int i = 0; i < SDL_GetNumTouchDevices(); i++)
        if (SDL_GetTouchDeviceType(SDL_GetTouchDevice(i)) == SDL_TOUCH_DEVICE_DIRECT) return true;
    return isHidden || !window;
}

Rect Screen::SafeArea() { return safeArea == Rect{} ? Rect{{}, {float(width), float(height)}} : safeArea; }
void Screen::SetSafeArea(Rect pixels) { safeArea = pixels; }

float Screen::RefreshRate() {
    SDL_DisplayMode mode;
    return window && SDL_GetWindowDisplayMode(window, &mode) == 0 && mode.refresh_rate > 0 ? float(mode.refresh_rate) : 60;
}

static void Paint() {
    Texture::FreeUnused();
    Colour back;
    Palette::Find("back", back);
    SDL_SetRenderDrawColor(renderer, Uint8(back.r * 255), Uint8(back.g * 255), Uint8(back.b * 255), 255);
    SDL_RenderClear(renderer);
    painter.Begin({float(width), float(height)});
    gathering.Collect();
    gathering.Paint(painter);
    painter.Finish();
    Console::Draw();
}

// The old picture stays until the graphics card has the textures of the new one: a turned window is partly empty at first.
static void TurnWindow() {
    if (!isWindowLate) return;
    isWindowLate = false;
    Paint();
    SDL_RenderFlush(renderer);
    WindowPlace::Turn(window);
    Screen::FollowWindow();
}

void Screen::Draw() {
    // While the window filled the screen, it couldn't turn with the scene.
    if (!isHidden && WindowPlace::Follow(window)) Turn(WindowPlace::IsWide());
    TurnWindow();
    Paint();
}

void Screen::Appear() {
    SDL_ShowWindow(window);
    if (SDL_GetWindowFlags(window) &
        SDL_WINDOW_MAXIMIZED) { // the window has just grown, and still shows one picture of the old size
        SDL_SetRenderDrawColor(renderer, 0, 0, 0, 255);
        SDL_RenderClear(renderer);
        Present();
        SDL_PumpEvents();
        FollowWindow();
        Draw();
    }
    Present();
}

void Screen::Present() { SDL_RenderPresent(renderer); }
const Painter& Screen::LastPicture() { return painter; }

bool Screen::SaveShot(const std::string& file, std::string& error) {
    PictureRow shot(1);
    return shot.Take(error) && shot.Save(file, error);
}
