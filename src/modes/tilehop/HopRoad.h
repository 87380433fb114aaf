#pragma once
#include "engine/PerRun.h"
#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"
#include "modes/tilehop/HopPath.h"
#include "modes/tilehop/LevelGenerator.h"

class Animator;

// Draws the road from behind and above the ball, up to the horizon, where the stage begins.
class HopRoad : public Graphic {
public:
    // ---- given by the scene
    std::vector<Asset<Sprite>> tops, fronts; // faces of platforms, by lane; the last picture is white, for notes of any colour
    std::vector<Asset<Sprite>> lamps;        // lamps beside the road, by theme
    Asset<Sprite> lit, ring;                 // top of a platform that was hit, and the wave that spreads from there
    Asset<Sprite> glow;                      // soft round spot, for the lights at the end and the ball's shadow
    Ref<Animator> ball;

    // ---- the level
    std::vector<Platform> platforms;
    HopPath path;
    float speed = 1; // units that the ball travels in a second
    struct Note {
        Asset<Sprite> picture;
        Colour colour; // the lane's colour; white: the picture stays as drawn
    };
    std::vector<Note> notes; // by lane: the player's chosen notes, shown on the platforms; empty: platforms are plain
    inline static int theme = PerRun(theme, 0); // index in HopLevelConfig::themeColors; changes with each song

    // ---- the present moment
    struct Place {
        float x = 0, y = 0, z = 0; // units to the side, above the road, and ahead of the ball's usual place
    };
    double now = 0; // chart time in seconds
    Place ballAt;
    float light = 0;  // 0 to 1: glow at the end of the road
    float screen = 1; // height of the screen relative to 9:16

    void Describe(Fields& fields) override;
    void Paint(Painter& painter) override;
    Rect LocalBounds() const override;
    void LateUpdate() override;

private:
    struct Look {
        Colour road, night, haze, edge;
    };
    Look Colours() const;
    Vec At(Place place) const;   // where the place is seen on the screen
    float SizeAt(float z) const; // size on the screen of one unit of the road at this distance
    float Ahead(double time) const { return float(time - now) * speed; } // units to the place that the ball reaches then
    void DrawGround();
    void PaintBeats(Painter& painter) const;
    void PaintOutcome(Painter& painter, Platform::State outcome, float x, float z, float since) const;
    void PaintPlatform(Painter& painter, const Platform& platform) const;
    void PaintNote(Painter& painter, const Sprite& note, Place middle, Colour tint) const;
    void PaintShadow(Painter& painter) const;
    void Stand(Painter& painter, const Sprite& sprite, Place foot, float size, bool isMirrored, Colour tint) const;
    void Lay(Painter& painter, const Sprite& sprite, Place middle, Vec half, Colour tint) const;

    std::shared_ptr<Texture> ground; // picture of the empty road
    Vec groundSize;                  // size of the ground's picture in units
    int groundTheme = -1;            // theme in which the ground was drawn; -1: not drawn yet
};
