#pragma once
#include "TestFolder.h"
#include "engine/EngineTest.h"
#include "engine/data/Files.h"
#include "engine/data/Settings.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/Sound.h"
#include <sndfile.h>

// A game without a sound card that can be listened to, and a player who has set nothing up yet.
class MusicTest : public EngineTest {
protected:
    using Samples = std::vector<std::int16_t>;

    MusicTest() {
        std::string error;
        Sound::Close(); // clips and volumes that a test without sound has left
        EXPECT_TRUE(Sound::Open(true, error)) << error;
        Files::Open(data / "files");
        Settings::Open(data / "settings");
    }
    ~MusicTest() override {
        Settings::Open("");
        Sound::Close();
    }

    static Asset<AudioClip> Clip(const Samples& samples) { return std::make_shared<AudioClip>(Sound::RATE, 1, samples); }
    // All its samples are the same, so that its volume can be read off at any moment.
    static Asset<AudioClip> Level(double seconds, float level = 0.5f) {
        return Clip(Samples(std::size_t(seconds * Sound::RATE), std::int16_t(level * 32768)));
    }
    static void WriteLevel(const std::string& file, double seconds) { // the same as an MP3
        std::filesystem::create_directories(std::filesystem::path(file).parent_path());
        SF_INFO info{};
        info.samplerate = Sound::RATE;
        info.channels = 1;
        info.format = SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III;
        SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
        Samples samples(std::size_t(seconds * Sound::RATE), 16384);
        sf_write_short(out, samples.data(), sf_count_t(samples.size()));
        sf_close(out);
    }
    static float Heard() { return Sound::LastFrame().empty() ? 0 : Sound::LastFrame().back(); }

    TestFolder data;
};
