/*
 * Plays the first song the way different newcomers would and checks which lessons they get.
 * Prepare sets the conditions of a first start and empties the records, Begin goes on until the
 * song is playing, and Play then calls one newcomer's method in each round. Play notes lessons,
 * score and least health as it goes, because the game controller is gone once the song has led to
 * the hub. The tests judge by these records afterwards.
 */
#include "battle/GameController.h"
#include "battle/notes/BoxBase.h"
#include "core/SceneNames.h"
#include "engine/draw/Camera.h"
#include "menus/HomeTest.h"
#include "menus/story/Dialog.h"
#include "songs/CurrentPlay.h"
#include "songs/SongSeries.h"

// The first minutes of people who have never seen such a game, by what they do with their fingers.
class TutorialTest : public HomeTest {
public:
    static constexpr float SONG = 70;         // seconds
    // At 60 frames a second a tap lasts 0.2 s and a look a third of a second.
    static constexpr int TAP = 12, LOOK = 20; // frames

    // Everything is set before Home is opened, which acts on it. The records are emptied here
    // because one test may begin several times.
    void Prepare(DifficultMode difficulty) {
        GameConfig::IS_GO_TO_SCENE_GAME_IN_FIRST_TIME = 1;
        GameConfig::TUTORIAL_SONG_ID = "tutorial";
        PlayerDataKeys::SetWeekCompleted(GameMode::StoryMode, "tutorial", false);
        PlayerDataKeys::isFirstOpenInSession = true;
        CurrentPlay::ins->ChooseDifficulty(difficulty);
        lessons.clear();
        leastHealth = 1;
        Open("Home");
    }

    void Begin(DifficultMode difficulty) {
        Prepare(difficulty);
        // Play uses the controller at once, so this returns no sooner than the controller exists
        // and its state is PLAYING.
        Follow(R"(
            tap "Tap to start"
            wait "What are you looking for down here?"
            back)"); // skips the conversation
        while (!GameController::THIS || GameController::THIS->gameState != GameController::PLAYING) Step(1);
    }

    // Takes a place in the world and turns it into pixels with the main camera, so a song's scene
    // must be open.
    static void Put(int finger, bool isDown, Vec at) {
        Input::Put({finger, isDown ? Touch::BEGAN : Touch::ENDED, GameController::THIS->mainCamera->ToPixels() * at, 0});
    }

    void TapWhatTheHandShows(int) {
        SceneObject* hand = Scenes::FindObject("tutorial-hand");
        if (!hand) return;
        // The place is kept before the look, as the hand may be gone or elsewhere by the time the
        // finger comes down.
        Vec at = hand->WorldAt();
        Step(LOOK);
        bool isHeld = Scenes::FindObject("tutorial-long-note");
        Put(0, true, at);
        // The steps taken here are not counted by Play: a tap costs 20 + 12 frames, a held note 20
        // + 120, yet each is a single round. Patience therefore limits rounds, and the song may
        // run for longer than its seconds.
        Step(isHeld ? 2 * 60 : TAP);
        Put(0, false, at);
    }

    void TapHollowArrows(int) {
        for (BoxBase* note : GameController::THIS->notes.live)
            if (note->isOpponent && note->isShowNote && !note->isTouched && note->ahead < 0.2f && !IsTold()) {
                // Touches the first of the opponent's arrows that is about to arrive, then returns
                // at once, because the step may change the list being walked through.
                Put(0, true, {GameController::THIS->sides[0].laneX[note->lane], -2});
                Step(1);
                return Put(0, false, {});
            }
        TapWhatTheHandShows(0);
    }

    void TapEverything(int frame) {
        // Each lane has a finger of its own that goes down in one frame and up in the next, every
        // 12 frames. The lanes are 3 frames apart: lane 0 is touched at frame 0, lane 3 at 3, lane
        // 2 at 6 and lane 1 at 9.
        for (int lane = 0; lane < 4; lane++)
            if (int moment = (frame + 3 * lane) % TAP; moment < 2)
                Put(lane, moment == 0, {GameController::THIS->sides[0].laneX[lane], -2});
    }

    static bool IsTold() { return Scenes::Root()->GetBelow<Dialog>() && !Scenes::FindObject("tutorial-hand"); }

    // Plays to the end of the song, which leads to the hub, or until patience is out.
    void Play(void (TutorialTest::*newcomer)(int frame), float patience) {
        for (int frame = 0; frame < int(patience * 60) && GameController::THIS; frame++) {
            // A lesson is noted when it differs from the last one noted. Two that show together
            // are thus noted in turns, frame after frame, so the list tells which lessons came and
            // which was first, but not how often.
            for (const char* lesson : {"tutorial-hand", "tutorial-opponent-note", "tutorial-long-note", "tutorial-wrong-tap",
                                       "tutorial-hollow-tap", "tutorial-drain"})
                if (Scenes::FindObject(lesson) && (lessons.empty() || lessons.back() != lesson)) lessons.push_back(lesson);
            score = GameController::THIS->Score();
            leastHealth = std::min(leastHealth, GameController::THIS->GetHealth());
            // Both are taken before the newcomer acts. Misses are compared when the player was
            // being told something before and after the step, since a pause that ends in between
            // may let notes pass.
            bool isWaiting = GameController::THIS->gameState == GameController::PAUSE_TUTORIAL, wasTold = IsTold();
            ASSERT_TRUE(isWaiting || !Scenes::FindObject("tutorial-hand")) << "a hand was left behind";
            if (newcomer) (this->*newcomer)(frame);
            Step(1);
            if (isWaiting && wasTold && GameController::THIS && IsTold())
                ASSERT_EQ(GameController::THIS->Score().missCount, score.missCount) << "no note passes a player who is listening";
        }
    }

    bool HasHeard(const char* lesson) const { return std::ranges::count(lessons, lesson) > 0; }

    std::vector<std::string> lessons; // names of the lessons, in the order in which they came
    PlayScore score;
    float leastHealth = 1;
};

TEST_F(TutorialTest, EveryNewcomerGetsThroughTheFirstSong) {
    for (auto difficulty : {DifficultMode::normal, DifficultMode::hard}) { // hard: two notes at once
        Begin(difficulty);
        // Five lengths of the song, 350 s or 21,000 rounds, leave room for the pauses of the
        // lessons.
        Play(&TutorialTest::TapWhatTheHandShows, 5 * SONG);
        EXPECT_EQ(Scenes::ActiveName(), SceneNames::SCENE_MODE_SELECT());
        EXPECT_EQ(score.goodCount + score.coolCount + score.badCount, 0) << "taps that follow the hand are perfect";
        for (const char* lesson : {"tutorial-opponent-note", "tutorial-long-note", "tutorial-wrong-tap", "tutorial-drain"})
            EXPECT_TRUE(HasHeard(lesson)) << lesson;
    }
    Begin(DifficultMode::normal);
    Play(&TutorialTest::TapEverything, 1.5f * SONG);
    EXPECT_EQ(Scenes::ActiveName(), SceneNames::SCENE_MODE_SELECT());
    EXPECT_TRUE(HasHeard("tutorial-wrong-tap"));
    EXPECT_LT(leastHealth, 0.4f) << "wrong taps cost health";

    Begin(DifficultMode::normal);
    // This newcomer never touches the screen, so the first lesson that wants a tap must hold the
    // song.
    Play(nullptr, 30);
    ASSERT_TRUE(GameController::THIS);
    EXPECT_EQ(GameController::THIS->gameState, GameController::PAUSE_TUTORIAL) << "the song waits for the newcomer";
    EXPECT_EQ(GameController::THIS->Score().missCount, 0);
    Follow(R"(
        tap "Skip"
        wait "Free play")");
}

TEST_F(TutorialTest, ATapOnAHollowArrowTellsWhoseItIs) {
    Begin(DifficultMode::normal);
    Play(&TutorialTest::TapHollowArrows, 40);
    auto told = std::ranges::find(lessons, "tutorial-hollow-tap");
    EXPECT_NE(told, lessons.end());
    // Searches just the lessons before the hollow one; getting `told` back means that none of them
    // was about a wrong tap.
    EXPECT_EQ(std::find(lessons.begin(), told, "tutorial-wrong-tap"), told) << "the tap's timing was good";
}

TEST_F(TutorialTest, AtAKeyboardEnterGoesOnAndTheKeysAreNamed) {
    Prepare(DifficultMode::normal);
    auto isPlaying = [] { return GameController::THIS && GameController::THIS->gameState == GameController::PLAYING; };
    // Enter alone has to lead through everything. Each press takes 10 frames down and 10 up, so
    // 200 presses give up after 4,000 frames.
    for (int press = 0; press < 200 && !isPlaying(); press++)
        for (bool isDown : {true, false}) {
            Input::PutKey(Input::ENTER, isDown);
            Step(10);
        }
    ASSERT_TRUE(isPlaying());
    EXPECT_TRUE(IsShown("tutorial-keys"));
    Put(0, true, {});
    Step(2);
    EXPECT_FALSE(IsShown("tutorial-keys")) << "whoever has a finger on the screen needs no names of keys";
}

// Where notes rise, nobody is taught, nor kept waiting.
TEST_F(TutorialTest, OnlyTheOrdinaryStoryTeaches) {
    // Has to come first, because the name of the scene to open follows from the mode chosen here.
    SongSeries::ins->StartGame(GameMode::StoryModeNoteUp, "tutorial");
    Open(CurrentPlay::ins->GetSceneGameName().c_str());
    Follow(R"(tap "Skip")");
    Play(nullptr, 15);
    ASSERT_TRUE(GameController::THIS);
    // Of 15 s without a touch more than 8 must be song, which a lesson waiting for a tap would
    // prevent.
    EXPECT_GT(GameController::THIS->clock.songTime, 8);
    EXPECT_TRUE(lessons.empty());
    EXPECT_FALSE(Scenes::FindObject("SkipTutorial")->IsActive());
}
