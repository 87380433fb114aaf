#pragma once
#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"
#include "stage/atlas/AtlasAnimation.h"

// Plays an animation that was exported for a texture atlas: two texts and a picture. In place of the picture, `sprites` can have
// drawings that are named like the sprites of the animation.
//     { "animationJson": "atlas/cat/Animation", "spritemapJson": "atlas/cat/map", "spritemap": "atlas/cat/map.png" }
class MainAnimation : public Graphic {
public:
    std::string animationJson, spritemapJson, spritemap; // paths in the content; only the last with its file ending
    std::vector<Asset<Sprite>> sprites;
    int currentFrame = 0, startFrame = 0, endFrame = 0; // frames of the main timeline; endFrame is played, too
    bool isPlaying = true;

    // Returns what is wrong with the animation; then nothing is drawn.
    Result Init(std::string_view animation, std::string_view sprites, Asset<Texture> picture);
    // Plays from the frame with this label to the next label, or else a state of the Animator on or below the object.
    void PlayAnimation(std::string name);
    void UpdateTimeline();                                                // goes on to the next frame
    const std::vector<std::string>& FrameLevel() const { return labels; } // the main timeline's labels, in order

    void Describe(Fields& fields) override;
    void Wake() override;
    void Update() override;
    void Paint(Painter& painter) override;
    Rect LocalBounds() const override;

private:
    struct AnimateSpriteEntry {
        Asset<Sprite> sprite;
        bool rotated = false; // the sprite lies on its side in the picture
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
    double sinceFrame = 0; // seconds that the present frame has been seen
};
