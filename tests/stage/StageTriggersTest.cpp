/*
 * Spawns objects from short JSON texts and checks when triggers go off: through an object's life,
 * a key, the difficulty, the quality setting, the time in a scene and chance. Listen ties the
 * events of a LogicTrigger to words that gather in one string, and Heard gives that string and
 * empties it, so a test reads just what came since it last asked. Listen has to come before the
 * event in question, which is why some objects are spawned inactive and switched on afterwards.
 */
#include "core/SettingController.h"
#include "engine/EngineTest.h"
#include "engine/draw/Animator.h"
#include "engine/platform/Input.h"
#include "songs/CurrentPlay.h"
#include "stage/scenery/AnimationController.h"
#include "stage/scenery/RandomEnable.h"
#include "stage/triggers/LogicTrigger.h"
#include "stage/triggers/TriggerManagers.h"
#include <set>

class StageTriggersTest : public EngineTest {
protected:
    StageTriggersTest() { heard.clear(); }

    // Each word ends in a space, so a text such as "on trigger " shows both the order and the
    // number of events.
    void Listen(SceneObject* object) {
        auto* trigger = object->GetBelow<LogicTrigger>(true);
        auto hear = [&](Event<>& event, const char* name) { event.Add(trigger, [name] { heard += name; }); };
        hear(trigger->OnTrigger, "trigger ");
        hear(trigger->OnStart, "start ");
        hear(trigger->EnabledEvent, "on ");
        hear(trigger->DisabledEvent, "off ");
        hear(trigger->DestroyedEvent, "gone ");
    }

    std::string Heard() { return std::exchange(heard, ""); }

    inline static std::string heard; // static, since triggers also go off while the engine stops
};

TEST_F(StageTriggersTest, AnObjectsLifeRaisesEvents) {
    SceneObject* lamp = Spawn(R"({ "active": false, "LogicTrigger": { "delayTime_5_3": 1 } })");
    Listen(lamp);
    lamp->SetActive(true);
    Step(9);
    EXPECT_EQ(Heard(), "");
    // Switching off is heard at once, without a step, even though the delayed "on" never came.
    lamp->SetActive(false);
    EXPECT_EQ(Heard(), "off ");
    Step(5);
    EXPECT_EQ(Heard(), "") << "the lamp was switched off before its time had come";
    lamp->SetActive(true);
    // The delay starts anew here. A wait left over from the first time would add a second "on".
    Step(12);
    EXPECT_EQ(Heard(), "on ");
    lamp->DestroyNow();
    EXPECT_EQ(Heard(), "off gone ");
}

// With two ways on at each step it would take for ever, if it didn't end the game before.
TEST_F(StageTriggersTest, TriggersThatSetOneAnotherOffAreCutOff) {
    // Each Trigger calls the other object's twice, so the calls double at each level: 2, 4, 8, and
    // over a billion at the thirtieth.
    SceneObject* stage = Spawn(R"({ "LogicTrigger": { "OnTrigger": ["Echo:Trigger", "Echo:Trigger"] }, "children": [
        { "name": "Echo", "LogicTrigger": { "OnTrigger": ["..:Trigger", "..:Trigger"] } },
        { "name": "Lamp", "active": false }] })");
    Action{stage, "Trigger", {}}.Do();
    EXPECT_NE(errors.find("sets itself off without end"), errors.npos);
    // Many branches can reach the limit, but just one line may be reported.
    EXPECT_EQ(std::ranges::count(errors, '\n'), 1);
    Action{stage->Find("Lamp"), "SetActive", true}.Do();
    EXPECT_TRUE(stage->Find("Lamp")->IsActive()) << "all else goes on";
}

TEST_F(StageTriggersTest, SomeDifficultiesAndAKeySetThingsOff) {
    SceneObject asleep;
    CurrentPlay::ins = asleep.Add<CurrentPlay>();
    for (auto [difficulty, expected] : {std::pair(DifficultMode::normal, "on "), {DifficultMode::hell, "on trigger "}}) {
        // Has to come before the storm is switched on, since its trigger goes off soon after that
        // or not at all.
        CurrentPlay::ins->ChooseDifficulty(difficulty);
        SceneObject* storm = Spawn(R"({ "active": false, "DifficultyTrigger": { "difficultyLevels": ["hard", "hell"] } })");
        Listen(storm);
        storm->SetActive(true);
        Step();
        EXPECT_EQ(Heard(), expected);
    }
    Listen(Spawn(R"({ "ButtonTrigger": { "listTrigger": "." }, "LogicTrigger": {} })"));
    Step();
    // Drops what the first step raised, so that only the key counts below.
    Heard();
    Input::PutKey(Input::A, true);
    // The key stays down over three steps and yet counts as one press.
    Step(3);
    EXPECT_EQ(Heard(), "trigger ");
    Input::PutKey(Input::A, false);
}

TEST_F(StageTriggersTest, TheHighestDetailShowsAllThatAStageHas) {
    for (auto [quality, expected] : {std::pair(1, "on "), {2, "on trigger "}}) {
        SettingController::Quality.Set(quality);
        SceneObject* lanterns = Spawn(R"({ "active": false, "QualityTrigger": { "qualityLevels": ["High"] } })");
        Listen(lanterns);
        lanterns->SetActive(true);
        Step();
        EXPECT_EQ(Heard(), expected);
    }
}

// Of two managers only the first one works.
TEST_F(StageTriggersTest, TheTimeInASceneSetsThingsOff) {
    SceneObject* menu = Spawn(R"({ "TimeLevelLoadTriggerManager": {}, "children": [
        { "name": "Second", "TimeLevelLoadTriggerManager": {} },
        { "name": "Hint", "TimeMusicTrigger": { "timeTrigger": 0.45, "listTrigger": ".",
          "timeLevelLoadTriggerManager": ".." }, "LogicTrigger": {} }] })");
    Listen(menu);
    EXPECT_FALSE(menu->Find("Second")->Get<TimeLevelLoadTriggerManager>());
    Step(4);
    EXPECT_EQ(Heard(), "start ");
    // The time passes 0.45 within these steps and stays above it, yet the trigger goes off just
    // once.
    Step(6);
    EXPECT_EQ(Heard(), "trigger ");
}

TEST_F(StageTriggersTest, ChanceChoosesAmongThings) {
    Write("Cat.anim", R"({ "states": { "Sit": {}, "Yawn": {}, "Purr": {} } })");
    SceneObject* street =
        Spawn(R"({ "Animator": { "controller": "Cat" }, "AnimationController": { "animationClips": ["Yawn", "Purr"] },
        "RandomEnable": { "objects": ["A", "B", "C"], "timeDelays": [0.5, 0.5, 0.5] },
        "children": [{ "name": "A" }, { "name": "B" }, { "name": "C", "active": false }] })");
    auto shown = [street] {
        std::string names;
        for (auto& child : street->Children())
            if (child->IsActive()) names += child->name;
        return names;
    };
    std::set<std::string> seen, clips;
    // If all three are equally likely, the chance that 40 draws miss one of them is about 3 times
    // (2/3)^40, less than one in a million.
    for (int i = 0; i < 40; i++) {
        street->Get<RandomEnable>()->RandomEnableObject();
        seen.insert(shown());
        street->Get<AnimationController>()->PlayRandomAnimation();
        clips.insert(street->Get<Animator>()->State());
    }
    // Single letters mean that each draw leaves exactly one object on, though A and B both start
    // active. In the same way Sit, which isn't among the animationClips, must not come up.
    EXPECT_EQ(seen, (std::set<std::string>{"A", "B", "C"}));
    EXPECT_EQ(clips, (std::set<std::string>{"Purr", "Yawn"}));

    // All are off first, so the one that shows up later must come from the delayed draw.
    for (auto& child : street->Children()) child->SetActive(false);
    street->Get<RandomEnable>()->RandomEnableObjectDelay();
    Step(4);
    EXPECT_EQ(shown(), "");
    Step(3);
    EXPECT_EQ(shown().size(), 1);
    EXPECT_EQ(errors, "");
}
