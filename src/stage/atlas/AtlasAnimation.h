#pragma once
#include "engine/Colour.h"
#include "engine/Vec.h"
#include "engine/data/Result.h"
#include <map>
#include <string>
#include <vector>

// How a colour is changed: times one, plus the other, channel by channel.
struct AnimateColorTransform {
    Colour multiply, offset{0, 0, 0, 0};

    AnimateColorTransform Within(const AnimateColorTransform& outer) const; // own first, then the outer one
    Colour OfWhite() const; // what white becomes: a tint that dark outlines stay visible under
};

// An animation as drawing programs export it for a texture atlas: a main timeline of layers, which show sprites and other symbols
// with timelines of their own. Measured in pixels, y downwards.
struct AtlasAnimation {
    struct Element {
        enum Kind : int { SPRITE, CLIP, LOOP, ONCE, STILL };
        Kind kind = SPRITE;
        std::string name; // of the sprite or the symbol
        Matrix place;
        AnimateColorTransform colour;
        int firstFrame = 0;                    // of a symbol that isn't a clip
        int playedBefore = 0, playedInAll = 0; // frames that a clip was seen in key frames before, and in all of them
    };
    struct Frame {
        std::string name; // its label; may be empty
        int index = 0, duration = 0;
        std::vector<Element> elements; // the last one is on top
    };
    struct Layer {
        bool isMask = false; // it is not seen itself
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
    Matrix mainMatrix; // of the whole on its stage
    std::map<std::string, TimeLine> symbolTimelines;

    std::vector<Shown> At(int frame) const; // from behind to the front

private:
    struct Gathering {
        std::vector<Shown> shown;
        int depth = 0, visits = 0; // a symbol may hold itself
    };
    void Gather(const TimeLine& timeline, int played, const Shown& within, Gathering& all) const;
};

// Its names are all long, "ANIMATION", or all short, "AN".
Result ReadAtlasAnimation(std::string_view text, AtlasAnimation& animation);
