/*
 * Tests songs that play together with a video: a looping or single video behind a song, a song
 * taken from part of a video, and listeners that react to the picture. Small video files are
 * written into the test folder, and videos.json maps an address to one of them, so no network is
 * needed. Open builds a player from such an address and records its events in `heard`. Most checks
 * compare the song's clock with that of the video's sound after a few frames.
 */
#include "audio/MusicTest.h"
#include "audio/YoutubeVideoPlayer.h"
#include "core/config/GameConfig.h"
#include "engine/draw/Graphic.h"
#include "engine/sound/AudioSource.h"
#include "engine/video/TestVideo.h"
#include "engine/video/VideoPlayer.h"

class VideoSongTest : public MusicTest {
protected:
    VideoSongTest() {
        TestVideo{.seconds = 3, .hasSound = true}.Write(folder / "long.webm");
        Write("videos.json", R"({ "https://videos.example/song": "long" })");
    }

    // Spawns a video player whose error notice starts hidden, so that a test can see whether it
    // has been shown. An `end` of 0 sets no end.
    YoutubeVideoPlayer* Open(const std::string& address, int start, int end) {
        SceneObject* object =
            Spawn(Join(R"({ "VideoPlayer": { "url": ")", address, R"(" }, "YoutubeVideoPlayer": { "startTime": )", start,
                       R"(, "endTime": )", end, R"(, "gLoadingError": "Error" },
                                         "children": [{ "name": "Error", "active": false }] })"));
        auto* player = object->Get<YoutubeVideoPlayer>();
        player->onLoadMusicCompleted.Add(player, [this] { heard += "completed "; });
        player->onLoadMusicError.Add(player, [this] { heard += "error "; });
        return player;
    }

    std::string heard;
};

TEST_F(VideoSongTest, AVideoOfTheStageStaysWithTheSong) {
    TestVideo{.seconds = 1}.Write(folder / "loop.webm");
    for (bool isLooping : {true, false}) {
        SceneObject* screen = Spawn(R"({ "VideoPlayer": { "clip": "loop" } })");
        auto* video = screen->Get<VideoPlayer>();
        video->sound->isLooping = isLooping;
        auto* player = (new SceneObject("Clock", Scenes::Root()))->Add<MusicVideoPlayer>();
        player->videoPlayer = video;
        player->LoadSongAudio(Level(20));
        Step();
        // A looping video stands at the remainder of the song's time, so with a length of 1 second
        // a song at 10.3 puts it at 0.3. One that doesn't loop stays at its end. During the run-up
        // the song's time is negative, and the video's sound must have the same negative time.
        auto expectTogether = [&](const char* when) {
            double song = player->GetTime(), length = video->GetLength();
            EXPECT_NEAR(video->sound->GetTime(), isLooping && song > 0 ? std::fmod(song, length) : std::min(song, length), 0.001)
                << when;
        };
        player->PlayIn(0.5);
        Step(2);
        expectTogether("before the song is heard");
        Step(25);
        expectTogether("after the video's end");
        player->Pause();
        Step(3);
        player->Play();
        Step(2);
        expectTogether("after a pause");
        // The leap goes far past the video's length and the next one goes back, so the position
        // has to be worked out anew and not just carried on.
        player->ChangeTime(10.3);
        Step(2);
        expectTogether("after a leap");
        player->ChangeTime(0.2);
        player->ChangePlaybackSpeed(0.5);
        Step(6);
        expectTogether("at half the speed");
    }
}

TEST_F(VideoSongTest, APartOfAVideoIsASong) {
    struct {
        int start, end;
        // The video lasts 3 seconds: from 1 to 2 is 1 second, an end at 5 is cut to the video's
        // own and leaves 2, and 0 to 0 is the whole.
        double length;
    } const cases[] = {{1, 2, 1}, {1, 5, 2}, {0, 0, 3}};

    for (auto& c : cases) {
        heard = "";
        YoutubeVideoPlayer* player = Open("https://videos.example/song", c.start, c.end);
        // No clip is given, so the song has to come from the video's own sound.
        player->LoadSongAudio(nullptr);
        EXPECT_EQ(heard, "");
        Step(10);
        EXPECT_EQ(heard, "completed ");
        EXPECT_NEAR(player->GetLength(), c.length, 0.03);
        player->PlayIn(0.25);
        EXPECT_TRUE(player->isPlayed);
        EXPECT_NEAR(player->GetTime(), -0.25, 0.001);
        Step(50, 0.01);
        // Half a second after a start at -0.25 the time should be 0.25. The tolerance allows for
        // about two frames of 0.01 spent waiting.
        EXPECT_NEAR(player->GetTime(), 0.25, 0.021) << "the song waits for its picture";
        // The song counts from the start of its part, while the video counts from its own
        // beginning.
        EXPECT_NEAR(player->videoPlayer->sound->GetTime(), c.start + player->GetTime(), 0.001);
        player->ChangeTime(0.7); // plays on once its pictures are there
        player->Play();
        // The clock shows the new time at once, even before the pictures for it are ready.
        EXPECT_NEAR(player->GetTime(), 0.7, 0.001);
        Step(5);
        EXPECT_GT(player->GetTime(), 0.9);
        EXPECT_EQ(errors, "");
    }
}

// When the video is missing, the clip from LoadSongAudio is used if isVideoOnly is set; otherwise
// the length stays 0 and the clock doesn't get going. Both cases show the notice and still report
// "completed", so a caller can't tell from the event alone that the video failed.
TEST_F(VideoSongTest, ASongWithoutItsVideoPlaysOnlyIfItHasAudio) {
    for (bool isVideoOnly : {true, false}) {
        heard = "";
        YoutubeVideoPlayer* player = Open("https://videos.example/none", 1, 0);
        player->isVideoOnly = isVideoOnly;
        player->LoadSongAudio(Level(5));
        Step(3);
        EXPECT_EQ(heard, "completed ");
        EXPECT_TRUE(player->gLoadingError->IsActive());
        EXPECT_EQ(player->GetLength() > 0, isVideoOnly);
        player->Play();
        Step(5);
        EXPECT_EQ(player->GetTime() > 0.4, isVideoOnly);
    }
    EXPECT_NE(errors.find("there is no video at https://videos.example/none"), std::string::npos);

    GameConfig::TIME_WAIT_YOUTUBE_LOAD = 0; // no patience for a video that is still loading
    heard = "";
    YoutubeVideoPlayer* player = Open("https://videos.example/song", 0, 0);
    player->isVideoOnly = true;
    player->LoadSongAudio(Level(5));
    Step(3);
    // With no waiting time left, loading has to finish within these three frames.
    EXPECT_EQ(heard, "completed ");
}

TEST_F(VideoSongTest, TellsTheStageWhenAVideoBeginsAndEnds) {
    TestVideo{}.Write(folder / "loop.webm");
    SceneObject* object = Spawn(R"({ "VideoPlayer": { "clip": "loop" }, "children": [{ "name": "Light", "active": false }],
        "VideoPlayerListener": { "videoPlayer": ".", "OnVideoStart": { "target": "Light", "command": "SetActive", "value": true },
                                 "OnVideoStop": { "target": "Light", "command": "SetActive", "value": false } } })");
    auto* sound = object->Get<VideoPlayer>()->sound.Get();
    SceneObject* light = object->Find("Light");
    // Steps first and compares afterwards, so the number of frames is the time the listener has to
    // react.
    auto expectLight = [&](bool isOn, int frames) {
        Step(frames);
        EXPECT_EQ(light->IsActive(), isOn);
    };
    expectLight(false, 3);
    sound->Play();
    expectLight(true, 5);
    // A pause isn't the end of the video, so the light stays on.
    sound->Pause();
    expectLight(true, 1);
    sound->Play();
    expectLight(true, 3);
    expectLight(false, 5);

    sound->isLooping = true;
    sound->Play();
    expectLight(true, 5);
    expectLight(false, 7); // the light goes off at the end of each round
    // The light went off although the sound is still playing, so the listener reacts to the end of
    // a round and not to the sound stopping.
    EXPECT_TRUE(sound->IsPlaying());
    EXPECT_EQ(errors, "");
}

TEST_F(VideoSongTest, AVideoLightsASpriteTheSameInEachRound) {
    // The pictures go from 60 to 62 and then to 200: a step too small to count, and a large one.
    auto grey = [](int picture) { return picture < 3 ? 60 : picture < 6 ? 62 : 200; };
    TestVideo{.rate = 10, .grey = grey}.Write(folder / "loop.webm");
    SceneObject* object = Spawn(R"({ "VideoPlayer": { "clip": "loop" }, "AudioSource": { "isLooping": true },
        "children": [{ "name": "Lit", "SpriteRenderer": {} },
                     { "name": "Light", "ColorFromVideo": { "videoPlayer": "..", "targetSpriteRenderer": "../Lit" } }] })");
    // This refers to the sprite's own colour, so each check below reads its present value.
    Colour& lit = object->Find("Lit")->Get<Graphic>()->colour;
    object->Get<VideoPlayer>()->sound->Play();
    for (int round = 0; round < 2; round++) {
        Step(5);
        // Video stores brightness from 16 to 235, and the sprite's colour covers the full range,
        // so 60 becomes (60 - 16) * 255 / 219, about 51, and 200 becomes about 214. The second
        // round expects the same two values, so the dark one must return when the video starts
        // over.
        EXPECT_NEAR(lit.g * 255, (60 - 16) * 255 / 219, 4) << "a small change is none";
        Step(5);
        EXPECT_NEAR(lit.g * 255, (200 - 16) * 255 / 219, 4);
    }
    EXPECT_EQ(errors, "");
}
