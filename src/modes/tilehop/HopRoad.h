#pragma once
#include "engine/PerRun.h"
#include "engine/draw/Graphic.h"
#include "engine/draw/Sprite.h"
#include "modes/tilehop/HopPath.h"
#include "modes/tilehop/LevelGenerator.h"

class Animator;

// The road as it is seen from above and behind the ball, up to the horizon, where the stage begins. All lies where the song's
// time puts it. Nothing turns, so whatever lies across the road is level on the screen.
class HopRoad : public Graphic {
public:
    // ---- given by the scene
    std::vector<Asset<Sprite>> tops, fronts; // of platforms, by the lane of their note, and white ones for any colour
    std::vector<Asset<Sprite>> lamps;        // beside the road, by theme
    Asset<Sprite> lit, ring, glow;
    Ref<Animator> ball;

    // ---- the level
    std::vector<Platform> platforms;
    HopPath path;
    float speed = 1; // units of the road a second
    struct Note {
        Asset<Sprite> picture;
        Colour colour; // of its lane; white: as drawn
    };
    std::vector<Note> notes;                    // by lane, the player's own, which lie on the platforms; none: these are plain
    inline static int theme = PerRun(theme, 0); // each level takes another one than the last

    // ---- the moment
    struct Place {
        float x = 0, y = 0, z = 0; // to the side, above the road, and ahead of where the ball usually is
    };
    double now = 0; // of the chart
    Place ballAt;
    float light = 0;  // 0 to 1, at the end of the road
    float screen = 1; // its height, against 9:16

    void Describe(Fields& fields) override;
    void Paint(Painter& painter) override;
    Rect LocalBounds() const override;
    void LateUpdate() override;

private:
    struct Look {
        Colour road, night, haze, edge;
    };
    Look Colours() const;
    Vec At(Place place) const;
    float SizeAt(float z) const; // of a unit of the road
    float Ahead(double time) const { return float(time - now) * speed; }
    void DrawGround();
    void PaintBeats(Painter& painter) const;
    void PaintPlatform(Painter& painter, const Platform& platform) const;
    void PaintNote(Painter& painter, const Sprite& note, Place middle, Colour tint) const;
    void PaintShadow(Painter& painter) const;
    void Stand(Painter& painter, const Sprite& sprite, Place foot, float size, bool isMirrored, Colour tint) const;
    void Lay(Painter& painter, const Sprite& sprite, Place middle, Vec half, Colour tint) const;

    std::shared_ptr<Texture> ground;
    Vec groundSize; // units
    int groundTheme = -1;
};
