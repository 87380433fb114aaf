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
        // All but SPRITE are symbols. A clip runs on as long as it is seen, the others begin anew at each key frame.
        enum Kind : int { SPRITE, CLIP, LOOP, ONCE, STILL };
        Kind kind = SPRITE;
        std::string name; // names the sprite or the symbol
        Matrix place;
        AnimateColorTransform colour;
        int firstFrame = 0;   // frame at which the symbol begins; clips ignore this
        int playedBefore = 0; // number of frames in which the clip was seen before this key frame
        int playedInAll = 0;  // number of frames in which the clip is seen in one round of the timeline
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
    struct Shown { // a sprite to draw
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
        int depth = 0;  // how deep the present symbol is nested; limited, since a symbol may contain itself
        int visits = 0; // number of elements that were looked at; limited for the same reason
    };
    void Gather(const TimeLine& timeline, int played, const Shown& within, Gathering& all) const;
};

// A file uses either long names, such as "ANIMATION", or short ones, such as "AN".
Result ReadAtlasAnimation(std::string_view text, AtlasAnimation& animation);
