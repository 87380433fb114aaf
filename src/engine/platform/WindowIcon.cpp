/*
 * Draws a sprite into a square texture, reads the pixels back into a surface and gives that to the
 * window, so Screen has to be open with a renderer.
 */
#include "engine/platform/WindowIcon.h"
#include "engine/draw/Sprite.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL.h>
#include <algorithm>
#include <memory>

void SetWindowIcon(const Sprite& picture) {
    constexpr int SIDE = 128;
    SDL_Renderer* renderer = Screen::Renderer();
    std::unique_ptr<SDL_Texture, void (*)(SDL_Texture*)> canvas(
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_TARGET, SIDE, SIDE), SDL_DestroyTexture);
    std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)> icon(
        SDL_CreateRGBSurfaceWithFormat(0, SIDE, SIDE, 32, SDL_PIXELFORMAT_RGBA32), SDL_FreeSurface);
    if (!canvas || !icon || SDL_SetRenderTarget(renderer, canvas.get()) != 0) return;

    Vec page{float(picture.texture->Width()), float(picture.texture->Height())};
    // The cut is in shares of the texture, and its longer side becomes 128: 200 x 100 pixels
    // shrink to 128 x 64, placed 32 below the top.
    Vec from = picture.cut.low * page, cut = picture.cut.Size() * page, size = cut * (SIDE / std::max(cut.x, cut.y));
    SDL_Rect part{int(from.x), int(from.y), int(cut.x), int(cut.y)};
    SDL_FRect place{(SIDE - size.x) / 2, (SIDE - size.y) / 2, size.x, size.y};
    // Clears to transparent, for the strips that a picture leaves free if it isn't square.
    SDL_SetRenderDrawColor(renderer, 0, 0, 0, 0);
    SDL_RenderClear(renderer);
    SDL_RenderCopyF(renderer, picture.texture->Use(), &part, &place);
    // Reads from the current target, so this must come before the target is set back to the
    // screen.
    bool isRead = SDL_RenderReadPixels(renderer, nullptr, SDL_PIXELFORMAT_RGBA32, icon->pixels, icon->pitch) == 0;
    SDL_SetRenderTarget(renderer, nullptr);
    if (isRead) SDL_SetWindowIcon(Screen::Window(), icon.get());
}
