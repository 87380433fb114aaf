/*
 * Writes small sound files with libsndfile into a folder of its own and checks what
 * AudioClip::Read and Resources::Load make of them. Files that are whole must load with their full
 * length; those that are cut, empty or of the wrong kind must be refused with a message. The
 * folder carries the process id, so that test programs running side by side don't delete each
 * other's files.
 */
#include "engine/sound/AudioClip.h"
#include "engine/Log.h"
#include "engine/Resources.h"
#include "engine/sound/Sound.h"
#include <cmath>
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include <sndfile.h>
#include <unistd.h>

namespace fs = std::filesystem;

struct AudioClipTest : testing::Test {
    fs::path folder = fs::temp_directory_path() / ("zuvo-clips-" + std::to_string(getpid()));

    AudioClipTest() { fs::create_directories(folder); }

    ~AudioClipTest() override { fs::remove_all(folder); }

    std::string Write(const std::string& name, int format, int channels = 2, int frames = 4410) {
        SF_INFO info{};
        info.samplerate = 44100;
        info.channels = channels;
        info.format = format;
        std::vector<float> tone(std::size_t(frames * channels));
        // Samples of one moment lie side by side, so i / channels is the moment and all channels
        // get the same tone.
        for (std::size_t i = 0; i < tone.size(); i++) tone[i] = 0.5f * std::sin(float(i / std::size_t(channels)) * 0.05f);
        std::string file = folder / name;
        SNDFILE* out = sf_open(file.c_str(), SFM_WRITE, &info);
        // An ASSERT would need a function that returns nothing.
        EXPECT_TRUE(out) << sf_strerror(nullptr);
        sf_writef_float(out, tone.data(), frames);
        sf_close(out);
        return file;
    }

    static constexpr int WAV = SF_FORMAT_WAV | SF_FORMAT_PCM_16, OGG = SF_FORMAT_OGG | SF_FORMAT_VORBIS,
                         MP3 = SF_FORMAT_MPEG | SF_FORMAT_MPEG_LAYER_III;
};

TEST_F(AudioClipTest, ReadsWholeFilesAndRefusesCutOnes) {
    for (auto [name, format] : {std::pair("a.wav", WAV), {"a.ogg", OGG}, {"a.mp3", MP3}}) {
        // 441000 frames at 44100 a second are the 10 seconds expected below.
        std::string file = Write(name, format, 2, 441000), error;
        Asset<AudioClip> clip = AudioClip::Read(file, error);
        ASSERT_TRUE(clip) << name << ": " << error;
        EXPECT_EQ(clip->Length(), 10) << name;

        for (int part : {99, 50}) {
            // The cuts add up: the second leaves half of the 99 %, which is 49.5 % of the whole
            // file.
            fs::resize_file(file, fs::file_size(file) * std::uintmax_t(part) / 100);
            error.clear();
            EXPECT_FALSE(AudioClip::Read(file, error)) << name << ", " << part << " %";
            EXPECT_NE(error.find("cut off"), std::string::npos) << name << ": " << error;
        }
        if (format == MP3) EXPECT_NE(error.find("441000"), std::string::npos) << error;
    }
}

TEST_F(AudioClipTest, RefusesWhatIsNoSound) {
    std::ofstream(folder / "text.mp3") << std::string(5000, 'a');
    std::ofstream(folder / "empty.wav");
    fs::create_directory(folder / "folder.ogg");
    // These two are proper WAV files, but one has six channels and the other has no frames.
    Write("six.wav", WAV, 6, 100);
    Write("none.wav", WAV, 2, 0);
    for (const char* name : {"text.mp3", "empty.wav", "folder.ogg", "six.wav", "none.wav", "missing.wav"}) {
        std::string error;
        EXPECT_FALSE(AudioClip::Read(folder / name, error)) << name;
        EXPECT_FALSE(error.empty()) << name;
    }
}

TEST_F(AudioClipTest, IsFoundInTheContentWithoutItsEnding) {
    std::string told;
    std::ofstream(folder / "palette.json") << "{}";
    Resources::Open(folder);
    // The listener writes into a local string, so it has to be taken away before the test returns.
    Log::Listen([&](Log::Level, std::string_view text) { told += text; });
    Write("click.wav", WAV);
    Write("cheer.mp3", MP3);
    EXPECT_TRUE(Resources::Load<AudioClip>("click"));
    EXPECT_TRUE(Resources::Load<AudioClip>("cheer"));
    EXPECT_EQ(told, "");
    // With its file gone the clip can come only from memory.
    fs::remove(folder / "click.wav");
    EXPECT_TRUE(Resources::Load<AudioClip>("click")) << "a short clip stays";
    EXPECT_FALSE(Resources::Load<AudioClip>("boo"));
    EXPECT_NE(told.find("boo"), std::string::npos);
    Log::Listen(nullptr);
    AudioClip::Forget();
}
