#include "battle/GameController.h"
#include "battle/notes/BoxBase.h"
#include "engine/draw/Camera.h"
#include "menus/HomeTest.h"
#include <set>

// The first minutes of people who have never seen such a game, by what they do with their fingers.
class TutorialTest : public HomeTest {
public:
    static constexpr float SONG = 70;         // seconds
    static constexpr int TAP = 12, LOOK = 20; // frames

    void Begin(DifficultMode difficulty) {
        GameConfig::IS_GO_TO_SCENE_GAME_IN_FIRST_TIME = 1;
        GameConfig::TUTORIAL_SONG_ID = "tutorial";
        PlayerDataKeys::SetGamePlayCount(0);
        PlayerDataKeys::isFirstOpenInSession = true;
        level->ChooseDifficulty(difficulty);
        lessons.clear();
        Open("Home");
        Follow(R"(
            tap "Tap to start"
            wait "What are you looking for down here?"
            tap "Skip")");
        while (!GameController::THIS || GameController::THIS->gameState != GameController::PLAYING) Step(1);
    }
    static void Put(int finger, bool isDown, Vec at) {
        Input::Put({finger, isDown ? Touch::BEGAN : Touch::ENDED, GameController::THIS->mainCamera->ToPixels() * at, 0});
    }
    void TapWhatTheHandShows(int) {
        SceneObject* hand = Scenes::FindObject("tutorial-hand");
        if (!hand) return;
        Vec at = hand->WorldAt();
        Step(LOOK);
        bool isHeld = Scenes::FindObject("tutorial-long-note");
        Put(0, true, at);
        Step(isHeld ? 2 * 60 : TAP);
        Put(0, false, at);
    }
    void TapEverything(int frame) {
        for (int lane = 0; lane < 4; lane++)
            if (int moment = (frame + 3 * lane) % TAP; moment < 2)
                Put(lane, moment == 0, {GameController::THIS->sides[0].laneX[std::size_t(lane)], -2});
    }
    // To the end of the song, which leads back to the start screen, or until patience is out.
    void Play(void (TutorialTest::*newcomer)(int frame), float patience) {
        for (int frame = 0; frame < int(patience * 60) && GameController::THIS; frame++) {
            for (const char* lesson : {"tutorial-hand", "tutorial-opponent-note", "tutorial-long-note", "tutorial-wrong-tap"})
                if (Scenes::FindObject(lesson)) lessons.insert(lesson);
            bool isWaiting = GameController::THIS->gameState == GameController::PAUSE_TUTORIAL;
            ASSERT_TRUE(isWaiting || !Scenes::FindObject("tutorial-hand")) << "a hand was left behind";
            if (newcomer) (this->*newcomer)(frame);
            Step(1);
        }
    }
    std::set<std::string> lessons; // that came
};

TEST_F(TutorialTest, EveryNewcomerGetsThroughTheFirstSong) {
    for (auto difficulty : {DifficultMode::normal, DifficultMode::hard}) { // hard: two notes at once
        Begin(difficulty);
        Play(&TutorialTest::TapWhatTheHandShows, 5 * SONG);
        EXPECT_EQ(Scenes::ActiveName(), "Home");
        EXPECT_EQ(lessons.size(), 4u);
    }
    Begin(DifficultMode::normal);
    Play(&TutorialTest::TapEverything, 1.5f * SONG);
    EXPECT_EQ(Scenes::ActiveName(), "Home");
    EXPECT_TRUE(lessons.contains("tutorial-wrong-tap"));

    Begin(DifficultMode::normal);
    Play(nullptr, 30);
    ASSERT_TRUE(GameController::THIS);
    EXPECT_EQ(GameController::THIS->gameState, GameController::PAUSE_TUTORIAL) << "the song waits for him";
    EXPECT_EQ(GameController::THIS->Score().missCount, 0);
    Follow(R"(
        tap "Skip"
        wait "Free play")");
}
