/*
 * Writes small grey videos, loads them as clips and checks which picture is given at which time,
 * how a player keeps its picture to its sound, and what is reported for files that can't be read.
 * The level of a picture tells its number, so one byte or pixel shows whether the right one came.
 * Reading goes on while the engine steps, so the tests step before they expect a picture. Load
 * asks for the written file without its ending.
 */
#include "audio/MusicTest.h"
#include "engine/platform/Screen.h"
#include "engine/sound/AudioSource.h"
#include "engine/video/TestVideo.h"
#include "engine/video/VideoPlayer.h"
#include <SDL2/SDL_render.h>

class VideoTest : public MusicTest {
protected:
    // Level of the picture at this time, once it has been read.
    static int Grey(VideoPictures& video, double time) {
        for (int tries = 0; tries < 10 && !video.Has(time); tries++) Engine::Step(0.01);
        const auto* picture = video.At(time);
        return picture ? picture->pixels[0] : -1;
    }

    Asset<VideoClip> Load(const std::string& name, const TestVideo& video) {
        video.Write(folder / name);
        return Resources::Load<VideoClip>(std::filesystem::path(name).replace_extension());
    }
};

TEST_F(VideoTest, ShowsThePictureOfEachTime) {
    TestVideo video{.rate = 25, .seconds = 2, .grey = [](int picture) { return 16 + picture * 4; }};
    for (const char* file : {"video.webm", "clip.mp4"}) {
        Asset<VideoClip> clip = Load(file, video);
        ASSERT_TRUE(clip) << errors;
        EXPECT_NEAR(clip->Length(), 2, 0.05);
        VideoPictures pictures(clip);
        // On, over the end into the next round, far back and ahead, and out of the video.
        for (double time : {0., 0.01, 0.05, 0.1, 0.5, 0.52, 1.9, 1.97, 0.02, 0.04, 1.5, 0.3, -1., 7.}) {
            // The 0.001 keeps a product that falls a hair short of a whole number from being cut
            // to the picture before. Time 0.52 gives picture 13, -1 is clamped to picture 0, and 7
            // to 1.99 and so to picture 49, the last.
            int picture = int(std::clamp(time, 0., 1.99) * 25 + 0.001);
            // Levels 16 to 235 are stretched to 0 to 255: picture 13 has level 68, so 52 * 255 /
            // 219 = 60 is expected. Neighbours are about 4.7 apart, and the tolerance of 4 stays
            // below that.
            EXPECT_NEAR(Grey(pictures, time), (picture * 4) * 255 / 219, 4) << file << " at " << time;
        }
    }
}

TEST_F(VideoTest, ShowsLatePicturesWhereReadingIsSlow) {
    VideoPictures pictures(Load("slow.webm", {.seconds = 4}));
    for (double time = 0; time < 3.5; time += 0.5) { // goes on by 0.4 s while some pictures are read
        pictures.At(time);
        Engine::Step(0.01);
        // While the wanted picture isn't read yet, At gives a late one instead of none. At time 1
        // this asks for 1.4 and gets the picture that begins at about 1.08, two pictures of 0.04 s
        // further on than time.
        EXPECT_NEAR(pictures.At(time + 0.4)->begin, time + 0.08, 0.03);
        Engine::Step(0.01);
    }
}

TEST_F(VideoTest, PicturesGoByTheSound) {
    std::string error;
    ASSERT_TRUE(Screen::Open(Screen::HIDDEN, 90, 160, error)) << error;
    auto level = [](int x, int y) { // brightness of the window at this place
        std::uint8_t pixel[4];
        SDL_Rect place{x, y, 1, 1};
        Screen::Draw();
        SDL_RenderReadPixels(Screen::Renderer(), &place, SDL_PIXELFORMAT_RGBA32, pixel, 4);
        return int(pixel[0]);
    };
    TestVideo{.seconds = 2, .grey = [](int picture) { return picture < 25 ? 70 : 180; }, .hasSound = true}.Write(folder /
                                                                                                                 "two.webm");
    SceneObject* object = Spawn(R"({ "children": [
        { "Camera": { "size": 8 } },
        { "name": "Video", "size": [4, 4], "at": [0, 4], "VideoPlayer": { "clip": "two" },
          "AudioSource": { "isLooping": true } } ] })");
    auto* player = object->Find("Video")->Get<VideoPlayer>();
    constexpr int DARK = (70 - 16) * 255 / 219, LIGHT = (180 - 16) * 255 / 219;

    EXPECT_FALSE(player->CheckPrepared());
    Step(2, 0.01);
    EXPECT_TRUE(player->CheckPrepared());
    EXPECT_EQ(Heard(), 0);
    EXPECT_NEAR(level(45, 40), DARK, 3);
    player->sound->Play();
    float loudest = 0;
    // These 140 frames of 0.01 s bring the sound to about 1.4 s, past the change to light at
    // picture 25, or 1 s. The 80 after them reach 2.2 s, which the looping source turns into 0.2 s
    // of the next round, dark again.
    for (int frame = 0; frame < 140; frame++) {
        Step(1, 0.01);
        loudest = std::max(loudest, Heard());
    }
    EXPECT_NEAR(loudest, 0.5f, 0.1f);
    EXPECT_NEAR(level(45, 40), LIGHT, 3);
    Step(80, 0.01);
    EXPECT_NEAR(level(45, 40), DARK, 3) << "the next round";

    EXPECT_EQ(level(45, 90), level(2, 2)) << "the video ends at its rectangle";
    player->fillsScreen = true;
    EXPECT_NEAR(level(45, 80), DARK, 3);
    // At the full width of 90 a picture of 32 by 18 is about 51 high, so in a window 160 high it
    // covers rows 55 to 105 and leaves row 10 black.
    EXPECT_EQ(level(45, 10), 0);
    Screen::Close();
    EXPECT_EQ(errors, "");
}

TEST_F(VideoTest, TellsWhatIsWrongWithAVideo) {
    TestVideo{.seconds = 3}.Write(folder / "whole.webm");
    TestVideo{.seconds = 3}.Write(folder / "whole.mp4");
    std::string webm = Resources::ReadText("whole.webm"), mp4 = Resources::ReadText("whole.mp4");
    Write("cut.webm", webm.substr(0, webm.size() / 2));
    Write("half.mp4", mp4.substr(0, mp4.size() / 2));
    Write("page.mp4", "<html>404</html>");
    Write("empty.webm", "");
    // whole.webm lies in the same folder, so a reader that followed these lists would get a clip
    // and the test would fail.
    Write("list.mp4", "ffconcat version 1.0\nfile whole.webm\n"); // formats that would open other files
    Write("stream.mp4", "#EXTM3U\n#EXTINF:3,\nwhole.webm\n#EXT-X-ENDLIST\n");
    Write("videos.json", R"({ "https://videos.example/1": "whole" })");
    const char* const cases[][2] = {{"cut", "it is cut off or broken"},
                                    // The missing half has the file's table of contents.
                                    {"half", "expected a video as MP4 with H.264, or as WebM"},
                                    {"page", "expected a video as MP4 with H.264, or as WebM"},
                                    {"empty", "expected a video as MP4 with H.264, or as WebM"},
                                    {"list", "expected a video as MP4 with H.264, or as WebM"},
                                    {"stream", "expected a video as MP4 with H.264, or as WebM"},
                                    {"none", "there is no such video"}};
    for (auto [name, error] : cases) {
        errors = "";
        EXPECT_FALSE(Resources::Load<VideoClip>(name));
        EXPECT_EQ(errors, Join("VideoClip \"", name, "\": ", error, "\n"));
    }
}

// An address is looked up, and read in the background, also while the player is hidden.
TEST_F(VideoTest, FindsVideosByTheirAddress) {
    TestVideo{}.Write(folder / "whole.webm");
    // Two kinds of failure are told apart: the second address is known but its file isn't there,
    // while a third one is missing from this table.
    Write("videos.json", R"({ "https://videos.example/1": "whole", "https://videos.example/2": "gone" })");
    auto prepare = [this](const std::string& address) {
        SceneObject* object = Spawn(R"({ "active": false, "VideoPlayer": { "url": ")" + address + "\" } }");
        auto* player = object->Get<VideoPlayer>();
        player->Prepare();
        for (int frame = 0; frame < 10 && !player->CheckPrepared(); frame++) Step();
        return player;
    };
    VideoPlayer* player = prepare("https://videos.example/1");
    EXPECT_TRUE(player->CheckPrepared());
    player->object->SetActive(true);
    // This video has no sound track, yet its AudioSource keeps the time: five steps reach 0.5 s,
    // and ten more pass the end at 1 s.
    player->sound->Play();
    Step(5);
    EXPECT_NEAR(player->sound->GetTime(), 0.5, 0.01);
    EXPECT_FALSE(player->HasEnded());
    Step(10);
    EXPECT_TRUE(player->HasEnded());
    EXPECT_EQ(errors, "");

    EXPECT_TRUE(prepare("https://videos.example/2")->HasFailed());
    EXPECT_TRUE(prepare("https://videos.example/3")->HasFailed());
    EXPECT_EQ(errors, "VideoClip \"gone\": there is no such video\n"
                      "/: VideoPlayer: there is no video at https://videos.example/3\n");
}
