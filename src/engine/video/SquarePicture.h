#pragma once
#include "engine/Colour.h"
#include "engine/draw/Sprite.h"

// A small square picture, made of any picture file, on any thread.
struct SquarePicture {
    int side = 0; // pixels; 0: the file couldn't be read
    Texture::Pixels pixels;

    explicit operator bool() const { return side > 0; }
    Asset<Sprite> ToSprite() const;
    std::string ToJpeg(std::size_t most) const; // most: largest size in bytes; gives "" if the picture can't be made that small

    // Takes the middle of a JPEG, PNG, WebP, BMP or GIF, turned upright. `ground` shows through transparent places. An animation
    // gives its first picture.
    static SquarePicture Read(std::string_view file, int side, Colour ground);
};
