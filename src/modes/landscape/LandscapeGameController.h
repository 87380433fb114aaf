#pragma once
#include "battle/GameController.h"

// The battle on a phone that is held sideways. Thumbs play at the edges, and the stage lies between their lanes; the opponent's
// are small, at the same height. Where all of them are depends on the layout that the player has chosen.
class LandscapeGameController : public GameController {
public:
    // Places are shares of half the screen's width, counted from its middle.
    struct Layout {
        std::vector<float> player, opponent; // their lanes
        float stage = 0;                     // its middle
        Vec words;                           // that judge a hit; their height in units
        void Describe(Fields& fields) { fields(FIELD(player))(FIELD(opponent))(FIELD(stage))(FIELD(words)); }
    };
    std::vector<Layout> layouts;                  // by number, from 1 on
    std::vector<Ref<SceneObject>> defaultBoxPos2; // where the opponent's notes appear, by lane
    Ref<SceneObject> tapAreaControl3;             // the lanes of the third layout, which reach over the whole screen

    void Describe(Fields& fields) override;
    void SetUpSides() override;
    void FitCamerasToScreen() override;
    int SideOf(const BoxBaseData& note) const override { return IsOpponentNote(note); }
    std::unique_ptr<TouchReader> MakeTouchReader() override;

    static bool IsOnWholeScreen(); // a finger counts wherever it is
    static bool IsBannerAllowed(); // during the song

private:
    float RowHeight() const; // units from the middle of the screen

    Rect ground; // of the lanes: from the left end of the screen to the right one, from the rows up
};
