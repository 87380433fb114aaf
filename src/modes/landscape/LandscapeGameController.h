#pragma once
#include "battle/GameController.h"

// The battle on a phone that is held sideways. The player's lanes lie at the edges of the screen, with the stage between them;
// the opponent's lanes are small. Players choose one of several layouts.
class LandscapeGameController : public GameController {
public:
    // Where things are on the screen. Each x is measured from the middle, in halves of the screen's width.
    struct Layout {
        std::vector<float> player, opponent; // x of either side's lanes
        float stage = 0;                     // x of the stage's middle
        Vec words;                           // place of the words that judge hits; y is in units
        void Describe(Fields& fields) { fields(FIELD(player))(FIELD(opponent))(FIELD(stage))(FIELD(words)); }
    };
    std::vector<Layout> layouts;                  // layouts among which players choose; the first one is number 1
    std::vector<Ref<SceneObject>> defaultBoxPos2; // where the opponent's notes appear, by lane
    Ref<SceneObject> tapAreaControl3;             // shown in the third layout, whose lanes cover the whole screen

    void Describe(Fields& fields) override;
    void SetUpSides() override;
    void FitCamerasToScreen() override;
    std::unique_ptr<TouchReader> MakeTouchReader() override;

    static bool IsOnWholeScreen(); // true: touches count everywhere on the screen
    static bool IsBannerAllowed(); // true: a banner may be shown during the song

private:
    void PlaceLanes(const Layout& layout);
    float RowHeight() const; // height of the receptors in units, from the middle of the screen upwards

    Rect laneArea; // part of the screen above the receptors, in units
};
