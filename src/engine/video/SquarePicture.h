#pragma once
#include "engine/Colour.h"
#include "engine/draw/Sprite.h"

// A picture that comes from anywhere, made into a small square one. For work beside the game.
struct SquarePicture {
    int side = 0; // pixels; 0: the file can't be read
    Texture::Pixels pixels;

    explicit operator bool() const { return side > 0; }
    Asset<Sprite> ToSprite() const;
    std::string ToJpeg(std::size_t most) const; // bytes

    // The middle of a JPEG, PNG, WebP, BMP or GIF, upright. What is transparent there shows the ground. Of moving pictures the
    // first.
    static SquarePicture Read(std::string_view file, int side, Colour ground);
};
