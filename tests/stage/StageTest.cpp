/*
 * Checks what moves on a stage: first a small one written by hand, in which BPMTick hands its
 * beats to AnimationTick, which triggers the animators, then the stage of each song in the
 * catalogue. Both tests end by asking that no error was collected, so whatever the steps and the
 * singing set off counts as well.
 */
#include "TestContent.h"
#include "core/SettingController.h"
#include "engine/EngineTest.h"
#include "engine/draw/Animator.h"
#include "songs/SongData.h"
#include "stage/BPMTick.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/triggers/AnimationTrigger.h"

// Two of the things that a beat sets off know its trigger: one is gone by then, the other starts its clip again each time.
TEST_F(EngineTest, SceneryMovesOnTheBeat) {
    Settings::Open("");
    Write("Lamp.anim", R"({ "states": { "Off": {}, "flash": { "length": 9 } } })");
    Write("Clock.anim", R"({ "states": { "Run": {} } })");
    SceneObject* lights = Spawn(R"({ "BPMTick": { "bpm": 60 },
        "AnimationTick": { "animators": ["Clock", "Gone", "Lamp"], "triggerName": "flash" }, "children": [
        { "name": "Clock", "Animator": { "controller": "Clock" } }, { "name": "Gone", "Animator": { "controller": "Lamp" } },
        { "name": "Lamp", "Animator": { "controller": "Lamp" } }] })");
    lights->Get<BPMTick>()->Add(lights);
    // Gone stands before Lamp in the list, so the lamp's flash also shows that a destroyed
    // animator doesn't keep the beat from those after it.
    lights->Find("Gone")->DestroyNow();
    Animator* lamp = lights->Find("Lamp")->Get<Animator>();

    SettingController::isFlashLightEnable.Set(false);
    Step(5);
    EXPECT_EQ(lamp->State(), "Off") << "the player wants no flashing lights";
    SettingController::isFlashLightEnable.Set(true);
    Step(14);
    EXPECT_EQ(lamp->State(), "flash");
    float before = lamp->StateTime();
    Step(3);
    // The time in a state grows until the state starts again, so a smaller value means that a beat
    // fell into these three steps.
    EXPECT_LT(lamp->StateTime(), before);
    EXPECT_EQ(errors, "");
    Settings::Open("");
}

TEST_F(EngineTest, EachSongHasItsStage) {
    TestContent content;
    Resources::Open(content.path);
    auto catalogue = Resources::Load<SongData>("SongData");
    for (auto& song : catalogue->listSong) {
        SCOPED_TRACE(song->id);
        SceneObject* stage = Resources::Spawn("maps/" + song->id);
        ASSERT_TRUE(stage) << "stage/maps/" << song->id << ".json is missing";
        MapData* map = stage->Get<MapData>();
        Step(20); // the song may have several stages, of which the first one comes now
        // ASSERT leaves the whole test, so songs after a broken one aren't looked at. Without it
        // the lines below would use null players or charts.
        ASSERT_TRUE(map && map->myPlayer && map->opPlayer) << "the stage's MapData names nobody who sings";
        ASSERT_TRUE(map->noteDatas.size() == 4 && std::ranges::count(map->noteDatas, nullptr) == 0)
            << "the stage's MapData needs four charts as noteDatas, from easy to hell";
        EXPECT_TRUE(map->voiceData) << "the stage's MapData needs voiceData, which chosen singers sing";
        // Each chart needs strictly more notes than the one before, so two equal charts fail as
        // well.
        for (int i = 1; i < 4; i++) EXPECT_GT(map->noteDatas[i]->notes.size(), map->noteDatas[i - 1]->notes.size()) << i;
        for (auto& singer : {map->myPlayer, map->opPlayer, map->girlFriendPlayer})
            if (singer) singer->SingLongStart(3);
        for (auto& dancer : map->listTick) EXPECT_TRUE(dancer && dancer->Get<IBeatTickReceiver>());
        stage->DestroyNow();
    }
    EXPECT_EQ(errors, "");
}
