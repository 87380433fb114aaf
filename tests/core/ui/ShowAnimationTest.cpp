/*
 * Runs each kind of show animation there and back and compares place, scale, alpha and angle with
 * a table. An object starts in its waiting state, comes to the state it was made with, and returns
 * on HideAnimation or when it is switched off. ShowAnimation keeps running while game time is
 * stopped, ShowAnimationTranform does not.
 */
#include "core/ui/ShowAnimation.h"
#include "engine/EngineTest.h"
#include "engine/Time.h"
#include "engine/ui/Image.h"

class ShowAnimationTest : public EngineTest {
protected:
    // The component's name is a parameter, so one description serves both classes.
    SceneObject* Make(const char* kind, const char* type) {
        return Spawn(Join(R"({ "at": [20, 5], "scale": 2, "Image": {}, ")", kind, R"(": { "showAnimType": ")", type,
                          R"(", "timeAnim": 1, "maxZoom": 3 } })"));
    }
};

TEST_F(ShowAnimationTest, AnObjectComesFromWhereItWaitsToWhereItWasMade) {
    // The waiting states follow from the description: ZOOM_IN starts at scale 2 * 3 = 6, and the
    // moves start 3000 units away, so from the left x is 20 - 3000 = -2980.
    struct {
        const char* type;
        Vec at, scale;
        float alpha;
    } cases[] = {{"ZOOM_IN", {20, 5}, {6, 6}, 1},
                 {"ZOOM_OUT", {20, 5}, {0, 0}, 1},
                 {"SHAKE", {20, 5}, {2, 2}, 1},
                 {"MOVE_FROM_BOTTOM", {20, -2995}, {2, 2}, 1},
                 {"MOVE_FROM_TOP", {20, 3005}, {2, 2}, 1},
                 {"MOVE_FROM_LEFT", {-2980, 5}, {2, 2}, 1},
                 {"MOVE_FROM_RIGHT", {3020, 5}, {2, 2}, 1},
                 {"FADE", {20, 5}, {2, 2}, 0}};

    Time::scale = 0; // as in a pause
    for (auto& [type, at, scale, alpha] : cases) {
        SceneObject* shown = Make("ShowAnimation", type);
        auto expect = [&](Vec wantedAt, Vec wantedScale, float wantedAlpha) {
            EXPECT_EQ(shown->at, wantedAt) << type;
            EXPECT_EQ(shown->scale, wantedScale) << type;
            EXPECT_EQ(shown->graphic->colour.a, wantedAlpha) << type;
            EXPECT_NEAR(shown->angle, 0, 0.001f) << type;
        };
        expect(at, scale, alpha);
        Step(12);
        expect({20, 5}, {2, 2}, 1);
        shown->Get<ShowAnimation>()->HideAnimation();
        Step(12);
        expect(at, scale, alpha);
        shown->SetActive(false);
        // Switching it on again restarts the way in, and four steps are too few to finish it.
        shown->SetActive(true);
        Step(4);
        shown->SetActive(false); // hidden while it is on its way
        // No step lies between, so switching off has to put the waiting state back at once.
        expect(at, scale, alpha);
    }
}

TEST_F(ShowAnimationTest, ThingsOfTheStageStandStillWithTheGame) {
    SceneObject* shown = Make("ShowAnimationTranform", "MOVE_FROM_LEFT");
    Time::scale = 0;
    Step(5);
    EXPECT_EQ(shown->at.x, -2980);
    Time::scale = 1;
    Step(12);
    EXPECT_EQ(shown->at.x, 20);
}
