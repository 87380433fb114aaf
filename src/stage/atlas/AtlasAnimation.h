#pragma once
#include "engine/Colour.h"
#include "engine/Vec.h"
#include "engine/data/Result.h"
#include <map>
#include <string>
#include <vector>

// Changes a colour channel by channel: times `multiply`, plus `offset`.
struct AnimateColorTransform {
    Colour multiply, offset{0, 0, 0, 0};

    AnimateColorTransform Within(const AnimateColorTransform& outer) const; // this change first, then the outer one
    Colour OfWhite() const; // what white becomes; this tint keeps dark outlines visible
};

// An animation as drawing programs export it for a texture atlas: a main timeline of layers, which show sprites and other symbols
// with timelines of their own. Measured in pixels, y downwards.
struct AtlasAnimation {
    struct Element {
        enum Kind : int { SPRITE, CLIP, LOOP, ONCE, STILL };
        Kind kind = SPRITE;
        std::string name; // of the sprite, or of the symbol
        Matrix place;
        AnimateColorTransform colour;
        int firstFrame = 0;                    // for symbols that aren't clips
        int playedBefore = 0, playedInAll = 0; // frames in which a clip was seen before this key frame; in all key frames
    };
    struct Frame {
        std::string name; // the frame's label; may be empty
        int index = 0, duration = 0;
        std::vector<Element> elements; // the last one is on top
    };
    struct Layer {
        bool isMask = false; // masks aren't drawn
        std::vector<Frame> Frames;
    };
    struct TimeLine {
        std::vector<Layer> LAYERS; // the first one is on top
        int TimelineDuration = 0;
    };
    struct Shown {
        const std::string* sprite;
        Matrix place;
        AnimateColorTransform colour;
    };

    float framerate = 0; // frames a second
    TimeLine MainTimeline;
    Matrix mainMatrix; // placement of the whole animation
    std::map<std::string, TimeLine> symbolTimelines;

    std::vector<Shown> At(int frame) const; // what to draw, from back to front

private:
    struct Gathering {
        std::vector<Shown> shown;
        int depth = 0, visits = 0; // limited, since a symbol may contain itself
    };
    void Gather(const TimeLine& timeline, int played, const Shown& within, Gathering& all) const;
};

// A file uses either long names, such as "ANIMATION", or short ones, such as "AN".
Result ReadAtlasAnimation(std::string_view text, AtlasAnimation& animation);
