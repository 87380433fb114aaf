#pragma once
#include "engine/draw/Sprite.h"
#include <functional>

// An animated GIF with all its pictures in memory, since it is short and shown again and again. Any thread can decode one.
struct GifClip {
    struct Picture {
        float begin;          // seconds
        Asset<Sprite> sprite; // the visible area only, with the pivot in the middle of the whole GIF. Null: nothing is visible
    };
    enum Problem : int { NONE, NO_GIF, TOO_LARGE };
    // Gives the size of a GIF pixel on the screen, in pixels, for a GIF whose visible area has this size.
    using Zoom = std::function<float(Vec size)>;

    std::vector<Picture> pictures; // at least one
    float length = 0;              // seconds of one round
    std::size_t bytes = 0;         // memory of all pictures

    // Decodes the pictures as large as they are shown. A GIF that needs more than `most` bytes, or long to read, is TOO_LARGE.
    static Asset<GifClip> Decode(std::string_view file, const Zoom& zoom, std::size_t most, Problem& problem);
};
