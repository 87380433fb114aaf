#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"
#include "stage/atlas/AtlasAnimation.h"

// Plays an animation that was exported for a texture atlas: two texts and a picture.
//     { "animationJson": "atlas/cat/Animation", "spritemapJson": "atlas/cat/spritemap1", "spritemap": "atlas/cat/spritemap1.png"
//     }
// In place of a picture it can have sprites of ours, by the names that the animation knows them by.
class MainAnimation : public Graphic {
public:
    std::string animationJson, spritemapJson, spritemap; // in the content; the last with its ending
    std::vector<Asset<Sprite>> sprites;
    int currentFrame = 0, startFrame = 0, endFrame = 0; // of the main timeline; the last one is played too
    bool isPlaying = true;

    // What is wrong is told, and nothing is seen.
    Result Init(std::string_view animation, std::string_view sprites, Asset<Texture> picture);
    void PlayAnimation(std::string name); // from the frame of this label to the next; else a state of the Animator here or below
    void UpdateTimeline();                // the next frame
    const std::vector<std::string>& FrameLevel() const { return labels; } // in their order

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;
    void Paint(Painter& painter) override;
    Rect LocalBounds() const override;

private:
    struct AnimateSpriteEntry {
        Asset<Sprite> sprite;
        bool rotated = false; // it lies on its side in the picture
    };
    struct Piece {
        const AnimateSpriteEntry* entry;
        Matrix place; // from pixels to the object's units
        Colour colour;
    };
    void Cut(std::string_view spritemap, const Asset<Texture>& picture);
    std::vector<Piece> Pieces() const;

    AtlasAnimation animation;
    std::map<std::string, AnimateSpriteEntry> spriteCache;
    std::map<std::string, int> frameLabels;
    std::vector<std::string> labels;
    double sinceFrame = 0; // seconds
};
