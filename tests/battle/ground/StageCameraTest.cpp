/*
 * Plays parts of songs with a bot and checks where the stage moves, how large and bright it is
 * seen and what note events change in it. Happen gives a handmade event straight to the running
 * GameController, while some tests call the StageCamera itself; either way the engine has to be
 * stepped before an effect shows. Two cameras matter: mapCamera looks at the stage and mainCamera
 * at the notes. State is read through GameController::THIS, so a song has to be open first.
 */
#include "battle/ground/StageCamera.h"
#include "battle/SongTest.h"
#include "core/SettingController.h"
#include "core/text/Language.h"
#include "engine/draw/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Text.h"
#include "stage/MapData.h"
#include "stage/cast/Character.h"
#include "stage/events/NoteEventItem.h"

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

    // A smaller size is a closer look: a zoom of 2 brings it down to 2.5.
    static float Size() { return GameController::THIS->stageCamera->mapCamera->size; }

    static Vec StageAt() { return GameController::THIS->background->at; }
};

// In this song the badger on the left sings first.
TEST_F(StageCameraTest, TurnsToWhoeverSings) {
    Open(Bot(), "hard", 7, 20);
    Play(8.4);
    // The stage moves against the look. Turning to the badger on the left pushes it to the right,
    // so x is positive here and negative when the other one sings.
    EXPECT_GT(StageAt().x, 0.4f);
    Play(12.5);
    EXPECT_LT(StageAt().x, -0.4f);
    // After the lock the stage must come back to exactly zero, whoever sings.
    GameController::THIS->stageCamera->LockFocusCharacter();
    Play(17);
    EXPECT_EQ(StageAt(), Vec{});
}

// Here both sing, together and in turns of less than a second.
TEST_F(StageCameraTest, ShowsBothInADuet) {
    Open(Bot(), "hard", 57, 76);
    Play(60);
    // Looks twice a second, so that a swing towards one singer during the short turns would be
    // noticed.
    for (double time = 60; time < 75; time += 0.5) {
        Play(time);
        EXPECT_NEAR(StageAt().x, 0, 0.01f) << time;
    }
}

TEST_F(StageCameraTest, OnAWideWindowTheNotesPassBetweenTheSingers) {
    Open(Bot(), "hard", 7, 20);
    Play(8);
    auto& game = *GameController::THIS;
    // Singers are seen through the camera of the stage and lanes through that of the notes. Only
    // in pixels can the two be compared.
    auto onScreen = [&](const Ref<Character>& singer) {
        return game.stageCamera->mapCamera->ToPixels() * singer->GetCenterPosition();
    };
    Vec narrow = game.mapData->opPlayer->object->at;
    Screen::Resize(1600, 900);
    for (double time : {9., 12.5}) { // one sings, then the other one
        Play(time);
        float row = (game.mainCamera->ToPixels() * Vec{2.8f, 0}).x; // the right edge of the lanes
        EXPECT_GT(onScreen(game.mapData->myPlayer).x, row + 50);
        EXPECT_LT(onScreen(game.mapData->myPlayer).x, 1500);
        // The lanes lie in the middle, so their left edge is 1600 - row. With row at 1000 the
        // opponent would have to stand left of 550.
        EXPECT_LT(onScreen(game.mapData->opPlayer).x, 1600 - row - 50);
        EXPECT_GT(onScreen(game.mapData->opPlayer).x, 100);
    }
    // Back in an upright window the singer must return to the place noted before; a shift added at
    // each resize would show here.
    Screen::Resize(540, 960);
    Wait(0.1);
    EXPECT_LT((game.mapData->opPlayer->object->at - narrow).Length(), 0.001f);
}

// Here the opponent sings alone for six seconds, and the player may not want to see that.
TEST_F(StageCameraTest, TheStageShinesWhileNoNoteIsSeen) {
    for (bool isOpponentShown : {true, false}) {
        SettingController::isDisplayOpNote.Set(isOpponentShown);
        Open(Bot(), "hard", 15, 30, "tin-roof-thunder");
        auto isVeiled = [] { return GameController::THIS->stageCamera->mapCamera->light < 1; };
        // At 18 and 26 s the stage is veiled in both rounds. At 22 s only the opponent sings, so
        // the veil depends on whether his notes are shown.
        for (auto [time, isVeiledThen] : {std::pair(18., true), {22., isOpponentShown}, {26., true}}) {
            Play(time);
            EXPECT_EQ(isVeiled(), isVeiledThen) << time;
        }
    }
}

TEST_F(StageCameraTest, ZoomsAtEventsUnlessThePlayerWantsNoEffects) {
    Open(Bot(), "hard", 30, 36);
    Play(31);
    float size = Size();
    // The blanks around the number belong to the test: the event's text must be read in spite of
    // them.
    Happen(NoteEventTriggerType::Set_Cam_Zoom, " 2 ", "0.1");
    Wait(0.2);
    float half = Size();
    EXPECT_NEAR(half, 2.5f, 0.001f);
    EXPECT_GT(size, half);
    Happen(NoteEventTriggerType::Add_Camera_Zoom, "0.1", "0.1", "0.1");
    Wait(0.12);
    // On the way the size must fall below 2.375, and 0.2 s later it must be back at 2.5. An added
    // zoom passes, a set one stays.
    EXPECT_LT(Size(), half * 0.95f);
    Wait(0.2);
    EXPECT_NEAR(Size(), half, 0.001f);
    // These two and the zoom sent with effects switched off are judged together by the check
    // below: none may leave the size changed.
    Happen(NoteEventTriggerType::Set_Cam_Zoom, "0");
    Happen(NoteEventTriggerType::Add_Camera_Zoom, "1");
    SettingController::IsCameraEffectEnable.Set(false);
    Happen(NoteEventTriggerType::Set_Cam_Zoom, "1", "0");
    Wait(0.1);
    EXPECT_NEAR(Size(), half, 0.001f);
}

TEST_F(StageCameraTest, TheStageGrowsAndShakesAtEventsAndComesBackToRest) {
    Open(Bot(), "hard", 30, 36);
    Play(31);
    auto& game = *GameController::THIS;
    SceneObject* stage = game.mapData->object;
    // Each result counts from 1, not from what the event before left: 1 + 0.5 is 1.5, and empty
    // fields give 1 + 0.015 - 0.03 / 1.03, about 0.986. 1 - 3 would turn the stage over, so it is
    // held at 0.5.
    for (auto [amount, back, scale] : {std::tuple("0.5", "0", 1.5f), {"", "", 1 + 0.015f - 0.03f / 1.03f}, {"-3", "0", 0.5f}}) {
        Happen(NoteEventTriggerType::Add_Map_Zoom, amount, back);
        Wait(1);
        EXPECT_NEAR(stage->scale.x, scale, 0.0001f);
    }
    SettingController::IsCameraEffectEnable.Set(false); // this setting doesn't hold for shakes
    Happen(NoteEventTriggerType::Screen_Shake, "0.5, 0.2");
    Wait(0.1);
    EXPECT_GT(stage->at.Length(), 0.01f);
    EXPECT_EQ(game.mainCamera->object->at, Vec{}) << "notes stay where they are";
    // The first shake would last 0.5 s, but the check comes 0.4 s after its start. Rest at exactly
    // zero means that the second one replaced it.
    Happen(NoteEventTriggerType::Screen_Shake, "0.2, 0.1");
    Wait(0.3);
    EXPECT_EQ(stage->at, Vec{});
}

TEST_F(StageCameraTest, NotesComeFasterAtAnEvent) {
    Open(Bot(), "hard", 30, 36);
    Play(31);
    SettingController::IsCameraEffectEnable.Set(false); // this setting doesn't hold for the speed of notes
    float speed = GameController::THIS->clock.boxSpeed;
    // Must be passed over. The next event then gives 1.5 times the old speed, not -1.5 times.
    Happen(NoteEventTriggerType::Change_Scroll_Speed, "-1");
    Happen(NoteEventTriggerType::Change_Scroll_Speed, "1.5");
    EXPECT_FLOAT_EQ(GameController::THIS->clock.boxSpeed, speed * 1.5f);
}

TEST_F(StageCameraTest, ALongShakeIsNoSlowerThanAShortOne) {
    Open(Bot(), "hard", 30, 36);
    Play(31);
    SceneObject* stage = GameController::THIS->mapData->object;
    // The first number is the length in seconds. Both shakes are watched for the same 0.4 s, and
    // both must change sides 6 to 8 times, though one is ten times as long.
    for (const char* shake : {"0.5, 0.1", "5, 0.1"}) {
        Happen(NoteEventTriggerType::Screen_Shake, shake);
        int turns = 0;
        for (int frame = 0; frame < 40; frame++) {
            float before = stage->at.x;
            Engine::Step(0.01);
            // The product is negative only when x has changed sides within this frame; a stage at
            // rest gives 0 and isn't counted.
            turns += stage->at.x * before < 0;
        }
        EXPECT_NEAR(turns, 7, 1) << shake;
    }
}

TEST_F(StageCameraTest, ShakesByPlaceTurnOrSize) {
    Open(Bot(), "hard", 30, 36);
    Play(31);
    auto& game = *GameController::THIS;
    SceneObject *stage = game.mapData->object, *eye = game.mainCamera->object;
    for (int kind = 0; kind < 3; kind++) {
        // Exactly one of the three flags is set in each round, and only the matching property may
        // move. Blanks, a plus sign and a third number in the second text must do no harm.
        game.stageCamera->ScreenShake("0.3, 0.1", " +0.3 ,0.1, 9", kind == 0, kind == 1, kind == 2);
        Wait(0.04);
        for (SceneObject* thing : {stage, eye}) {
            EXPECT_EQ(thing->at != Vec{}, kind == 0);
            EXPECT_EQ(thing->angle != 0, kind == 1);
            EXPECT_EQ((thing->scale != Vec{1, 1}), kind == 2);
        }
        Wait(0.3);
        for (SceneObject* thing : {stage, eye})
            EXPECT_TRUE(thing->at == Vec{} && thing->angle == 0 && (thing->scale == Vec{1, 1}));
    }
    // Empty text, a missing number, a word, a negative length and numbers that aren't finite must
    // each start no shake, even with all three kinds asked for.
    for (const char* nothing : {"", "0.5", "0.5, x", "-1, 1", "nan, inf"})
        game.stageCamera->ScreenShake(nothing, nothing, true, true, true);
    Wait(0.04);
    EXPECT_TRUE(stage->at == Vec{} && stage->angle == 0);
}

TEST_F(StageCameraTest, LooksAtSingersAndGoesAlongWithThings) {
    Open(Bot(), "hard", 30, 50);
    Play(31);
    auto& game = *GameController::THIS;
    StageCamera& eye = *game.stageCamera;
    MapData& map = *game.mapData;
    GameConfig::MIN_TIME_CHANGE_FOCUS = 1000; // so the camera doesn't turn to whoever sings
    auto lookAt = [&](Ref<Character> singer) {
        // 0.6 s is enough for the camera to arrive, so the position returned is the one at rest.
        eye.FocusCharacter(singer);
        Wait(0.6);
        return StageAt();
    };
    EXPECT_GT(lookAt(map.opPlayer).x, 0.3f);
    EXPECT_LT(lookAt(map.myPlayer).x, -0.3f);
    map.myPlayer->focusCameraTranform = map.girlFriendPlayer->object;
    // The owl's distance from the stage's origin, which stays the same when the stage moves. Added
    // to the new position of the stage it gives the owl's place, which must be zero, the middle.
    Vec owl = map.girlFriendPlayer->object->WorldAt() - StageAt();
    EXPECT_LT((lookAt(map.myPlayer) + owl).Length(), 0.001f) << "the owl stands right in the middle";
    EXPECT_EQ(lookAt({}).x, 0);

    auto* bird = new SceneObject("Bird", map.object);
    bird->at = {1, 2};
    // Holds the camera to the object for one second. The check after FocusCharacter comes at 0.7
    // s, within that time, so the bird must still be followed to its new place; 1.6 s later it
    // must not.
    eye.SetTimeCameraFocusObject(1);
    eye.FocusObject(bird);
    Wait(0.6);
    EXPECT_LT(bird->WorldAt().Length(), 0.001f);
    bird->at = {2, 2.5f};
    eye.FocusCharacter(map.opPlayer);
    Wait(0.1);
    EXPECT_LT(bird->WorldAt().Length(), 0.001f) << "nobody else is looked at meanwhile";
    Wait(1.6);
    EXPECT_LT(StageAt().Length(), 1) << "the bird's time is over";
    eye.FocusObject(bird);
    // Destroyed while the camera follows it. The camera has to let go of it by itself and be free
    // for the singers again.
    bird->Destroy();
    Wait(0.7);
    EXPECT_GT(lookAt(map.opPlayer).x, 0.3f) << "the bird is gone";
}

TEST_F(StageCameraTest, WordsComeInThePlayersLanguage) {
    Open(Bot(), "hard", 7, 20, "night-bus-waltz");
    Play(9);
    auto* label = GameController::THIS->mapData->object->Find("Lyric")->Get<Text>();
    // Only the end is compared, as the colour tag stands before the words.
    EXPECT_TRUE(label->text.ends_with("Last bus home, the seats are warm</color>")) << label->text;
    // The language changes in the middle of the song, and the next words must already come in the
    // new one.
    Language::SetCurrent(0);
    Play(12);
    EXPECT_EQ(label->text, "<color=#cdb4ff>und alle Laternen gähnen</color>");
    // The second field holds the words and the third the colour. The quotation marks around the
    // colour must go and a # must be put before it.
    Happen(NoteEventTriggerType::Lyric, "", "Hey", "\"ff0000\"");
    EXPECT_EQ(label->text, "<color=#ff0000>Hey</color>");
}

TEST_F(StageCameraTest, FlashesRestWithoutTheLightOfHits) {
    Open(Bot(), "hard", 30, 36);
    auto& game = *GameController::THIS;
    std::string heard;
    for (bool isLight : {true, false}) {
        SettingController::IsShowNoteSplash.Set(isLight);
        for (const char* tag : {"RedFlash", "rain"}) {
            NoteEventItem event;
            event.noteTag = tag;
            // The listener refers to the local event, so it has to be called before the loop's
            // body ends.
            event.onTrigger.Add(&game, [&] { heard += event.noteTag + " "; });
            game.HandleEvent(event);
        }
    }
    // With the light on both tags are heard; with it off RedFlash is left out and rain still
    // comes.
    EXPECT_EQ(heard, "RedFlash rain rain ");
}

TEST_F(StageCameraTest, SingersChangeAtEvents) {
    Open(Bot(), "hard", 30, 36);
    Play(31);
    MapData& map = *GameController::THIS->mapData;
    auto fox = map.myPlayer, owl = map.girlFriendPlayer;
    // The owl is listed for the player's side, the fox isn't. He must be remembered when he is
    // replaced, or the last change couldn't bring him back.
    map.myPlayers = {owl};
    Happen(NoteEventTriggerType::Change_Character, "bf", "Nobody");
    // An unknown name and the name of the singer already there both leave the fox in place.
    Happen(NoteEventTriggerType::Change_Character, "bf", " fox");
    EXPECT_EQ(map.myPlayer, fox);
    Happen(NoteEventTriggerType::Change_Character, "bf", " OWL ");
    EXPECT_EQ(map.myPlayer, owl);
    EXPECT_FALSE(fox->object->IsActive());
    Happen(NoteEventTriggerType::Change_Character, "bf", "Fox");
    EXPECT_EQ(map.myPlayer, fox) << "the fox comes back";
    Happen(NoteEventTriggerType::Play_Animation, "Hey", "dad");
    EXPECT_EQ(map.opPlayer->animator->State(), "Hey");
}
