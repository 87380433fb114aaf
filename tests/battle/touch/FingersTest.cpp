#include "battle/SongTest.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Input.h"

// Plays with the devices themselves.
class FingersTest : public SongTest {
protected:
    using Put = std::function<void(int lane, bool isDown)>;

    static const NoteSide& Side() { return GameController::THIS->sides[0]; }
    static void PutTouch(int finger, Touch::Phase phase, int lane) {
        Vec at{Side().laneX[std::size_t(lane)], -1};
        Input::Put({finger, phase, GameController::THIS->mainCamera->ToPixels() * at, 0});
    }
    // The next note of the player that is at the line, if it is of this kind.
    static BoxBase* Arriving(bool isLong) {
        for (BoxBase* note : GameController::THIS->notes.live)
            if (!note->isOpponent && !note->isTouched && std::abs(note->ahead) < 0.2f && note->IsLongNote() == isLong)
                return note;
        return nullptr;
    }
    static BoxBase* AwaitNote(bool isLong) {
        BoxBase* note = nullptr;
        while (!SongRun::IsOver() && !(note = Arriving(isLong))) Engine::Step(1. / 60);
        return note;
    }
};

TEST_F(FingersTest, FingersMouseAndKeysHitNotes) {
    constexpr Input::Key LETTERS[] = {Input::D, Input::F, Input::J, Input::K},
                         ARROWS[] = {Input::LEFT, Input::DOWN, Input::UP, Input::RIGHT};
    constexpr int MOUSE = -1;
    auto touch = [](int finger) {
        return [finger](int lane, bool isDown) { PutTouch(finger, isDown ? Touch::BEGAN : Touch::ENDED, lane); };
    };
    for (const Put& put :
         {Put(touch(3)), Put(touch(MOUSE)), Put([&](int lane, bool isDown) { Input::PutKey(LETTERS[lane], isDown); }),
          Put([&](int lane, bool isDown) { Input::PutKey(ARROWS[lane], isDown); })}) {
        Open(nullptr);
        GameController::notDie = true;
        for (int i = 0; i < 5; i++) {
            BoxBase* note = AwaitNote(false);
            ASSERT_TRUE(note);
            put(note->lane, true);
            Engine::Step(1. / 60);
            EXPECT_TRUE(note->isTouched); // in the frame in which the touch arrives
            put(note->lane, false);
            Engine::Step(1. / 60);
        }
        EXPECT_EQ(GameController::THIS->Score().perfectCount, 5);
        GameController::notDie = false;
    }
}

// What is held when the song is paused can be held on when it goes on, with any finger; without one it has been let go.
TEST_F(FingersTest, FingersComeAndGoInAPause) {
    for (bool isBack : {true, false}) {
        Open(nullptr, "hard", 50, 62);
        GameController::notDie = true;
        auto& game = *GameController::THIS;
        BoxBase* note = AwaitNote(true);
        ASSERT_TRUE(note);
        PutTouch(0, Touch::BEGAN, note->lane);
        Engine::Step(1. / 60);
        EXPECT_TRUE(note->IsHeld());
        game.PauseGame();
        PutTouch(0, Touch::ENDED, note->lane);
        Engine::Step(1. / 60);
        int misses = game.Score().missCount;
        game.ResumeGame();
        Engine::Step(1. / 60);
        if (isBack) PutTouch(7, Touch::BEGAN, note->lane);
        while (game.gameState != GameController::PLAYING) Engine::Step(1. / 60);
        Engine::Step(1. / 60);
        EXPECT_EQ(note->IsHeld(), isBack);
        EXPECT_EQ(game.Score().missCount, misses);
        if (isBack) PutTouch(7, Touch::ENDED, note->lane);
        Engine::Step(1. / 60);
        EXPECT_FALSE(note->IsHeld());

        // A tap on what is left of it is no wrong one.
        PutTouch(0, Touch::BEGAN, note->lane);
        Engine::Step(1. / 60);
        EXPECT_EQ(game.Score().missCount, misses);
        PutTouch(0, Touch::ENDED, note->lane);
        Engine::Step(1. / 60);
        GameController::notDie = false;
    }
}

TEST_F(FingersTest, TheTutorialWaitsForATouch) {
    Open(nullptr);
    BoxBase* note = AwaitNote(false);
    ASSERT_TRUE(note);
    auto& game = *GameController::THIS;
    BoxBase* touched = nullptr;
    game.onTouchBox.Add(&game, [&](BoxBase* hit) { touched = hit; });
    game.PauseTutorial();
    double time = game.clock.songTime;
    for (int i = 0; i < 30; i++) Engine::Step(1. / 60);
    EXPECT_NEAR(game.clock.songTime, time, 0.02);
    PutTouch(0, Touch::BEGAN, note->lane);
    Engine::Step(1. / 60);
    EXPECT_EQ(touched, note);
    game.ResumeTutorial();
    for (int i = 0; i < 30; i++) Engine::Step(1. / 60);
    EXPECT_NEAR(game.clock.songTime, time + 0.5, 0.04);
}

// Whoever comes back from a pause touches the next note when its time has come, which may be a moment before the song goes on.
TEST_F(FingersTest, ATouchJustBeforeTheSongGoesOnCounts) {
    for (double before : {0.05, 1.}) { // seconds
        Open(nullptr);
        BoxBase* note = AwaitNote(false);
        ASSERT_TRUE(note);
        auto& game = *GameController::THIS;
        game.PauseGame();
        game.ResumeGame();
        for (int frame = 0; frame < int((2 - before) * 60); frame++) Engine::Step(1. / 60);
        ASSERT_EQ(game.gameState, GameController::PREPARING);
        PutTouch(0, Touch::BEGAN, note->lane);
        Engine::Step(1. / 60);
        PutTouch(0, Touch::ENDED, note->lane);
        while (game.gameState != GameController::PLAYING) Engine::Step(1. / 60);
        Engine::Step(1. / 60);
        EXPECT_EQ(note->isTouched, before < 1);
        EXPECT_EQ(Counts(), before < 1 ? "1 0 0 0 0" : "0 0 0 0 0");
    }
}
