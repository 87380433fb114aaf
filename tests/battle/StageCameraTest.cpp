/*
 * Plays parts of a song with a bot and checks how the camera, the stage and the cast answer to
 * singing and to note events. Happen builds an event by hand and gives it straight to the running
 * GameController; the engine is then stepped so that timed effects can run. State is read through
 * GameController::THIS, so a song has to be open first.
 */
#include "battle/StageCamera.h"
#include "audio/SettingController.h"
#include "battle/SongTest.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Camera.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "stage/NoteEventItem.h"

class StageCameraTest : public SongTest {
protected:
    static void Happen(NoteEventTriggerType what, const char* first, const char* second = "", const char* third = "") {
        NoteEventItem event;
        event.triggerType = what;
        event.mappingEventData1 = first;
        event.mappingEventData2 = second;
        event.mappingEventData3 = third;
        GameController::THIS->HandleEvent(event);
    }
    void Wait(double seconds) {
        for (double left = seconds; left > 0; left -= 0.02) Engine::Step(0.02);
    }
    static float Size() { return GameController::THIS->stageCamera->mapCamera->size; }
    static Vec StageAt() { return GameController::THIS->background->at; }
};

// In this song the badger on the left sings first.
TEST_F(StageCameraTest, TurnsToWhoeverSings) {
    Open(Bot(), "hard", 7, 20);
    Play(8.4);
    EXPECT_GT(StageAt().x, 0.4f);
    Play(12.5);
    EXPECT_LT(StageAt().x, -0.4f);
    GameController::THIS->stageCamera->LockFocusCharacter();
    Play(17);
    EXPECT_EQ(StageAt(), Vec{});
}

TEST_F(StageCameraTest, ZoomsAndShakesAtEventsAndComesBackToRest) {
    Open(Bot(), "hard", 30, 36);
    Play(31);
    auto& game = *GameController::THIS;
    float size = Size();
    Happen(NoteEventTriggerType::Set_Cam_Zoom, " 2 ", "0.1");
    Wait(0.2);
    float half = Size();
    EXPECT_NEAR(half, 2.5f, 0.001f);
    Happen(NoteEventTriggerType::Add_Camera_Zoom, "0.1", "0.1", "0.1");
    Wait(0.12);
    EXPECT_LT(Size(), half * 0.95f);
    Wait(0.2);
    EXPECT_NEAR(Size(), half, 0.001f);
    // The size must come through three events unchanged: a zoom of 0, an addition with its other
    // fields empty, and a zoom of 1 sent while camera effects are off. One check covers them.
    Happen(NoteEventTriggerType::Set_Cam_Zoom, "0");
    Happen(NoteEventTriggerType::Add_Camera_Zoom, "1");
    SettingController::IsCameraEffectEnable.Set(false);
    Happen(NoteEventTriggerType::Set_Cam_Zoom, "1", "0");
    Wait(0.1);
    EXPECT_NEAR(Size(), half, 0.001f);
    EXPECT_GT(size, half);

    SceneObject* stage = game.mapData->object;
    Happen(NoteEventTriggerType::Screen_Shake, "0.5, 0.2");
    Wait(0.1);
    EXPECT_GT(stage->at.Length(), 0.01f);
    EXPECT_EQ(game.mainCamera->object->at, Vec{}) << "notes stay where they are";
    // Comes 0.1 s into a shake of 0.5 s. At the check only 0.4 s have passed, so the stage can be
    // at rest only if the new shake took the place of the old one.
    Happen(NoteEventTriggerType::Screen_Shake, "0.2, 0.1");
    Wait(0.3);
    EXPECT_EQ(stage->at, Vec{});

    float speed = game.clock.boxSpeed;
    // A negative factor has to be ignored, else the product would come out as -1.5.
    Happen(NoteEventTriggerType::Change_Scroll_Speed, "-1");
    Happen(NoteEventTriggerType::Change_Scroll_Speed, "1.5");
    EXPECT_FLOAT_EQ(game.clock.boxSpeed, speed * 1.5f);
}

TEST_F(StageCameraTest, SingersChangeAtEvents) {
    Open(Bot(), "hard", 30, 36);
    Play(31);
    MapData& map = *GameController::THIS->mapData;
    auto fox = map.myPlayer, owl = map.girlFriendPlayer;
    // Lists the owl as a singer for this side. The fox isn't in the list, yet has to be found
    // again by name.
    map.myPlayers = {owl};
    Happen(NoteEventTriggerType::Change_Character, "bf", "Nobody");
    Happen(NoteEventTriggerType::Change_Character, "bf", " fox");
    EXPECT_EQ(map.myPlayer, fox);
    Happen(NoteEventTriggerType::Change_Character, "bf", " OWL ");
    EXPECT_EQ(map.myPlayer, owl);
    EXPECT_FALSE(fox->object->IsActive());
    Happen(NoteEventTriggerType::Change_Character, "bf", "Fox");
    EXPECT_EQ(map.myPlayer, fox) << "it comes back";
    Happen(NoteEventTriggerType::Play_Animation, "Hey", "dad");
    EXPECT_EQ(map.opPlayer->animator->State(), "Hey");
}
