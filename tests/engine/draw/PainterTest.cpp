/*
 * Draws one scene twice, through OpenGL ES and through SDL's software renderer, and compares the
 * two pictures byte by byte. Draw opens a hidden screen for the driver it is given and closes it
 * again, so the two runs share nothing but SDL's hint.
 */
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/platform/Screen.h"
#include <SDL2/SDL.h>
#include <gtest/gtest.h>

// A picture of what lies far beyond the window, upright, mirrored, turned, slanted and narrowing, as a card or the library draws
// it.
static std::vector<std::uint8_t> Draw(const char* driver) {
    constexpr int WIDTH = 360, HEIGHT = 640;
    // The hint counts when a renderer is created, so it must be set before the screen opens.
    SDL_SetHintWithPriority(SDL_HINT_RENDER_DRIVER, driver, SDL_HINT_OVERRIDE);
    std::string error;
    if (!Screen::Open(Screen::HIDDEN, WIDTH, HEIGHT, error)) ADD_FAILURE() << error;
    EXPECT_EQ(Screen::HasCard(), std::string_view(driver) != "software");

    constexpr int SIDE = 64;
    Texture::Pixels pixels; // another colour in each corner, and half of it clear
    for (int y = 0; y < SIDE; y++)
        for (int x = 0; x < SIDE; x++)
            for (int part : {x * 2, y * 2, 64, (x + y) % 64 < 32 ? 255 : 128}) pixels.push_back(std::uint8_t(part));
    Texture texture(SIDE, SIDE, pixels);

    SDL_SetRenderDrawColor(Screen::Renderer(), 0, 0, 0, 255);
    SDL_RenderClear(Screen::Renderer());
    Painter painter;
    painter.Begin({WIDTH, HEIGHT});
    // The quad is one unit wide around its origin, so the scale of a place is its size in pixels,
    // and a negative one mirrors it.
    Rect whole{{0, 0}, {1, 1}}, middle{{-0.5f, -0.5f}, {0.5f, 0.5f}};
    for (const Matrix& place :
         {Placed({180, 100}, 0, {90'000, -400}), Placed({180, 320}, 0, {-2000, -200}), Placed({90, 500}, 90, {120, 150}),
          Placed({-3000, 300}, 30, {8000, 3000}), Placed({270, 500}, 20, {100, -90}), Placed({1e6f, 1e6f}, 45, {3e6f, 1e-3f})}) {
        painter.SetPlace(place);
        painter.Quad(texture, middle, whole, {1, 0.8f, 1, 0.7f});
    }
    painter.SetPlace({});
    painter.FreeQuad(texture, {{{10, 590}, {350, 560}, {250, 330}, {90, 350}}}, whole, {0.8f, 1, 1, 0.9f});
    painter.Fill({{-50'000, 600}, {50'000, 620}}, {0.2f, 1, 0.2f, 0.5f});
    // The painter must finish before the pixels are read back.
    painter.Finish();
    std::vector<std::uint8_t> picture(WIDTH * HEIGHT * 4);
    SDL_RenderReadPixels(Screen::Renderer(), nullptr, SDL_PIXELFORMAT_RGBA32, picture.data(), WIDTH * 4);
    Screen::Close();
    SDL_ResetHint(SDL_HINT_RENDER_DRIVER);
    return picture;
}

TEST(Painter, DrawsAlikeWithoutAGraphicsCard) {
    auto card = Draw("opengles2"), library = Draw("software");
    long different = 0, light = 0;
    for (std::size_t i = 0; i < card.size(); i++) {
        // Small differences at edges and in rounding are allowed: up to 24 of 255 in a byte, and
        // more than that in fewer than a fiftieth of the bytes.
        different += std::abs(card[i] - library[i]) > 24;
        light += card[i] > 24 && i % 4 != 3;
    }
    // Two black pictures would be alike too, so a quarter of the bytes must be lit, with alpha,
    // the fourth byte of a pixel, left out.
    EXPECT_GT(light, long(card.size()) / 4);
    EXPECT_LT(different, long(card.size()) / 50);
}
