/*
 * Runs songs whose notes climb to the line from below and checks where notes are drawn, which
 * touches reach them and how hit effects stand. Each test sets the touch source and the part of
 * the song first, opens a scene through DirectPlay, and takes GameController::THIS only after one
 * Engine::Step. From then on it moves time itself and reads the live notes, or hands touches
 * straight to the touch reader. Some tests run the plain "Game" scene as well, to compare with
 * "GameDownToUp".
 */
#include "battle/SongTest.h"
#include "battle/notes/TapAreaController.h"
#include "core/storage/InUseSlot.h"
#include "engine/draw/SpriteRenderer.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"
#include "stage/cosmetics/TouchEffect.h"

class NoteUpTest : public SongTest {};

TEST_F(NoteUpTest, NotesRiseToTheUpperRowBehindTheLowerOne) {
    for (GameMode mode : {GameMode::FreePlayNoteUp, GameMode::StoryModeNoteUp, GameMode::FreePlayNoteUpLandscape}) {
        SCOPED_TRACE(NameOf(mode));
        CurrentPlay::ins->ChooseMode(mode);
        std::string scene = CurrentPlay::ins->GetSceneGameName();
        GameController::makeTouchSource = Bot();
        ChoosePart(40, 60);
        ASSERT_TRUE(DirectPlay::Open("rooftop-relay", "hard", scene));
        Engine::Step(0.01);
        Play(44);
        auto& game = *GameController::THIS;
        const NoteSide& side = game.sides.at(0);
        EXPECT_NEAR(side.lineY, GameConfig::PERFECT_LINE_POS_Y, 0.001);
        ASSERT_FALSE(game.notes.live.empty());
        for (const BoxBase* note : game.notes.live) {
            // A note two units ahead belongs two units below the line; as ahead falls to 0 it
            // rises onto the line.
            EXPECT_NEAR(note->object->WorldAt().y, side.lineY - note->ahead, 0.001);
            EXPECT_LT(note->icon->order, game.tTapArea->sNotesLayer1[0]->order);
        }
        Play();
        EXPECT_GT(game.Score().perfectCount, 15);
        // The perfect count followed by four zeros means that no other judgement was given.
        EXPECT_EQ(Counts(), Join(game.Score().perfectCount, " 0 0 0 0"));
    }
}

TEST_F(NoteUpTest, ALateFingerReachesANoteUntilItHasPassed) {
    for (const char* scene : {"Game", "GameDownToUp"}) {
        SCOPED_TRACE(scene);
        GameController::makeTouchSource = Nobody;
        Change(&PlayChoices::startTimeCustom, 40);
        ASSERT_TRUE(DirectPlay::Open("rooftop-relay", "easy", scene));
        Engine::Step(0.01);
        auto& game = *GameController::THIS;
        BoxBase* late = nullptr;
        while (!late && !DirectPlay::IsOver()) {
            Engine::Step(1. / 60);
            for (BoxBase* note : game.notes.live)
                if (!note->isOpponent && !note->IsLongNote() && note->ahead < -1.8f && note->ahead > -2.2f) late = note;
        }
        ASSERT_TRUE(late);
        game.touchReader->Handle({game.clock.songTime, 0, BattleTouch::BEGAN, game.touchReader->PlaceOn(0, late->lane)});
        // The same late touch must hit in the rising scene and miss in the plain one. Making one
        // side a std::string compares the text, not two pointers.
        EXPECT_EQ(late->isTouched, scene != std::string("Game"));
    }
}

TEST_F(NoteUpTest, FingersPlayOnEitherRow) {
    GameController::makeTouchSource = Nobody;
    Change(&PlayChoices::startTimeCustom, 40);
    ASSERT_TRUE(DirectPlay::Open("rooftop-relay", "easy", "GameDownToUp"));
    Engine::Step(0.01);
    auto& game = *GameController::THIS;
    int played = 0;
    while (played < 4 && !DirectPlay::IsOver()) {
        Engine::Step(1. / 60);
        // Walks over a copy, so the loop stays valid if a touch changes the live list.
        for (BoxBase* note : std::vector(game.notes.live)) {
            if (note->isOpponent || note->isTouched || std::abs(note->ahead) > 0.1f) continue;
            // The count goes up before the test for odd: notes 1 and 3 go to tTapArea, notes 2 and
            // 4 to tTapArea2.
            const auto& row = ++played % 2 ? game.tTapArea : game.tTapArea2;
            Vec at{game.sides[0].laneX[note->lane], row->object->WorldAt().y};
            game.touchReader->Handle({game.clock.songTime, 0, BattleTouch::BEGAN, at});
            game.touchReader->Handle({game.clock.songTime, 0, BattleTouch::ENDED, at});
            EXPECT_TRUE(note->isTouched) << at.y;
        }
    }
    EXPECT_EQ(played, 4);
}

TEST_F(NoteUpTest, TheSplashOfAHitStandsUpright) {
    Settings::SetText(InUseSlot::TOUCH_EFFECT.Key(), "melody");
    for (const char* scene : {"Game", "GameDownToUp"}) {
        SCOPED_TRACE(scene);
        GameController::makeTouchSource = Bot();
        Change(&PlayChoices::startTimeCustom, 40);
        ASSERT_TRUE(DirectPlay::Open("rooftop-relay", "hard", scene));
        Engine::Step(0.01);
        int seen = 0;
        for (double time = 41; time < 48; time += 0.1) {
            Play(time);
            for (auto* splash : Scenes::Root()->GetAllBelow<TouchEffect>())
                for (auto& part : splash->parts) {
                    Matrix place = part->object->World();
                    // A flipped picture has its top at local y -1. Turned by half a circle as
                    // well, that point comes out above the origin again, so flip and rotation are
                    // judged together.
                    float head = part->Get<SpriteRenderer>()->flipY ? -1 : 1;
                    EXPECT_GT((place * Vec{0, head}).y, (place * Vec{}).y);
                    seen++;
                }
        }
        // Without this the test would pass even if no splash had ever appeared.
        EXPECT_GT(seen, 10);
    }
}
