/*
 * A bot's touches are recorded into a file and played back at another frame rate, which must give
 * the same counts; then a broken tape must name its bad line.
 */
#include "battle/touch/TouchTape.h"
#include "battle/SongTest.h"
#include <fstream>

TEST_F(SongTest, RecordedTouchesGiveTheSamePlay) {
    std::string file = folder / "touches", error;
    Open([&] { return std::make_unique<TouchRecorder>(std::make_unique<BotTouches>(0.1), file); });
    Play(24);
    // The replay below has no pause, so this one must leave no trace in the result.
    GameController::THIS->PauseGame();
    GameController::THIS->ResumeGame();
    Play();
    std::string report = DirectPlay::Report(), counts = Counts();
    EXPECT_GT(GameController::THIS->Score().goodCount, 10);

    Open(Nobody); // the recorder writes at its end
    std::shared_ptr<TouchTape> tape = TouchTape::Open(file, error);
    ASSERT_EQ(error, "");
    Open([&] { return std::make_unique<TouchTape>(*tape); });
    Play(1000, [] { return 1. / 75; });
    EXPECT_EQ(Counts(), counts);

    std::ofstream(file) << "1.5 0 0 -2.1 -2.9\n\n1.6 0 9 -2.1 -2.9\n";
    TouchTape::Open(file, error);
    EXPECT_EQ(error, file + ", line 3: expected time, finger, phase, x and y, found \"1.6 0 9 -2.1 -2.9\"");
}
