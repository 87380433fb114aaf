#include "battle/SongTest.h"
#include "engine/draw/Camera.h"
#include "engine/platform/Input.h"

// Songs that are played by touches, mouse and keys, not by a bot.
class FingersTest : public SongTest {
protected:
    using Put = std::function<void(int lane, bool isDown)>;

    static const NoteSide& Side() { return GameController::THIS->sides[0]; }

    static void PutTouch(int finger, Touch::Phase phase, int lane) {
        Vec at{Side().laneX[lane], -1};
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
        while (!DirectPlay::IsOver() && !(note = Arriving(isLong))) Engine::Step(1. / 60);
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
        Hits::notDie = true;
        for (int i = 0; i < 5; i++) {
            BoxBase* note = AwaitNote(false);
            ASSERT_TRUE(note);
            put(note->lane, true);
            Engine::Step(1. / 60);
            EXPECT_TRUE(note->isTouched); // a touch counts in the frame in which it arrives
            put(note->lane, false);
            Engine::Step(1. / 60);
        }
        EXPECT_EQ(GameController::THIS->Score().perfectCount, 5);
        Hits::notDie = false;
    }
}

TEST_F(FingersTest, AHitIsWorthItsTimingItsComboAndTheDifficulty) {
    struct {
        float late; // 0: exactly on time; 1: at the edge of what a touch reaches
        int points;
    } const hits[] = {{0, 1 + 2}, {0, 2 + 2}, {0.6f, 2}, {0.8f, 1}, {0.95f, 0}};

    for (auto [difficulty, more] : {std::pair("easy", 0), {"hard", 2}}) {
        Open(nullptr, difficulty);
        Hits::notDie = true;
        auto& game = *GameController::THIS;
        for (auto& [late, points] : hits) {
            SCOPED_TRACE(Join(difficulty, ", late by ", late));
            BoxBase* note = AwaitNote(false);
            ASSERT_TRUE(note);
            while (note->ahead > -late * game.clock.TouchAreaScale()) Engine::Step(1. / 480);
            int before = game.Score().points;
            PutTouch(0, Touch::BEGAN, note->lane);
            Engine::Step(1. / 480);
            PutTouch(0, Touch::ENDED, note->lane);
            EXPECT_TRUE(note->isTouched);
            EXPECT_EQ(game.Score().points - before, points + more + 1);
        }
        Hits::notDie = false;
    }
}

// What is held when the song is paused can be held on when it goes on, with any finger; without one it has been let go.
TEST_F(FingersTest, FingersComeAndGoInAPause) {
    for (bool isBack : {true, false}) {
        Open(nullptr, "hard", 50, 62);
        Hits::notDie = true;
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

        // A tap on the rest of a note that was let go isn't a wrong press.
        PutTouch(0, Touch::BEGAN, note->lane);
        Engine::Step(1. / 60);
        EXPECT_EQ(game.Score().missCount, misses);
        PutTouch(0, Touch::ENDED, note->lane);
        Engine::Step(1. / 60);
        Hits::notDie = false;
    }
}

TEST_F(FingersTest, TheTutorialWaitsForATouch) {
    Open(nullptr);
    BoxBase* note = AwaitNote(false);
    ASSERT_TRUE(note);
    auto& game = *GameController::THIS;
    BoxBase* touched = nullptr;
    game.hits->onTouchBox.Add(&game, [&](BoxBase* hit) { touched = hit; });
    game.flow.PauseTutorial();
    double time = game.clock.songTime;
    for (int i = 0; i < 30; i++) Engine::Step(1. / 60);
    EXPECT_NEAR(game.clock.songTime, time, 0.02);
    PutTouch(0, Touch::BEGAN, note->lane);
    Engine::Step(1. / 60);
    EXPECT_EQ(touched, note);
    game.flow.ResumeTutorial();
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

namespace {
// One finger that slides over the lanes, and is lifted only to strike the same lane again.
class SlidingFinger : public TouchSource {
public:
    explicit SlidingFinger(float hertz) : hertz(hertz) {} // slides to and fro so often a second; 0: from note to note

    void Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) override {
        const std::vector<float>& laneX = battle.sides[0].laneX;
        auto put = [&](BattleTouch::Phase phase) { touches.push_back({until, 0, phase, {x, -2}}); };
        if (hertz > 0) {
            float way = 2 * std::abs(std::fmod(float(until) * hertz, 1.f) - 0.5f);
            x = std::lerp(laneX.front(), laneX.back(), way);
        } else if (const BoxBase* next = Next(battle, until)) {
            constexpr float STEP = 0.7f; // units a frame
            float to = laneX[next->lane];
            if (x == to && next->boxBaseData->start_time <= until && isDown) put(BattleTouch::ENDED), isDown = false;
            x = std::clamp(to, x - STEP, x + STEP);
        }
        put(std::exchange(isDown, true) ? BattleTouch::MOVED : BattleTouch::BEGAN);
    }

private:
    static const BoxBase* Next(const Battle& battle, double until) { // the first note for which it is time to go
        for (const BoxBase* note : battle.notes.live)
            if (!note->isOpponent && !note->isTouched && note->boxBaseData->start_time < until + 0.08) return note;
        return nullptr;
    }

    float hertz, x = 0;
    bool isDown = false;
};
} // namespace

// A slide is for going from one note to the next.
TEST_F(FingersTest, SlidingIsFreeAndSwingingBlindlyLoses) {
    for (float hertz : {0.f, 1.f, 3.f, 8.f}) {
        SCOPED_TRACE(hertz);
        Open([hertz] { return std::make_unique<SlidingFinger>(hertz); }, "hard", 2, 60);
        Play();
        auto& game = *GameController::THIS;
        EXPECT_EQ(game.gameState, hertz > 0 ? GameController::GAME_OVER : GameController::PRE_GAME_OVER) << Counts();
        if (hertz == 0) EXPECT_EQ(game.Score().missCount, 0) << Counts();
    }
}
