#include "engine/platform/WindowPlace.h"
#include "engine/Log.h"
#include "engine/data/Settings.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <cmath>
#include <cstdio>
#include <utility>

static constexpr char KEY[] = "WindowPlace";
static constexpr Uint32 FILLING = SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN_DESKTOP;
static constexpr float SHARE = 0.9f; // of the desktop's size; window frames and panels need the rest

static SDL_Rect place;                // the player's place, with the corner of the window's frame
static Uint32 filling;                // the FILLING flags of the window; 0: it doesn't fill the screen
static SDL_Rect turnedFrom, turnedTo; // the player's place before and after the last turn

// ---- on the desktop
static SDL_Rect RoomOn(int screen) { // the desktop without its panels
    SDL_Rect room{0, 0, 1920, 1080};
    SDL_GetDisplayUsableBounds(screen, &room);
    return room;
}

static SDL_Rect InTheMiddle(const SDL_Rect& room, int w, int h) {
    return {room.x + (room.w - w) / 2, room.y + (room.h - h) / 2, w, h};
}

// Moves a window that would hang over an edge to the middle, where its frame fits, too.
static SDL_Rect MovedInto(const SDL_Rect& room, SDL_Rect what) {
    SDL_Rect middle = InTheMiddle(room, what.w, what.h);
    if (what.x < room.x || what.x + what.w > room.x + room.w) what.x = middle.x;
    if (what.y < room.y || what.y + what.h > room.y + room.h) what.y = middle.y;
    return what;
}

// The library's window positions don't include the frame, so its size has to be added.
static SDL_Point FrameCorner(SDL_Window* window) {
    int top = 0, left = 0;
    SDL_GetWindowBordersSize(window, &top, &left, nullptr, nullptr);
    return {left, top};
}

void WindowPlace::Put(SDL_Window* window) {
    SDL_Point frame = FrameCorner(window);
    SDL_SetWindowSize(window, place.w, place.h);
    SDL_SetWindowPosition(window, place.x + frame.x, place.y + frame.y);
}

bool WindowPlace::FillsScreen(SDL_Window* window) { return SDL_GetWindowFlags(window) & FILLING; }

// A desktop enlarges a window before it reports that it fills the screen, so only places that last for a frame count.
bool WindowPlace::Follow(SDL_Window* window) {
    static SDL_Rect last;
    SDL_Rect now;
    SDL_Point frame = FrameCorner(window);
    SDL_GetWindowPosition(window, &now.x, &now.y);
    SDL_GetWindowSize(window, &now.w, &now.h);
    now.x -= frame.x;
    now.y -= frame.y;
    bool hasFilled = std::exchange(filling, SDL_GetWindowFlags(window) & FILLING);
    if (!filling && SDL_RectEquals(&now, &last)) place = now;
    last = now;
    return hasFilled && !filling;
}

// ---- for a scene
bool WindowPlace::IsWide() { return place.w > place.h; }

// The window goes back to its place before the last turn. If the player has moved it since, its middle and its share of the
// screen stay.
SDL_Rect WindowPlace::Turned() {
    if (SDL_RectEquals(&place, &turnedTo)) return turnedFrom;
    SDL_Rect room = RoomOn(SDL_GetRectDisplayIndex(&place));
    float share = std::min(SHARE, std::max(float(place.w) / room.w, float(place.h) / room.h));
    float scale = share * std::min(float(room.w) / place.h, float(room.h) / place.w);
    int w = int(std::lround(place.h * scale)), h = int(std::lround(place.w * scale));
    return MovedInto(room, {place.x + (place.w - w) / 2, place.y + (place.h - h) / 2, w, h});
}

void WindowPlace::Turn(SDL_Window* window) {
    turnedTo = Turned();
    turnedFrom = std::exchange(place, turnedTo);
    Put(window);
}

// ---- from run to run
void WindowPlace::Keep(bool isTurned) {
    SDL_Rect own = isTurned && IsWide() ? Turned() : place;
    Settings::SetText(KEY, Join(own.x, " ", own.y, " ", own.w, " ", own.h, " ", filling));
}

static bool ReadKept() {
    std::string kept = Settings::GetText(KEY);
    return std::sscanf(kept.c_str(), "%d %d %d %d %u", &place.x, &place.y, &place.w, &place.h, &filling) == 5;
}

static void ChoosePlace(int width, int height) {
    constexpr float SHAPE = 9.f / 16; // width to height of a phone
    filling = 0;
    bool isFree = width <= 0 || height <= 0, isKnown = isFree && ReadKept();
    SDL_Rect room = RoomOn(isKnown ? SDL_GetRectDisplayIndex(&place) : 0); // the player may have another screen now
    float tall = SHARE * std::min(float(room.h), room.w / SHAPE);
    if (isKnown && place.w <= room.w && place.h <= room.h)
        place = MovedInto(room, place);
    else
        place = isFree ? InTheMiddle(room, int(tall * SHAPE), int(tall)) : InTheMiddle(room, width, height);
}

SDL_Rect WindowPlace::Choose(int width, int height, Uint32& flags) {
    ChoosePlace(width, height);
    turnedTo = {};
    filling &= FILLING;
    flags |= filling;
    SDL_Rect first = place;
    // In full screen, the first picture needs this size.
    if (filling & SDL_WINDOW_FULLSCREEN) SDL_GetDisplayBounds(SDL_GetRectDisplayIndex(&place), &first);
    return first;
}
