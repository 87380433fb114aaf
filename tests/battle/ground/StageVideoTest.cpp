/*
 * Opens small stages written as JSON and checks that their videos keep to the song's clock. A
 * video can hang in the stage, be the song itself, or be a scene shown at the start. The fixture
 * writes the clips first; a test then opens a stage, lets time pass and compares the time of the
 * video's sound with the time expected. A stage has to be opened before Game() or TimeOf() is
 * used, since both read the running battle.
 */
#include "audio/YoutubeVideoPlayer.h"
#include "battle/ground/StageLoaderTest.h"
#include "core/ui/CommonPopup.h"
#include "engine/sound/AudioSource.h"
#include "engine/video/TestVideo.h"
#include "engine/video/VideoPlayer.h"
#include "stage/MapData.h"

class StageVideoTest : public StageLoaderTest {
protected:
    // The base class has already put an empty maps folder in place of the link, so the clips don't
    // land among the game's own stages. The address listed in videos.json leads to the long clip;
    // the tests use an unlisted one as a video that can't be found.
    StageVideoTest() {
        TestVideo{.seconds = 2}.Write(content / "maps/short.webm");
        TestVideo{.rate = 5, .seconds = 40, .hasSound = true}.Write(content / "maps/long.webm");
        AddContent("videos.json", R"({ "https://videos.example/song": "maps/long" })");
    }

    static GameController& Game() { return *GameController::THIS; }

    static double TimeOf(const char* video) { return Game().mapData->object->Find(video)->Get<VideoPlayer>()->sound->GetTime(); }
};

TEST_F(StageVideoTest, VideosGoAndWaitWithTheBattle) {
    OpenOn(R"({ "MapData": { "videoPlayer": "Own" }, "children": [
        { "name": "Own", "VideoPlayer": { "clip": "maps/long" }, "AudioSource": { "playsOnEnable": true } },
        { "name": "Screen", "VideoPlayer": { "clip": "maps/long" } } ] })");
    EXPECT_EQ(TimeOf("Screen"), 0);
    Play(24);
    auto expectTogether = [] {
        double song = Game().musicController->GetCurrentTimePlay();
        EXPECT_NEAR(TimeOf("Own"), song, 0.001);
        // At song time 24 the screen should be at about 4.
        EXPECT_NEAR(TimeOf("Screen"), song - 20, 0.03) << "the screen's video has begun with the song";
    };
    expectTogether();

    Game().OnPaused(true);
    Wait(0.1);
    double own = TimeOf("Own"), screen = TimeOf("Screen");
    Wait(3);
    EXPECT_EQ(TimeOf("Own"), own);
    EXPECT_EQ(TimeOf("Screen"), screen);
    Game().OnPaused(false);
    Wait(3);
    expectTogether();

    Game().flow.onRevivalOffer.Add(&Game(), [] {});
    Game().PreGameOver();
    Wait(0.1);
    screen = TimeOf("Screen");
    // Pausing and resuming while the song is lost must not set the video going again.
    Game().OnPaused(true);
    Game().OnPaused(false);
    Wait(3);
    EXPECT_EQ(TimeOf("Screen"), screen) << "a lost song's video stands still";
    Game().flow.Revival(true);
    Wait(1);
    Game().PauseGame();
    Game().flow.ResumeGameAndGetReward(); // before the music has begun
    Wait(4);
    expectTogether();
}

TEST_F(StageVideoTest, AVideoCanBeTheSong) {
    const char* stage = R"({ "MapData": { "videoPlayer": "Film" }, "children": [
        { "name": "Film", "active": false, "VideoPlayer": { "url": "https://videos.example/%s" },
          "YoutubeVideoPlayer": { "startTime": 2 } } ] })";
    auto open = [&](const char* video) {
        std::string text = stage;
        // The template is copied first, so its placeholder is still there for the second video.
        OpenOn(text.replace(text.find("%s"), 2, video));
        Wait(0.2);
    };
    open("song");
    EXPECT_EQ(errors, "");
    Play(23);
    EXPECT_EQ(Game().gameState, GameController::PLAYING);
    // Song time 23 and the startTime of 2 make 25.
    EXPECT_NEAR(TimeOf("Film"), 25, 0.05);
    EXPECT_GT(Game().Score().perfectCount, 0);
    EXPECT_EQ(Game().Score().missCount, 0);
    Play();
    EXPECT_EQ(Game().gameState, GameController::PRE_GAME_OVER);

    open("gone");
    Wait(5);
    EXPECT_EQ(Game().gameState, GameController::PREPARING) << "a song without its video is neither played nor won";
    EXPECT_TRUE(CommonPopup::ins()->container->IsActiveInScene());
    EXPECT_NE(TakeErrors().find("SongAudioLoadError"), std::string::npos);
}

TEST_F(StageVideoTest, AVideoCanBeASceneOfTheStage) {
    OpenOn(R"({ "MapData": { "listStartAnimation": ["One", "Two", "Three"] }, "children": [
        { "name": "One", "active": false, "VideoPlayer": { "clip": "maps/short" } },
        { "name": "Two", "active": false, "VideoPlayer": { "url": "https://videos.example/gone" }, "YoutubeVideoPlayer": {} },
        { "name": "Three", "active": false, "VideoPlayer": { "url": "https://videos.example/song" },
          "YoutubeVideoPlayer": { "startTime": 5, "endTime": 6 } } ] })");
    auto isShown = [](const char* scene) { return Game().mapData->object->Find(scene)->IsActive(); };
    // One lasts 2 s and Two has no video, so Three follows without a gap. Three runs from 5 to 6,
    // which the last 1.2 s of waiting outlast.
    Wait(2.9);
    EXPECT_TRUE(isShown("One"));
    Wait(0.4);
    EXPECT_FALSE(isShown("One"));
    EXPECT_FALSE(isShown("Two"));
    EXPECT_TRUE(isShown("Three"));
    EXPECT_GT(TimeOf("Three"), 5);
    Wait(1.2);
    EXPECT_FALSE(Game().animations.IsPlaying());
    EXPECT_NE(TakeErrors().find("there is no video at https://videos.example/gone"), std::string::npos);
}
