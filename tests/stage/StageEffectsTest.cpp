#include "engine/EngineTest.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "stage/ColliderDetector.h"
#include "stage/ECCameraShake.h"
#include "stage/GameCounter.h"
#include "stage/HealthBarAnimation.h"
#include "stage/LogicTrigger.h"
#include "stage/SceneObjectAnimation.h"

class StageEffectsTest : public EngineTest {
protected:
    void Listen(SceneObject* stage) {
        auto* trigger = stage->GetBelow<LogicTrigger>();
        trigger->OnTrigger.Add(trigger, [this] { fired++; });
    }
    int Fired() { return std::exchange(fired, 0); }
    int fired = 0;
};

TEST_F(StageEffectsTest, AClipTurnsAThingSoManyTimes) {
    SceneObject* fan = Spawn(R"({ "SceneObjectAnimation": { "logicTrigger": "." }, "LogicTrigger": {} })");
    Listen(fan);
    fan->Get<SceneObjectAnimation>()->RotateObject("0, 0,90:0.5:2");
    Step(3);
    EXPECT_GT(fan->angle, 45);
    Step(7);
    EXPECT_FLOAT_EQ(fan->angle, 90);
    EXPECT_EQ(Fired(), 2);
    fan->Get<SceneObjectAnimation>()->RotateObjectByValue("0,0,45:0:1");
    EXPECT_FLOAT_EQ(fan->angle, 135);
    fan->Get<SceneObjectAnimation>()->RotateObject("0,0,zero:1:1");
    fan->Get<SceneObjectAnimation>()->RotateObject("9");
    Step(3);
    EXPECT_FLOAT_EQ(fan->angle, 135);
}

TEST_F(StageEffectsTest, ACounterSetsOffWhatIsDueEachTime) {
    SceneObject* stage =
        Spawn(R"({ "LogicTrigger": {}, "children": [{ "name": "Text", "Text": {} }, { "name": "Bar", "Image": {} }],
        "GameCounter": { "currentCount": 1, "maxCount": 8, "counterText": "Text", "progressBar": "Bar", "prefixCounterText": "x",
            "listEvents": [{ "countMin": 3, "countMax": 5, "trigger": "." }] } })");
    Listen(stage);
    auto* counter = stage->Get<GameCounter>();
    std::string when;
    for (int i = 0; i < 6; i++) counter->Count(1), when += Join(Fired());
    EXPECT_EQ(when, "011100");
    EXPECT_EQ(counter->counterText->text, "x7");
    EXPECT_FLOAT_EQ(counter->progressBar->fillAmount, 7 / 8.f);
}

TEST_F(StageEffectsTest, DetectorsNoticeEachNewTouch) {
    SceneObject* stage = Spawn(R"({ "children": [
        { "name": "Ball", "at": [-3, 0], "size": [1, 1], "ColliderDetector": { "myID": "ball" } },
        { "name": "Drum", "size": [2, 2], "ColliderDetector": { "otherIDs": "ball", "triggers": "." }, "LogicTrigger": {} },
        { "name": "Wall", "size": [2, 2], "ColliderDetector": { "myID": "wall" } }] })");
    Listen(stage);
    SceneObject* ball = stage->Find("Ball");
    std::string touches;
    for (float x : {-2.f, -1.f, 0.f, 2.f, 1.f}) {
        ball->at.x = x;
        Step();
        touches += Join(Fired());
    }
    EXPECT_EQ(touches, "01001");
}

TEST_F(StageEffectsTest, AnImpactShakesTheStageAndHealthMovesAPicture) {
    Write("Sun.anim", R"({ "states": { "Rise": { "length": 2, "parts": { "Disc": { "y": [[0, 0], [2, 4]] } } } } })");
    SceneObject* stage = Spawn(R"({ "at": [1, 2], "ECCameraShake": {}, "Animator": { "controller": "Sun" },
        "HealthBarAnimation": { "animator": ".", "animationName": "Rise", "runWhenIncrease": false }, "children": [{ "name": "Disc" }] })");
    Step(3);
    EXPECT_EQ(stage->at, (Vec{1, 2}));
    Spawn(R"({ "ECCameraShakeCaller": { "ProjectileShakeDuration": 0.5, "ProjectileShakeAmount": 0.5 } })");
    Step(2);
    EXPECT_NE(stage->at, (Vec{1, 2}));
    Step(5);
    EXPECT_EQ(stage->at, (Vec{1, 2}));

    auto* sun = stage->Get<HealthBarAnimation>();
    for (float health : {1.f, 0.5f, 0.75f}) {
        sun->OnGameValueChange(health);
        Step(2);
        EXPECT_NEAR(stage->Find("Disc")->at.y, health == 1 ? 4 : 2, 0.01f) << health;
    }
    EXPECT_EQ(errors, "");
}
