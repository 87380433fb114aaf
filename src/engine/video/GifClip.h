#pragma once
#include "engine/draw/Sprite.h"
#include <functional>

// An animated GIF with all its pictures: it is short, and shown again and again. Can be made on any thread.
struct GifClip {
    struct Picture {
        float begin;          // seconds
        Asset<Sprite> sprite; // cut to what is visible, its pivot in the middle of the GIF; none: nothing is
    };
    enum Problem : int { NONE, NO_GIF, TOO_LARGE };
    // How many pixels of the screen one of the GIF's will take, when what is visible of it has so many.
    using Zoom = std::function<float(Vec size)>;

    std::vector<Picture> pictures; // at least one
    float length = 0;              // seconds of one round
    std::size_t bytes = 0;         // that its pictures take

    // Pictures are no larger than they are shown. More bytes than `most` are refused, and so is what would take long to read.
    static Asset<GifClip> Decode(std::string_view file, const Zoom& zoom, std::size_t most, Problem& problem);
};
