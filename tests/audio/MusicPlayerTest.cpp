/*
 * Plays songs of one or two tracks through MusicPlayer and checks its clock, what is heard and
 * which events it sends. The events are appended to `heard`, so a comparison shows their order and
 * number. Loading ends during later frames, which is why the tests step the engine between a load
 * and a check of its result.
 */
#include "audio/MusicPlayer.h"
#include "audio/MusicTest.h"
#include <random>

class MusicPlayerTest : public MusicTest {
protected:
    MusicPlayerTest() {
        player->onLoadMusicCompleted.Add(player, [this] { heard += "completed "; });
        player->onLoadMusicError.Add(player, [this] { heard += "error "; });
    }

    MusicPlayer* player = (new SceneObject("Player", Scenes::Root()))->Add<MusicPlayer>();
    std::string heard;
};

// The voices are the instrumental turned round: while both stand at the same sample, nothing is heard.
TEST_F(MusicPlayerTest, TracksStayTogetherAndTimeGlides) {
    // The fixed seed makes each run take the same actions. Noise is used because two copies
    // shifted by a single sample wouldn't cancel out.
    std::mt19937 random(5);
    Samples song(100 * Sound::RATE), turned;
    for (auto& sample : song) sample = std::int16_t(int(random() % 16001) - 8000);
    for (auto sample : song) turned.push_back(std::int16_t(-sample));
    player->LoadSongAudio(Clip(song), Clip(turned));
    Step();

    // PlayIn(1) starts the clock one second before the song, hence -1.
    double expected = -1, speed = 1;
    bool isPlaying = true;
    player->PlayIn(1);
    for (int frame = 1; frame < 5000; frame++) {
        // Every 50th frame takes one of five actions; the value 5 matches no case.
        switch (frame % 50 == 0 ? random() % 5 : 5) {
        case 0: player->ChangeTime(expected = double(random() % 50)); break;
        // Speeds run from 0.5 to just below 1.5 in steps of 1/4096, which a float holds exactly,
        // so `expected` doesn't drift away through rounding.
        case 1: player->ChangePlaybackSpeed(float(speed = double(2048 + random() % 4096) / 4096)); break;
        case 2:
            player->Pause();
            isPlaying = false;
            break;
        case 3:
            if (!isPlaying) player->Play();
            isPlaying = true;
            break;
        case 4: // goes back and plays on after a moment, as after a revival
            // At 10 seconds this goes back to 8, and the run-up then starts the clock at 7.3. The
            // lower bound keeps the target from falling before the song's start.
            player->ChangeTime(expected = std::max(0., expected - 2));
            player->PlayIn(0.7);
            expected -= 0.7;
            isPlaying = true;
        }
        // Frames last from 4 to 33 milliseconds, and each thousandth lasts half a second, as when
        // the game hangs for a moment.
        double dt = frame % 1000 == 0 ? 0.5 : 0.004 + random() % 30 / 1000.0;
        Engine::Step(dt);
        if (isPlaying) expected += dt * speed;
        ASSERT_NEAR(player->GetTime(), expected, 0.0002) << "frame " << frame;
        float loudest = 0;
        for (float sample : Sound::LastFrame()) loudest = std::max(loudest, std::abs(sample));
        ASSERT_LT(loudest, 1e-4f) << "frame " << frame;
    }
    // With one track muted nothing cancels the other. This shows that the silence above came from
    // two tracks playing together and not from none.
    player->SetVolume(true, 0);
    Step(2);
    EXPECT_NE(Heard(), 0);
}

TEST_F(MusicPlayerTest, IsHeardOnlyAfterItsRunUp) {
    player->LoadSongAudio(Level(10));
    Step();
    player->PlayIn(0.25);
    // The time starts at -0.25 and reaches 0 at frame 15.
    for (int frame = 1; frame < 60; frame++) {
        Engine::Step(1 / 60.);
        EXPECT_NEAR(player->GetTime(), frame / 60. - 0.25, 1e-4);
        EXPECT_EQ(Heard() != 0, player->GetTime() > 1 / 60.) << frame; // the song begins neither a frame early nor late
    }
}

TEST_F(MusicPlayerTest, TellsOnceWhenItIsReady) {
    player->LoadSongAudio(Level(3), Level(3));
    // Nothing is told from within the call itself, and the length stays 0 until loading has
    // finished.
    EXPECT_EQ(heard, "");
    EXPECT_EQ(player->GetLength(), 0);
    Step(3);
    EXPECT_EQ(heard, "completed ");
    EXPECT_EQ(player->GetLength(), 3);
    // A missing clip is an error and also drops the song loaded before, so the length goes back to
    // 0.
    player->LoadSongAudio(nullptr);
    Step();
    EXPECT_EQ(heard, "completed error ");
    EXPECT_EQ(player->GetLength(), 0);
}

TEST_F(MusicPlayerTest, ReadsThePlayersFilesBeforeItsOwn) {
    std::string own = data / "files/MusicData/", packaged = folder / "MusicData/";
    WriteLevel(packaged + "rain.mp3", 1);
    WriteLevel(packaged + "neon_Inst.mp3", 2);
    WriteLevel(packaged + "neon_Voices.mp3", 2);
    // The player's own file is a second longer than the packaged one, so the length shows which
    // was read. The voices have no such file and come from the package.
    WriteLevel(own + "neon_Inst.mp3", 3);
    WriteLevel(own + "cut.mp3", 4);
    // Half a file must count as an error and not as a shorter song.
    std::filesystem::resize_file(own + "cut.mp3", std::filesystem::file_size(own + "cut.mp3") / 2);
    WriteLevel(folder / "secret.mp3", 1);

    struct {
        const char *instrumental, *voices, *heard;
        // 0 marks a case that has to fail and write an error.
        double length;
    } const cases[] = {
        {"rain", "", "completed ", 1},
        {"neon_Inst", "neon_Voices", "completed ", 3},
        {"rain", "rain_Voices", "error ", 0},
        {"none", "", "error ", 0},
        {"cut", "", "error ", 0},
        {"../secret", "", "error ", 0},
    };

    for (auto& c : cases) {
        heard.clear();
        errors.clear();
        player->LoadSongFiles(c.instrumental, c.voices);
        Step(3);
        EXPECT_EQ(heard, c.heard) << c.instrumental;
        // MP3 encoders pad the sound a little, so the length isn't exact.
        EXPECT_NEAR(player->GetLength(), c.length, 0.03) << c.instrumental;
        EXPECT_EQ(errors.empty(), c.length > 0) << errors;
    }
    player->LoadSongFiles("rain"); // the second comes in before the first has been read
    player->LoadSongFiles("neon_Inst");
    heard.clear();
    Step(3);
    // The first request must not report at all, and the length has to be that of the second.
    EXPECT_EQ(heard, "completed ");
    EXPECT_NEAR(player->GetLength(), 3, 0.03);
}
