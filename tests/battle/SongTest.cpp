/*
 * Plays parts of real songs with a bot or with nobody and checks how notes, touches and song time
 * stay together. A test opens a part, steps frames with Play or by itself, disturbs the song on
 * the way with pauses, seeks, rewinds or other speeds, and then reads the score. The text "n 0 0 0
 * 0" from Counts is the usual proof that no note was judged worse than perfect or missed.
 */
#include "battle/SongTest.h"
#include "Allocations.h"
#include "songs/Change.h"
#include "songs/CurrentPlay.h"

TEST_F(SongTest, PerfectFingersHitAllNotesAndNoneLose) {
    Open(Bot());
    Play();
    auto& game = *GameController::THIS;
    EXPECT_EQ(game.gameState, GameController::PRE_GAME_OVER);
    EXPECT_GT(game.Score().perfectCount, 15);
    EXPECT_EQ(Counts(), Join(game.Score().perfectCount, " 0 0 0 0"));
    // A combo as long as the number of perfect notes was never broken.
    EXPECT_EQ(game.Score().longestCombo, game.Score().perfectCount);

    CurrentPlay::ins->ChooseMode(GameMode::FreePlay);
    Open(Nobody);
    Play();
    EXPECT_EQ(GameController::THIS->gameState, GameController::GAME_OVER);
    EXPECT_EQ(GameController::THIS->Score().perfectCount, 0);
}

// At the usual speed a note is perfect within 80 ms, good within 120 and cool within 144.
TEST_F(SongTest, ATouchIsJudgedByItsOwnTimeWhateverTheFrameRate) {
    // The first of every seven frames takes 1/12 s or 83 ms, more than the whole 80 ms of a
    // perfect touch. A judgement by frame time would go wrong there.
    Step uneven = [n = 0]() mutable { return n++ % 7 ? 1. / 90 : 1. / 12; };

    struct {
        double shift;
        int PlayCounts::*count;
    } const cases[] = {{0.07, &PlayCounts::perfectCount}, {-0.07, &PlayCounts::perfectCount}, {0.11, &PlayCounts::goodCount},
                       {-0.11, &PlayCounts::goodCount},   {0.135, &PlayCounts::coolCount},    {0.16, &PlayCounts::badCount}};

    // The shifts fall between the limits: 70 ms is perfect, 110 is good, 135 is cool and 160 is
    // past them all, so bad.
    for (auto& c : cases) {
        std::string results;
        // The list takes a copy of the uneven step for each case, so its count begins at 0 again.
        for (const Step& step : {Step([] { return 1. / 30; }), Step([] { return 1. / 60; }), Step([] { return 1. / 120; }),
                                 Step([] { return 1. / 144; }), uneven}) {
            Open(Bot(c.shift), "hard", 44, 57); // this part has held notes
            Play(1000, step);
            auto& game = *GameController::THIS;
            EXPECT_EQ(game.gameState, GameController::PRE_GAME_OVER);
            // More than nine tenths of the notes must get the expected judgement: of 30 notes, at
            // least 28.
            EXPECT_GT((game.Score().*c.count) * 10, game.Score().TotalNote() * 9) << c.shift << ": " << Counts();
            std::string result = Join(Counts(), ": ", game.Score().points, " points");
            // The first frame rate sets the result that the other four must repeat, down to the
            // points.
            if (results.empty()) results = result;
            EXPECT_EQ(result, results) << c.shift;
        }
    }
}

TEST_F(SongTest, NotesStayWithTheMusicThroughPausesHitchesSeeksAndRewinds) {
    Open(Bot());
    Play(23);
    auto& game = *GameController::THIS;
    game.PauseGame();
    for (int i = 0; i < 60; i++) Engine::Step(1. / 60);
    EXPECT_NEAR(game.clock.songTime, 23, 0.05);
    game.ResumeGame();
    Play(25);
    // One frame of half a second, the hitch: the notes due within it must still be hit.
    Engine::Step(0.5);
    Play(28);
    EXPECT_EQ(game.Score().missCount, 0) << Counts();
    game.flow.Rewind(3);
    Play(27);
    game.speed.ChangeSpeed(game.clock.boxSpeed * 1.5f);
    Play(31);
    // Leaps over the notes from 31 to 34. They must not count as missed, as the final counts show.
    game.SeekToTime(34);
    Play();
    EXPECT_EQ(Counts(), Join(game.Score().perfectCount, " 0 0 0 0"));
    EXPECT_EQ(game.gameState, GameController::PRE_GAME_OVER);
}

// However fast the notes come, a hold ends where the music does, and no speed is refused but none at all.
TEST_F(SongTest, NotesTakeAnotherSpeedOnTheirWay) {
    Open(Bot(), "hard", 50, 62);
    Play(51);
    auto& game = *GameController::THIS;
    float speed = game.clock.boxSpeed;
    game.speed.ChangeScrollSpeed(0, 0);
    EXPECT_EQ(game.clock.boxSpeed, speed);
    game.speed.ChangeScrollSpeed(1.5f, 0);
    EXPECT_EQ(game.clock.boxSpeed, speed * 1.5f);
    game.speed.AddScrollSpeed(-speed, 2);
    Play(52);
    // One of the two seconds has passed, so half of the change is done: 1.5 - 0.5 = 1 times the
    // first speed.
    EXPECT_NEAR(game.clock.boxSpeed, speed, 0.2f);
    int holds = 0;
    while (!DirectPlay::IsOver()) {
        for (const BoxBase* note : game.notes.live)
            if (note->IsLongNote() && !note->isOpponent && game.clock.songTime > note->boxBaseData->EndTime() + 0.02) {
                EXPECT_TRUE(note->isTouchEnded);
                holds++;
            }
        Engine::Step(1. / 60);
    }
    // Makes sure that the check in the loop ran at all.
    EXPECT_GT(holds, 0);
    EXPECT_EQ(Counts(), Join(game.Score().perfectCount, " 0 0 0 0"));
}

// The player takes the opponent's notes, also those that come a second time.
TEST_F(SongTest, SidesCanBeSwapped) {
    std::map<const float, bool> isOpponents; // notes by their time
    auto look = [&](auto see) {
        Play(25);
        // Goes back before looking, so that the notes seen are those that come a second time.
        GameController::THIS->SeekToTime(20);
        while (!DirectPlay::IsOver()) {
            for (const BoxBase* note : GameController::THIS->notes.live) see(note->boxBaseData->start_time, note->isOpponent);
            Engine::Step(1. / 60);
        }
        EXPECT_EQ(Counts(), Join(GameController::THIS->Score().perfectCount, " 0 0 0 0"));
    };
    Open(Bot());
    look([&](float time, bool isOpponent) { isOpponents[time] = isOpponent; });
    EXPECT_GT(isOpponents.size(), 30);
    Change(&PlayChoices::isSwapCharacter, true);
    Open(Bot());
    look([&](float time, bool isOpponent) {
        // Both runs read the same chart, so the times match exactly. Notes that the first run
        // didn't see are passed over.
        if (auto known = isOpponents.find(time); known != isOpponents.end()) EXPECT_NE(isOpponent, known->second) << time;
    });
}

// Once there are as many of all things as the song ever needs at a time.
TEST_F(SongTest, AFrameAsksForNoMemory) {
    Open(Bot(), "hell", 0, 0, "power-line-flight");
    Play(45); // here the song's second stage is shown
    auto& game = *GameController::THIS;
    // The stretch up to 45 has been played once, so what it needs exists by now. The count is read
    // after the seek, which may itself ask for memory.
    game.SeekToTime(30);
    game.Score().perfectCount = 0;
    long before = Allocations();
    while (game.clock.songTime < 45) Engine::Step(1. / 60, false);
    EXPECT_EQ(Allocations(), before);
    // Shows that notes were really played in the measured stretch.
    EXPECT_GT(game.Score().perfectCount, 10);
}

TEST_F(SongTest, ASongThatIsAskedForByNameIsPlayedToItsEnd) {
    GameController::makeTouchSource = Bot();
    ChoosePart(40, 50);
    ASSERT_TRUE(DirectPlay::Open("rooftop-relay", "easy"));
    Result played = DirectPlay::Play();
    EXPECT_TRUE(played) << played.error;
    EXPECT_GT(GameController::THIS->Score().perfectCount, 3);
}

TEST_F(SongTest, APartBehindTheEndIsTheWholeSong) {
    Open(Bot(), "hard", 1000, 0);
    Play(10);
    ASSERT_TRUE(GameController::THIS) << "the song isn't left";
    EXPECT_GT(GameController::THIS->Score().perfectCount, 0);
}

// Without a window nobody would see the message that it can't be played.
TEST_F(SongTest, ARunEndsWhereTheSongCannot) {
    // Puts plain text in the place of the song's music, so that it can't be decoded and song time
    // doesn't move.
    AddContent("MusicData/rooftop-relay_Inst.mp3", "no music");
    Open(Bot());
    Result played = DirectPlay::Play();
    EXPECT_EQ(played.error.find("the song has stood still"), 0u) << played.error;
    EXPECT_NE(errors.find("rooftop-relay_Inst"), errors.npos) << errors;
    // The error was wanted here. The fixture's destructor fails the test if one is left.
    errors.clear();
}
