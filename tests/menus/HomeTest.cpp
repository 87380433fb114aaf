/*
 * Plays through the start screen and the menus behind it in a simulated engine, mostly with
 * scripts of touches, and checks which scene, music and saved progress come out. The fixture has
 * already opened "Home" once, with the intro marked as seen, before a test body runs. Tests that
 * need a new player or a new day therefore change the saved settings or the session flag first and
 * then open the scene again. Time moves only when a helper steps frames, so the frame counts
 * decide at which moment a touch or a check falls.
 */
#include "menus/HomeTest.h"
#include "audio/AudioManager2.h"
#include "core/SceneNames.h"
#include "core/SettingController.h"
#include "core/storage/InUseSlot.h"
#include "core/ui/CommonPopup.h"
#include "engine/Log.h"
#include "engine/Time.h"
#include "engine/sound/AudioSource.h"
#include "flow/loading/SceneLoading.h"
#include "menus/home/GameIntroController.h"
#include "menus/home/HomeStage.h"
#include "songs/SongDataLoaderController.h"
#include "songs/Weeks.h"

static std::string Hub() { return SceneNames::SCENE_MODE_SELECT(); }

TEST_F(HomeTest, ANewPlayerIsLedThroughHisFirstSong) {
    GameConfig::IS_GO_TO_SCENE_GAME_IN_FIRST_TIME = 1;
    GameConfig::TUTORIAL_SONG_ID = "tutorial";
    // Setting the count makes the result independent of the opening in the fixture. The second
    // round sets it to 1; of the three openings from there on only the two with the session flag
    // raised count, which gives the 3 expected at the end.
    for (int launch : {1, 2}) { // the first time, the player closes the game at once
        PlayerDataKeys::SetGamePlayCount(launch - 1);
        PlayerDataKeys::isFirstOpenInSession = true;
        Open("Home");
    }
    EXPECT_EQ(Weeks::GetMaxWeekUnlocked(GameMode::StoryMode), 0);
    Open("Home"); // the start screen opens once more, as after a change of language
    // The two taps on "Skip" leave different things, first the talk and then the lesson. The wait
    // for the hand between them keeps the second tap from landing while the talk is still there.
    Follow(R"(
        tap "Tap to start"
        wait "What are you looking for down here?"
        tap "Skip"
        wait tutorial-hand
        tap "Skip"
        wait "Free play")");
    EXPECT_EQ(Weeks::GetMaxWeekUnlocked(GameMode::StoryMode), 1) << "the lesson counts as the first week";
    EXPECT_EQ(Scenes::ActiveName(), Hub());

    PlayerDataKeys::isFirstOpenInSession = true; // the next day
    Open("Home");
    // No talk and no lesson may come in between this time, or the wait for the hub's text would
    // fail.
    Follow(R"(
        tap "Tap to start"
        wait "Free play")");
    EXPECT_EQ(PlayerDataKeys::GetGamePlayCount(), 3);
}

TEST_F(HomeTest, AnIntroIsShownOnceAndTheStartScreenAlwaysComesBack) {
    // Looks the object up on each call, because every Open loads the scene anew. The Hud is
    // inactive while an intro has the screen.
    auto isHidden = [] { return !Scenes::FindObject("Hud")->IsActive(); };
    for (const char* way : {"tap \"Skip\"", "+9 wait \"Tap to start\""}) {
        // Drops the seen mark left by the fixture or by the round before; without this the second
        // way would find no intro to sit through.
        Settings::DeleteAll();
        PlayerDataKeys::isFirstOpenInSession = true;
        Open("Home");
        EXPECT_TRUE(isHidden());
        Step(30);
        EXPECT_TRUE(GameIntroStorage::IsIntroSeen(INTRO)) << "an intro counts as seen as soon as it plays";
        Follow(way);
        Step(2);
        EXPECT_FALSE(isHidden()) << way;
        EXPECT_TRUE(AudioManager2::Instance()->IsPlayingBGM());
    }
    Settings::DeleteAll();
    PlayerDataKeys::isFirstOpenInSession = true;
    Open("Home");
    // Only the two frames of Open have passed here. That the Hud is there at the next day's
    // opening shows that an intro skipped this early is used up as well.
    GameIntroController::ins->SkipGameIntro(); // before it has begun
    Step(30);
    PlayerDataKeys::isFirstOpenInSession = true; // the next day
    Open("Home");
    EXPECT_FALSE(isHidden());

    Log::Listen([](Log::Level, std::string_view) {}); // silences the error that the second video is missing
    // The first entry has been seen by now, so it is "gone" that makes an intro available.
    // Preloading already hides the Hud, so a video that can't play has to bring it back, and it
    // must not be marked as seen.
    auto config = std::make_shared<GameIntroDataConfig>();
    config->listGameIntroData = {{INTRO}, {"gone"}};
    auto intro = GameIntroController::ins;
    intro->gameIntroDataConfig = config;
    intro->PreloadGameIntro();
    EXPECT_TRUE(isHidden() && intro->HasGameIntroAvailable() && intro->IsPreloaded());
    intro->PlayGameIntro();
    EXPECT_FALSE(isHidden());
    EXPECT_FALSE(GameIntroStorage::IsIntroSeen("gone"));
    Log::Listen(nullptr);
}

TEST_F(HomeTest, TheBandPlaysOnFromMenuToMenu) {
    Step(60);
    AudioSource& music = *AudioManager2::Instance()->bgmSource;
    HomeStage* stage = Scenes::Find<HomeStage>();
    ASSERT_TRUE(stage && music.IsPlaying());
    // Both clocks are read at the same moment, so their later differences can be compared. Music
    // that had started again from the beginning would lag by the whole time spent in the menus,
    // far more than 0.05 seconds.
    double heard = music.GetTime(), start = Time::game;
    Follow(R"(
        tap "Tap to start"
        wait "Free play"
        +1 back
        wait "Tap to start")");
    // The same pointer means that the stage was carried through both changes of scene and not
    // built again.
    EXPECT_EQ(Scenes::Find<HomeStage>(), stage);
    EXPECT_NEAR(music.GetTime() - heard, Time::game - start, 0.05);
    Follow(R"(
        tap "Tap to start"
        tap "Free play"
        tap FreePlay/Play
        wait Pause)");
    EXPECT_FALSE(Scenes::Find<HomeStage>()) << "the battle has a stage of its own";
}

// With touches alone, from the start screen through a lost song and back to where it was chosen.
TEST_F(HomeTest, APlayerFindsHisWayThroughASong) {
    Follow(R"(
        tap "Tap to start"
        tap "Free play"
        tap FreePlay/Play
        tap Pause
        wait PauseMenu)");
    EXPECT_EQ(Time::scale, 0);
    Follow(R"(
        tap "Settings"
        tap SettingScreen/Music
        tap SettingScreen/Close)");
    EXPECT_FALSE(SettingController::isBgMusicOn());
    // No note is ever touched, so the song is lost by itself and GameOver comes. The second round
    // ends with Home instead of a replay, and the last tap on FreePlay/Play proves that this leads
    // to the song list and not to the start screen.
    Follow(R"(
        tap "Continue"
        tap GameOver/Next
        tap Revival/Decline
        tap Result/ReplayFirst
        tap "No, thanks"
        tap Pause
        tap "Continue"
        tap GameOver/Next
        tap Revival/Decline
        tap Result/Home
        tap FreePlay/Play
        wait Pause)");
}

TEST_F(HomeTest, TheBackKeyLeadsOutStepByStep) {
    // The first back pauses the running song. The second closes only the settings that lie over
    // the pause menu, so "Continue" is still there and time still stands.
    Follow(R"(
        tap "Tap to start"
        tap "Free play"
        tap FreePlay/Play
        wait Pause
        +3 back
        tap "Settings"
        +1 back
        wait "Continue")");
    EXPECT_FALSE(Scenes::FindObject("SettingScreen")->IsActive());
    EXPECT_EQ(Time::scale, 0);
    // Back in the pause menu means going on with the song; time is checked 20 frames later, not at
    // once.
    Follow("back");
    Step(20);
    EXPECT_EQ(Time::scale, 1);
    // Each back goes up one level: song list, hub, start screen, question. The last one answers
    // the question with no.
    Follow(R"(
        back
        tap PauseMenu/Home
        wait "Rooftop Relay"
        +1 back
        wait "Free play"
        +1 back
        wait "Tap to start"
        +1 back
        wait "Leave the game?"
        +1 back)");
    Step(20);
    EXPECT_FALSE(CommonPopup::ins()->IsOpen()) << "the player stays";
    Follow(R"(
        back
        tap "Yes")");
    Step(1);
    EXPECT_TRUE(Engine::IsQuitting());
}

// Whoever taps and goes back again at any moment still has a menu before him, with the band in it.
TEST_F(HomeTest, APlayerWhoCantDecideIsNeverLost) {
    std::string complaints;
    // The listener holds a reference to a local string, so it has to be taken off before the test
    // returns. An ASSERT between here and there would leave it behind.
    Log::Listen([&complaints](Log::Level level, std::string_view text) {
        if (level != Log::INFO) complaints += Join(text, "\n");
    });
    // The point is the middle of the 540 pixel wide screen, whatever scene is there. The release
    // gets no frame of its own and is handled in the next one stepped.
    auto tap = [] {
        Input::Put({0, Touch::BEGAN, {270, 800}, 0});
        Step(1);
        Input::Put({0, Touch::ENDED, {270, 800}, 0});
    };
    // Moves the touches and the back key to other frames in each of the 14 rounds. With wait = 9
    // the tap comes after 9 frames, the key 4 frames after its release and the second tap 3 frames
    // later. With wait = 0 release and key meet in one frame.
    for (int wait = 0; wait < 40; wait += 3) {
        Open("Home");
        Step(wait);
        tap();
        Step(wait / 2);
        Input::PutKey(Input::BACK, true);
        Input::PutKey(Input::BACK, false);
        Step(1 + wait % 7);
        tap();
        Step(120);
        EXPECT_TRUE(Scenes::ActiveName() == "Home" || Scenes::ActiveName() == Hub()) << Scenes::ActiveName() << " after " << wait;
        // Exactly one stage: it must neither get lost on the way nor be doubled by coming back to
        // the start screen.
        EXPECT_EQ(Scenes::KeptRoot()->GetAllBelow<HomeStage>().size(), 1u) << wait;
        EXPECT_TRUE(AudioManager2::Instance()->IsPlayingBGM()) << wait;
    }
    Log::Listen(nullptr);
    EXPECT_EQ(complaints, "");
}

// New songs are fetched behind the loading screen, for as long as the player wants to wait.
TEST_F(HomeTest, TheLatestSongsCanBeSkipped) {
    // Hangs below the kept root, so that the loader and this pointer outlive the Open of each
    // round.
    auto* loader = (new SceneObject("Loader", Scenes::KeptRoot()))->Add<SongDataLoaderController>();
    // The round that sets isDownloadedSongData comes last, as nothing here sets it back.
    for (bool isSkipped : {true, false}) {
        Open("Home");
        // "No" returns to the waiting, where "Skip" must work again. The question is left open on
        // purpose: the player answers it, or the songs arrive and it has to close by itself.
        Follow(R"(
            tap "Skip"
            tap "No"
            tap "Skip"
            wait "Yes")");
        if (isSkipped)
            Follow(R"(tap "Yes")");
        else
            loader->isDownloadedSongData = true;
        Follow(R"(
            tap "Tap to start"
            wait "Free play")");
        EXPECT_FALSE(CommonPopup::ins()->IsOpen());
    }
}

TEST_F(HomeTest, ADeadContentServerHoldsNobodyUp) {
    (new SceneObject("Loader", Scenes::KeptRoot()))->Add<SongDataLoaderController>();
    for (int seconds : {GameConfig::TIME_WAIT_LOAD_SONG_DATA, 0}) { // the start screen waits only the first time
        Open("Home");
        // Checks half a second before the limit, and the next Step ends a second after it. For 0
        // seconds the count is -30, which steps no frame at all, so the loading screen must be
        // gone right after Open.
        Step(60 * seconds - 30);
        EXPECT_EQ(SceneLoading::IsAnyShown(), seconds > 0);
        if (seconds > 0) EXPECT_EQ(SceneLoading::Instance()->loadingText->text, "0%") << "no part of the song list has come";
        Step(90);
        EXPECT_FALSE(SceneLoading::IsAnyShown());
    }
}

TEST_F(HomeTest, ThePlayersSingerStandsInFrontOfTheBand) {
    Open("Home");
    SceneObject& stage = *Scenes::Find<HomeStage>()->object;

    // The defaults describe a guest who isn't in the band: fox away, badger in his place behind.
    // For "badger" the one behind disappears and StandIn fills the gap. An unknown name like
    // "nobody" falls back to the fox.
    struct {
        const char* inUse;
        bool isFox = false, isBadgerBehind = true, isFoxBehind = false;
    } const cases[] = {{.inUse = "default-bf", .isFox = true},
                       {.inUse = "badger", .isBadgerBehind = false, .isFoxBehind = true}, // the badger sings in front
                       {.inUse = "raccoon"},
                       {.inUse = "nobody", .isFox = true},
                       {.inUse = "default-bf", .isFox = true}};

    for (auto& [inUse, isFox, isBadgerBehind, isFoxBehind] : cases) {
        // Only the setting is written; the stage has to notice the change by itself within the 90
        // frames.
        Settings::SetText(InUseSlot::BOYFRIEND.Key(), inUse);
        Step(90);
        EXPECT_EQ(stage.Find("Front/Fox")->IsActive(), isFox) << inUse;
        // The fox stays a child of Front even while hidden, so a guest makes two. Going from
        // "raccoon" to "nobody" must bring the count back to one, which shows that the old guest
        // is removed.
        EXPECT_EQ(stage.Find("Front")->Children().size(), isFox ? 1u : 2u) << inUse;
        EXPECT_EQ(stage.Find("Badger")->IsActive(), isBadgerBehind) << inUse;
        EXPECT_EQ(stage.Find("StandIn")->IsActive(), isFoxBehind) << inUse;
    }
    // One frame lets the change begin before the stage is switched off and on. Two children at the
    // end mean that the otter still arrived, and only once.
    Settings::SetText(InUseSlot::BOYFRIEND.Key(), "otter");
    Step(1);
    stage.SetActive(false); // the stage is hidden while the singer is on his way
    stage.SetActive(true);
    Step(90);
    EXPECT_EQ(stage.Find("Front")->Children().size(), 2u);
}
