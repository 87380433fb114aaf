/*
 * Runs tweens on one SceneObject in small steps and compares its values and end calls with numbers
 * worked out by hand. A test starts tweens on o, moves the game on with Step, then reads o and the
 * counter ended. Step() moves 0.1 s, so results follow from counting steps.
 */
#include "engine/Tween.h"
#include "engine/EngineTest.h"
#include "engine/Time.h"

class TweenTest : public EngineTest {
protected:
    SceneObject* o = new SceneObject("o", Scenes::Root());
    int ended = 0;
};

TEST_F(TweenTest, MovesFromWhereTheValueIsAndEndsExactly) {
    o->at = {3, 3};
    MoveY(o, 53, 1).With(Ease::LINEAR).OnEnd([this] { ended++; });
    o->at.y = 13; // the tween begins at the value that it finds in its first step
    Step();
    // A tenth of the way from 13 to 53 is 4, which gives 17; a start read at the call, 3, would
    // give 8.
    EXPECT_NEAR(o->at.y, 17, 0.001f);
    Step(9);
    EXPECT_EQ(o->at, (Vec{3, 53}));
    EXPECT_EQ(ended, 1);

    MoveTo(o, {1, 2}, 0).OnEnd([this] { ended++; }); // applies and ends inside the call
    EXPECT_EQ(o->at, (Vec{1, 2}));
    EXPECT_EQ(ended, 2);
}

TEST_F(TweenTest, WaitsLoopsAndStandsStillWithTheGame) {
    MoveX(o, 10, 0.2f).With(Ease::LINEAR).After(0.2f).Loops(3, true).OnEnd([this] { ended++; });
    std::string xs;
    for (int i = 0; i < 9; i++) Step(), xs += Join(std::lround(o->at.x), " ");
    // The wait is spent once, not before each loop. The rounds then run up, back and up in two
    // steps each, so x ends at 10.
    EXPECT_EQ(xs, "0 0 5 10 5 0 5 10 10 ");
    EXPECT_EQ(ended, 1);

    Time::scale = 0;
    MoveX(o, 0, 0.2f);
    MoveY(o, 7, 0.2f).InRealTime();
    Step(4);
    Time::scale = 1;
    EXPECT_EQ(o->at, (Vec{10, 7}));
}

TEST_F(TweenTest, IsKilledByTargetOrIdAndGoesWithItsTarget) {
    auto* id = new SceneObject("id", Scenes::Root());
    MoveX(o, 10, 1).OnEnd([this] { ended++; });
    MoveY(o, 10, 1).Id(id).OnEnd([this] { ended++; });
    KillTweens(id);
    Step();
    EXPECT_EQ(o->at.y, 0);
    // With true the tween jumps to its end and calls OnEnd; the one killed by id left y at 0 and
    // called nothing.
    KillTweens(o, true);
    EXPECT_EQ(o->at.x, 10);
    EXPECT_EQ(ended, 1);
    CallAfter(o, 0.1f, [this] { ended++; });
    o->DestroyNow();
    Step(3);
    EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, SequencesKeepTheirOrderAndRepeat) {
    std::string calls;
    auto say = [&](char what) { return [&calls, what] { calls += what; }; };
    Sequence(o)
        .Then(MoveX(o, 1, 0.1f).OnEnd(say('a')))
        .Pause(0.1f)
        .Then(MoveX(o, 2, 0.1f).OnEnd(say('b')))
        .Then(CallAfter(o, 0, say('c')))
        .Loops(2);
    Step(2);
    EXPECT_EQ(calls, "a");
    EXPECT_EQ(o->at, (Vec{1, 0}));
    Step();
    EXPECT_EQ(o->at, (Vec{2, 0}));
    Step(4);
    EXPECT_EQ(calls, "abcabc");

    o->at = {};
    // A round takes 0.35 s and so ends between the steps at 0.3 s and 0.4 s; the second round is
    // still in its pause.
    Sequence(o).Pause(0.25f).Then(MoveX(o, 8, 0.1f).OnEnd(say('d'))).Loops(-1);
    Step(4); // the first round has ended between two frames
    EXPECT_EQ(calls, "abcabcd");
}

TEST_F(TweenTest, SwingsComeBackToWhereTheyBegan) {
    o->scale = {1, 1};
    Punch(o, o->scale, {0.5f, 0.5f}, 0.5f);
    Shake(o, o->at, {2, 2}, 0.5f);
    float away = 0;
    for (int i = 0; i < 50; i++) {
        // Steps of 0.011 s never land on 0.5 s, so the end must be exact without a frame at that
        // moment.
        Step(1, 0.011);
        away = std::max(away, o->at.Length());
    }
    EXPECT_GT(away, 0.5f);
    EXPECT_EQ(o->scale, (Vec{1, 1}));
    EXPECT_EQ(o->at, Vec{});
}

TEST(Ease, BeginsAtNoneAndEndsAtAll) {
    // An ease placed behind IN_OUT_BOUNCE would go untested.
    for (int i = 0; i <= int(Ease::IN_OUT_BOUNCE); i++) {
        EXPECT_NEAR(Eased(Ease(i), 0), 0, 1e-4f) << NameOf(Ease(i));
        EXPECT_NEAR(Eased(Ease(i), 1), 1, 1e-4f) << NameOf(Ease(i));
    }
    EXPECT_LT(Eased(Ease::IN_QUAD, 0.5f), 0.5f);
    EXPECT_GT(Eased(Ease::OUT_BACK, 0.8f), 1);
    EXPECT_EQ(EaseByName("OutQuad"), Ease::OUT_QUAD);
    EXPECT_EQ(EaseByName("InOutBounce"), Ease::IN_OUT_BOUNCE);
    EXPECT_EQ(EaseByName("OutExpo"), Ease::OUT_EXPO);
    EXPECT_EQ(EaseByName("Out"), Ease::LINEAR);
    EXPECT_NE(Log::LastLines().back().text.find("\"Out\""), std::string::npos) << "a mistyped ease is named";
}
