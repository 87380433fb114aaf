/*
 * Runs the visual effects of a stage in small spawned scenes and checks positions, angles,
 * pictures and triggers after a number of frames. Each test spawns its objects from JSON, moves
 * time on with Step, whose frames last 0.1 seconds unless told otherwise, and reads the result
 * from the objects. MovedBattle stands in for the running battle: the fixture puts it into
 * GameStatic::gameController before a test begins, and the tests change its health or shift its
 * stage. Triggers are counted through Listen and Fired.
 */
#include "core/GameStatic.h"
#include "engine/EngineTest.h"
#include "engine/draw/Animator.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/draw/Text.h"
#include "engine/ui/Image.h"
#include "stage/BPMTick.h"
#include "stage/IStageBattle.h"
#include "stage/cosmetics/TouchEffect.h"
#include "stage/events/GameCounter.h"
#include "stage/scenery/ImageAnimate.h"
#include "stage/scenery/SceneObjectAnimation.h"
#include "stage/scenery/SceneryMotion.h"
#include "stage/triggers/LogicTrigger.h"
#include <algorithm>
#include <set>

// A battle whose view and health the test moves.
class MovedBattle : public BPMTick, public IStageBattle {
public:
    bool IsPlaying() const override { return true; }

    const BPMTick& SongClock() const override { return *this; }

    void HandleEvent(NoteEventItem&) override {}

    // The battle's own object is the root of the scene, so the stage and the lanes are found by
    // name among what lies below it.
    Ref<SceneObject> Background() const override { return object->Find("Stage"); }

    Ref<SceneObject> Receptor(int lane) const override { return object->Find(Join("Lane", lane)); }

    float ShownHealth() const override { return health; }

    float health = -1;
};

COMPONENT(MovedBattle, BPMTick, IStageBattle);

class StageEffectsTest : public EngineTest {
protected:
    // The names matter: Background looks for "Stage" and Receptor(2) for "Lane2", the one lane
    // that exists here. Hills, Cloud and Ball serve the scenery test.
    StageEffectsTest() {
        GameStatic::gameController = battle = Spawn(R"({ "MovedBattle": {}, "children": [{ "name": "Lane2", "at": [3, 9] },
            { "name": "Stage", "children": [
                { "name": "Hills", "ParallaxBackground": { "parallaxEffectMultiplier": -0.75 } },
                { "name": "Cloud", "at": [99, 5], "MovingLoop": {} },
                { "name": "Ball", "at": [0, 1], "MoveToLane": { "timeMove": 1 } }] }] })")
                                                  ->Get<MovedBattle>();
    }

    // Takes the first trigger on the object or below it, so the same call serves a fan that has
    // its own trigger and a stage whose drum has one.
    void Listen(SceneObject* stage) {
        auto* trigger = stage->GetBelow<LogicTrigger>();
        trigger->OnTrigger.Add(trigger, [this] { fired++; });
    }

    // Reading the count also sets it back to 0, so each call tells only what went off since the
    // last one.
    int Fired() { return std::exchange(fired, 0); }

    int fired = 0;
    MovedBattle* battle;
};

TEST_F(StageEffectsTest, AClipTurnsAThingSoManyTimes) {
    SceneObject* fan = Spawn(R"({ "SceneObjectAnimation": { "logicTrigger": "." }, "LogicTrigger": {} })");
    Listen(fan);
    // The text gives three angles, the seconds of one turn and the number of turns. After 0.3 of
    // 0.5 seconds the fan is past 45 degrees; after a whole second both turns are done. The second
    // ends at 90 again, not at 180, and the trigger goes off once a turn.
    fan->Get<SceneObjectAnimation>()->RotateObject("0, 0,90:0.5:2");
    Step(3);
    EXPECT_GT(fan->angle, 45);
    Step(7);
    EXPECT_FLOAT_EQ(fan->angle, 90);
    EXPECT_EQ(Fired(), 2);
    // This one adds to the present angle, 90 + 45 = 135, and with a duration of 0 it is done at
    // once.
    fan->Get<SceneObjectAnimation>()->RotateObjectByValue("0,0,45:0:1");
    EXPECT_FLOAT_EQ(fan->angle, 135);
    // Neither text can be read, the first for a word in place of a number, the second for its
    // missing angles, so the fan keeps its 135 degrees.
    fan->Get<SceneObjectAnimation>()->RotateObject("0,0,zero:1:1");
    fan->Get<SceneObjectAnimation>()->RotateObject("90:1:1");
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
    // The count runs from 2 to 7 and each digit is one call. The event goes off at 3, 4 and 5, so
    // both countMin and countMax belong to its range.
    for (int i = 0; i < 6; i++) counter->Count(1), when += Join(Fired());
    EXPECT_EQ(when, "011100");
    EXPECT_EQ(counter->counterText->text, "x7");
    EXPECT_FLOAT_EQ(counter->progressBar->fillAmount, 7 / 8.f);
}

TEST_F(StageEffectsTest, DetectorsNoticeEachNewTouch) {
    // Label bears the ID the drum looks for and lies on it from the start, yet sets off nothing,
    // since it is a UIColliderDetector. Wall lies there too, but with another ID.
    SceneObject* stage = Spawn(R"({ "children": [
        { "name": "Ball", "at": [-3, 0], "SpriteRenderer": {}, "ColliderDetector": { "myID": "ball" } },
        { "name": "Drum", "size": [2, 2], "ColliderDetector": { "otherIDs": "ball", "triggers": "." }, "LogicTrigger": {} },
        { "name": "Label", "size": [2, 2], "UIColliderDetector": { "myID": "ball" } },
        { "name": "Wall", "size": [2, 2], "ColliderDetector": { "myID": "wall" } }] })");
    Listen(stage);
    SceneObject* ball = stage->Find("Ball"); // this object is as large as its picture
    ball->Get<SpriteRenderer>()->sprite = std::make_shared<Sprite>(Sprite{nullptr, {}, {100, 100}, {50, 50}, {}, {}, {}});
    std::string touches;
    // The drum reaches from -1 to 1. The ball enters it at -1, is still inside at 0 and does not
    // count again, leaves at 2 and enters anew at 1.
    for (float x : {-2.f, -1.f, 0.f, 2.f, 1.f}) {
        ball->at.x = x;
        Step();
        touches += Join(Fired());
    }
    EXPECT_EQ(touches, "01001");
}

TEST_F(StageEffectsTest, AnImpactShakesTheStageAndIsSoonGone) {
    SceneObject* stage = Spawn(R"({ "at": [1, 2], "ECCameraShake": {} })");
    SceneObject* other = Spawn(R"({ "at": [3, 4], "ECCameraShake": {} })");
    Step(8);
    EXPECT_EQ(stage->at, (Vec{1, 2}));
    // A Ref turns false once its object is destroyed, which a plain pointer could not show.
    Ref<SceneObject> impact = Spawn(
        R"({ "ECCameraShakeCaller": { "ProjectileShakeDuration": 0.5, "ProjectileShakeAmount": 0.5 },
            "ECdestroyMe": { "deathtimer": 0.5 } })");
    Step(2);
    EXPECT_NE(stage->at, (Vec{1, 2}));
    EXPECT_LE((stage->at - Vec{1, 2}).Length(), 0.5f);
    EXPECT_TRUE(impact);
    // That makes 0.7 seconds, past both the shake and the life of the impact. The stage must be
    // back at exactly its old place, and the second shaker must not have moved at all.
    Step(5);
    EXPECT_EQ(stage->at, (Vec{1, 2}));
    EXPECT_EQ(other->at, (Vec{3, 4}));
    EXPECT_FALSE(impact);
}

TEST_F(StageEffectsTest, HealthIsAMomentOfAnAnimation) {
    Write("Sun.anim", R"({ "states": { "Rise": { "length": 2, "parts": { "Disc": { "y": [[0, 0], [2, 4]] } } } } })");
    SceneObject* stage = Spawn(R"({ "Animator": { "controller": "Sun" }, "children": [{ "name": "Disc" }],
        "HealthBarAnimation": { "animator": ".", "animationName": "Rise", "runWhenIncrease": false } })");
    // Health picks the moment of the clip: 0.5 of 2 seconds is second 1, where the disc is at 2.
    // With runWhenIncrease off, the rise to 0.75 is not followed and the disc stays at 2 instead
    // of going to 3; the first value is taken in any case.
    for (float health : {1.f, 0.5f, 0.75f}) {
        battle->health = health;
        Step(2);
        EXPECT_NEAR(stage->Find("Disc")->at.y, health == 1 ? 4 : 2, 0.01f) << health;
    }
    EXPECT_EQ(errors, "");
}

TEST_F(StageEffectsTest, SceneryMovesWithTheViewOrAcrossIt) {
    SceneObject* stage = battle->object->Find("Stage");
    SceneObject *hills = stage->Find("Hills"), *cloud = stage->Find("Cloud"), *ball = stage->Find("Ball");
    Step();
    for (float x : {1.f, 2.f, -1.f}) {
        stage->at.x = x;
        Step();
        // The hills go along with the stage and back by 0.75 of its way: at x = 2 that is 2 - 1.5
        // = 0.5.
        EXPECT_NEAR(hills->WorldAt().x, x * 0.25f, 1e-5);
    }
    float left = 0, right = 0;
    // The cloud was placed at 99 but must be within its loop by now. Its bounds of -3 and 3 hold
    // in the world, though the stage itself stands at -1.
    for (int i = 0; i < 40; i++) {
        Step();
        left = std::min(left, cloud->WorldAt().x);
        right = std::max(right, cloud->WorldAt().x);
    }
    EXPECT_NEAR(left, -3, 0.05f);
    EXPECT_NEAR(right, 3, 0.05f);
    EXPECT_FLOAT_EQ(cloud->WorldAt().y, 5);

    // The ball starts at -1, where the stage now is, and lane 2 lies at 3, so the middle is 1.
    // Only x is taken from the lane: the ball keeps its height of 1 and not the 9 of the lane.
    ball->Get<MoveToLane>()->MoveToLaneX(2);
    Step(5);
    EXPECT_NEAR(ball->WorldAt().x, 1, 1e-5) << "the ball has half of the way behind it, without easing";
    Step(10);
    EXPECT_EQ(ball->WorldAt(), (Vec{3, 1}));
    EXPECT_EQ(errors, "");
}

TEST_F(StageEffectsTest, PicturesFollowOneAnother) {
    SceneObject* sign = Spawn(R"({ "Image": {}, "ImageAnimate": { "timeChange": 0.1, "isLoop": false } })");
    auto* pictures = sign->Get<ImageAnimate>();
    auto made = [](int count) {
        ImageAnimate::Sprites sprites;
        while (count-- > 0) sprites.push_back(std::make_shared<Sprite>());
        return sprites;
    };
    auto usual = made(4), pressed = made(2);
    pictures->dataList = {{"press", pressed}};
    // Notes the place in the list of the picture shown, then lets a frame pass that is slightly
    // longer than timeChange, so that rounding cannot hold back a change. A picture from another
    // list would show up as the length of this one.
    auto seen = [&](const ImageAnimate::Sprites& list, int frames) {
        std::string places;
        for (; frames > 0; frames--) {
            places += Join(std::ranges::find(list, sign->Get<Image>()->sprite) - list.begin());
            Step(1, 0.101);
        }
        return places;
    };
    pictures->UpdateSpriteList(usual);
    EXPECT_EQ(seen(usual, 7), "0012333");
    pictures->Play("press");
    EXPECT_EQ(seen(pressed, 4), "0011");
    pictures->isLoop = true;
    // An unknown name brings back the usual list, which now starts over after its last picture.
    // Stop then leaves that last picture standing.
    pictures->Play("no such");
    EXPECT_EQ(seen(usual, 7), "0012301");
    pictures->Stop();
    EXPECT_EQ(seen(usual, 2), "33");
}

// By the time at which the sixth picture is due, the first one has faded and is used again.
TEST_F(StageEffectsTest, AWildSingerLeavesPicturesBehind) {
    SceneObject* stage =
        Spawn(R"({ "EchoFX": { "subject": "Badger", "timeBtwSpawns": 0.09, "timeExist": 0.35, "colorChange": "coral" },
        "children": [{ "name": "Sky" }, { "name": "Badger", "children": [{ "name": "Head", "SpriteRenderer": {} }] }] })");
    SceneObject* badger = stage->Find("Badger");
    for (int i = 0; i < 20; i++) {
        badger->at.x += 1;
        // The angle is one less than x in each frame, so an echo can be checked to have place and
        // pose from the same moment.
        badger->Find("Head")->angle = float(i);
        Step();
    }
    // Sky and Badger are the 2; the 5 echoes stay 5 through all 20 frames.
    EXPECT_EQ(stage->Children().size(), 2 + 5);
    EXPECT_EQ(badger->SiblingIndex(), 6) << "the echoes lie behind the badger";
    std::set<float> places;
    for (auto& image : stage->Children())
        if (image->name == "BadgerEcho") {
            Colour colour = image->Find("Head")->graphic->colour;
            // An echo may be halfway through fading, so both colours are compared with the same
            // alpha.
            EXPECT_EQ(colour.Faded(0), Colour::Hex(0xff6f61).Faded(0));
            EXPECT_FLOAT_EQ(image->Find("Head")->angle, image->at.x - 1);
            places.insert(image->at.x);
        }
    EXPECT_EQ(places.size(), 5);
    EXPECT_EQ(errors, "");
}

TEST_F(StageEffectsTest, ASplashSetsOffWhatItsLaneHas) {
    SceneObject* splash = Spawn(R"({ "TouchEffect": { "time": 0.2 } })");
    auto* effect = splash->Get<TouchEffect>();
    std::string fired;
    for (int i = 0; i < 8; i++) {
        auto* trigger = splash->Add<LogicTrigger>();
        trigger->OnTrigger.Add(trigger, [&fired, i] { fired += Join(i); });
        effect->listTrigger.push_back(trigger);
        if (i < 4) effect->listTriggerStop.push_back(trigger);
    }
    effect->listTriggerLongStart = effect->listTriggerStop;
    // Lane 6 may set off trigger 6 or trigger 6 - 4 = 2. Which one is left to chance, so the test
    // plays often enough to see both, and no other may come.
    for (int i = 0; i < 20; i++) effect->Play(6);
    EXPECT_NE(fired.find('2'), fired.npos);
    EXPECT_NE(fired.find('6'), fired.npos);
    EXPECT_EQ(fired.find_first_not_of("26"), fired.npos);
    fired.clear();
    // The long start goes by the lane played last, 6, and its list of four gives trigger 2. Just
    // one of the two stops that follow may set off trigger 1.
    effect->PlayLongStart();
    effect->Stop(5);
    effect->Stop(1);
    EXPECT_EQ(fired, "21");

    SceneObjectPool pool;
    // The splash has to be in use in a pool, as it is switched off by going back there. While the
    // note is held, 0.5 seconds do not end it although its time is 0.2; after PlayLongEnd that
    // time counts.
    pool.AddInUse(splash);
    effect->pool = &pool;
    Step(5);
    EXPECT_TRUE(splash->IsActive()) << "the splash of a held note stays";
    effect->PlayLongEnd();
    Step(3);
    EXPECT_FALSE(splash->IsActive());
}
