/*
 * Copies one picture after another from the renderer into a wide surface, left to right, and
 * writes that as a PNG.
 */
#include "engine/platform/PictureRow.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

PictureRow::PictureRow(int count)
    : count(count), width(Screen::Width()), height(Screen::Height()),
      pixels(SDL_CreateRGBSurfaceWithFormat(0, width * count, height, 24, SDL_PIXELFORMAT_RGB24), SDL_FreeSurface) {}

bool PictureRow::Take(std::string& error) {
    SDL_Rect screen{0, 0, width, height};
    // A pixel takes three bytes: with taken at 2 and a width of 720, the copy starts 4320 bytes
    // into each row.
    if (pixels && SDL_RenderReadPixels(Screen::Renderer(), &screen, SDL_PIXELFORMAT_RGB24,
                                       static_cast<Uint8*>(pixels->pixels) + taken * width * 3, pixels->pitch) == 0) {
        taken++;
        return true;
    }
    error = SDL_GetError();
    return false;
}

bool PictureRow::Save(const std::string& file, std::string& error) const {
    if (IMG_SavePNG(pixels.get(), file.c_str()) == 0) return true;
    error = SDL_GetError();
    return false;
}
