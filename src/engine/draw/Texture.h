#pragma once
#include "engine/Asset.h"
#include "engine/Vec.h"
#include <cstdint>
#include <vector>

struct SDL_Texture;

// A picture that quads are cut from. It can be made on any thread; the graphics card gets it when it is first drawn.
class Texture {
public:
    using Pixels = std::vector<std::uint8_t>; // red, green, blue, alpha, row by row from the top; colours multiplied by alpha

    Texture(int width, int height, Pixels pixels);
    ~Texture();
    int Width() const { return width; }
    int Height() const { return height; }
    void Change(int x, int y, int width, int height, const Pixels& part);
    SDL_Texture* Use() const; // main thread

    static std::shared_ptr<Texture> Read(const std::string& file, std::string& error); // PNG or JPEG, any path
    static void FreeUnused(); // on the card; main thread

    bool hasWhiteCorner = false; // 4 x 4 pixels at the upper left, for plain areas

private:
    int width, height;
    mutable Pixels pixels; // empty once the card has them
    mutable SDL_Texture* onCard = nullptr;
};
