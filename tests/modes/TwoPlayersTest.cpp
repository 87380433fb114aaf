#include "battle/SongTest.h"
#include "core/ui/CommonPopup.h"
#include "engine/draw/Text.h"
#include "engine/platform/Input.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "match/BopsterMatch.h"
#include "match/DataTransaction.h"
#include "modes/twoplayers/TwoBopsterSongUIDetail.h"

class TwoPlayersTest : public SongTest {
protected:
    void OpenForTwo(std::function<std::unique_ptr<TouchSource>()> source, const char* difficulty = "hard", int from = 20,
                    int to = 36, const std::string& song = "rooftop-relay") {
        GameController::makeTouchSource = std::move(source);
        LevelController::ins->startTimeCustom = from;
        LevelController::ins->endTimeCustom = to;
        Result opened = SongRun::Open(song, difficulty, "GameTwoBopster");
        ASSERT_TRUE(opened) << opened.error;
        Engine::Step(0.01);
        for (int frame = 0; frame < 100 && !GameController::THIS->isLevelLoaded; frame++) Engine::Step(0.01);
    }
    static GameController& Game() { return *GameController::THIS; }
    static BoxBase* AwaitNote(int side) {
        while (!SongRun::IsOver()) {
            for (BoxBase* note : Game().notes.live)
                if (note->side == side && !note->isTouched && !note->IsLongNote() && std::abs(note->ahead) < 0.1f) return note;
            Engine::Step(1. / 60);
        }
        return nullptr;
    }
    static void Tap(int side, int lane) {
        Vec at = Game().touchReader->PlaceOn(side, lane);
        Game().touchReader->Handle({Game().clock.songTime, side, BattleTouch::BEGAN, at});
        Game().touchReader->Handle({Game().clock.songTime, side, BattleTouch::ENDED, at});
    }
    // By how much more than the other one the winner has.
    static float Lead() {
        float first = float(Game().Score(0).points), second = float(Game().Score(1).points);
        return std::max(first, second) / std::max(1.f, std::min(first, second)) - 1;
    }
};

TEST_F(TwoPlayersTest, TwoPerfectPlayersEndCloseTogether) {
    for (bool isSelectPlayer1 : {true, false}) {
        LevelController::ins->isSelectPlayer1 = isSelectPlayer1;
        OpenForTwo(Bot(), "hard", 0, 0);
        Play();
        for (int side : {0, 1}) {
            EXPECT_GT(Game().Score(side).perfectCount, 50);
            EXPECT_EQ(Game().Score(side).TotalNote(), Game().Score(side).perfectCount);
        }
        EXPECT_LT(Lead(), 0.05f);
    }
}

// Takes a while: ./test --songs
class DISABLED_ManySongsForTwo : public TwoPlayersTest {};

TEST_F(DISABLED_ManySongsForTwo, EachIsFairAndInSight) {
    for (const SongRef& song : LevelController::ins->listAllSong)
        for (const char* difficulty : {"easy", "normal", "hard", "hell"}) {
            SCOPED_TRACE(Join(song->id, ", ", difficulty));
            OpenForTwo(Bot(), difficulty, 0, 0, song->id);
            Play();
            EXPECT_LT(Lead(), 0.05f) << Game().Score(0).points << " " << Game().Score(1).points;
