#include "engine/platform/Screen.h"
#include "engine/Palette.h"
#include "engine/debug/Console.h"
#include "engine/draw/Gathering.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/platform/PictureRow.h"
#include "engine/ui/Canvas.h"
#include <SDL2/SDL.h>
#include <utility>

static SDL_Window* window;
static SDL_Renderer* renderer;
static int width = 720, height = 1280;
static Rect safeArea;
static bool isHidden;              // drawn into a square, so that it can turn
static bool isLandscape, isTurned; // the window, for a scene
static bool hasVideo;              // the library's part for windows is on
static bool hasCard = true;
static Painter painter;
static Gathering gathering;

// The part of the square that is the screen now.
static void ShowHidden() {
    SDL_Rect part{0, 0, width, height};
    SDL_RenderSetViewport(renderer, &part);
}
bool Screen::Open(Kind kind, int wantedWidth, int wantedHeight, std::string& error) {
    width = wantedWidth, height = wantedHeight;
    isLandscape = false;
    isHidden = kind == HIDDEN;
    if (kind == NONE) return true;
    if (kind == HIDDEN) {
        SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
        SDL_setenv("EGL_PLATFORM", "surfaceless", 0); // else it looks for a desktop, and complains
        SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    }
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1"); // it would turn them into events, which only a window reads
    Uint32 flags = kind == WINDOW ? SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI : 0;
    hasVideo = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0); // nobody needs it, and without it a processor draws faster
    int side = std::max(width, height), w = isHidden ? side : width, h = isHidden ? side : height;
    if (hasVideo) window = SDL_CreateWindow("Zuvo", SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, w, h, flags);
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
bool Screen::HasCard() { return hasCard; }
SDL_Renderer* Screen::Renderer() { return renderer; }
SDL_Window* Screen::Window() { return window; }
int Screen::Width() { return width; }
int Screen::Height() { return height; }
void Screen::Resize(int newWidth, int newHeight) {
    width = newWidth, height = newHeight;
    safeArea = {};
    if (isHidden && renderer) ShowHidden();
    Canvas::FitAll();
}
void Screen::FollowWindow() {
    int w = 0, h = 0;
    if (SDL_GetRendererOutputSize(renderer, &w, &h) == 0 && (w != width || h != height)) Resize(w, h);
}
void Screen::SetLandscape(bool isWanted) {
    if (isWanted == isLandscape) return;
    isLandscape = isWanted;
    if (isWanted ? width > height : !isTurned || width < height) return void(isTurned = false);
    isTurned = isWanted;
    if (!window || isHidden) return Resize(height, width);
    if (SDL_GetWindowFlags(window) & (SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN)) return;
    int w = 0, h = 0;
    SDL_GetWindowSize(window, &w, &h);
    SDL_SetWindowSize(window, h, w);
    FollowWindow();
}
Rect Screen::SafeArea() { return safeArea == Rect{} ? Rect{{}, {float(width), float(height)}} : safeArea; }
void Screen::SetSafeArea(Rect pixels) { safeArea = pixels; }
float Screen::RefreshRate() {
    SDL_DisplayMode mode;
    return window && SDL_GetWindowDisplayMode(window, &mode) == 0 && mode.refresh_rate > 0 ? float(mode.refresh_rate) : 60;
}

void Screen::Draw() {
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
void Screen::Present() { SDL_RenderPresent(renderer); }
const Painter& Screen::LastPicture() { return painter; }

bool Screen::SaveShot(const std::string& file, std::string& error) {
    PictureRow shot(1);
    return shot.Take(error) && shot.Save(file, error);
}
