/*
 * Plays clips of known noise through AudioSource and compares the mixer's output with them sample
 * by sample. Most tests open Sound without a card, so that Step both moves the game on and renders
 * that frame, which Sound::LastFrame then shows. Difference does the comparing, and Loudest uses
 * it to measure against silence. The last two tests close that output and open Sound again with an
 * SDL driver of their choice.
 */
#include "engine/sound/Sound.h"
#include "Allocations.h"
#include "engine/Engine.h"
#include "engine/Log.h"
#include "engine/Scenes.h"
#include "engine/sound/AudioSource.h"
#include <SDL2/SDL.h>
#include <cmath>
#include <cstdlib>
#include <gtest/gtest.h>
#include <random>

using Samples = std::vector<std::int16_t>;

// The generator starts from its default seed, so each call gives the same noise and a short piece
// equals the beginning of a longer one. Samples lie between -8000 and 8000, about a quarter of
// full loudness, which leaves room for adding sounds.
static Samples Noise(double seconds) {
    Samples noise(std::size_t(seconds * Sound::RATE));
    std::minstd_rand random;
    for (auto& sample : noise) sample = std::int16_t(int(random() % 16001) - 8000);
    return noise;
}

// One channel at the output's own rate: at pitch 1 a sample of the clip becomes one moment of the
// output.
static Asset<AudioClip> Clip(const Samples& samples) { return std::make_shared<AudioClip>(Sound::RATE, 1, samples); }

// Largest difference between what was rendered and the samples from `first` on, at this volume; 1 is full loudness.
static float Difference(const Samples& samples, std::size_t first, float volume = 1) {
    float largest = 0;
    for (std::size_t i = 0; i < Sound::LastFrame().size(); i++) {
        // The output has left and right in turn, so i / 2 is the moment. Behind the end of the
        // samples silence is expected.
        float expected = first + i / 2 < samples.size() ? float(samples[first + i / 2]) / 32768 * volume : 0;
        largest = std::max(largest, std::abs(Sound::LastFrame()[i] - expected));
    }
    return largest;
}

static float Loudest() { return Difference({}, 0); }

// About three steps of a 16-bit sample, which are 1 / 32768 each.
static constexpr float SAME = 1e-4f;

struct SoundTest : testing::Test {
    SoundTest() {
        std::string error;
        Engine::Start(Engine::SIMULATED);
        EXPECT_TRUE(Sound::Open(true, error)) << error;
    }

    ~SoundTest() override {
        Engine::Stop();
        Sound::Close();
        // Two tests name a driver in the environment, which would otherwise stay for the tests
        // after them.
        unsetenv("SDL_AUDIODRIVER");
    }

    AudioSource* Source(Asset<AudioClip> clip) {
        AudioSource* source = (new SceneObject("Source", Scenes::Root()))->Add<AudioSource>();
        source->clip = std::move(clip);
        return source;
    }

    void Step(double dt = 0.02) { Engine::Step(dt); }
};

// The second track is the first one turned round: while both stand at the same sample nothing is heard.
TEST_F(SoundTest, TracksStayTogetherAndInTime) {
    // Long enough that no track reaches its end: a jump lands below 60 seconds, and the next one
    // follows 700 frames later.
    Samples song = Noise(130), turned = song;
    for (auto& sample : turned) sample = std::int16_t(-sample);
    AudioSource *one = Source(Clip(song)), *two = Source(Clip(turned));
    one->Play();
    two->Play();

    std::mt19937 random(7);
    double expected = 0, stepped = 0;
    for (int frame = 0; stepped < 100; frame++) {
        // From 0.5 to just below 1.5. The divisor is a power of two, so the float holds the pitch
        // exactly and the expected time gathers no error from it.
        if (frame % 500 == 200) one->pitch = two->pitch = float(2048 + random() % 4096) / 4096;
        if (frame % 700 == 300) {
            expected = double(random() % 60);
            for (AudioSource* track : {one, two}) track->SetTime(expected);
        }
        // Both tracks rest for ten frames, from 400 to 409, in which the expected time stands
        // still.
        if (frame % 900 == 400)
            for (AudioSource* track : {one, two}) track->Pause();
        if (frame % 900 == 410)
            for (AudioSource* track : {one, two}) track->Play();
        // Frames take 4 to 33 ms, and every thousandth one has a hitch of 0.4 s more.
        double dt = 0.004 + random() % 30 / 1000.0 + (frame % 1000 == 0 ? 0.4 : 0);
        Step(dt);
        stepped += dt;
        if (one->IsPlaying()) expected += dt * one->pitch;
        ASSERT_NEAR(one->GetTime(), expected, 0.0002) << "frame " << frame;
        ASSERT_EQ(one->GetTime(), two->GetTime()) << "frame " << frame;
        ASSERT_LT(Loudest(), SAME) << "frame " << frame;
    }
    // With one track muted the other must be heard, or the silence above would prove nothing.
    two->volume = 0;
    Step();
    Step();
    EXPECT_GT(Loudest(), 0.1f);
}

TEST_F(SoundTest, RendersTheClipToTheSample) {
    Samples song = Noise(3);
    AudioSource* source = Source(Clip(song));
    std::size_t rendered = 0;
    source->Play();
    for (double dt : {0.01, 1 / 60., 0.0333, 1 / 144., 0.5}) { // most are no whole number of samples
        Step(dt);
        EXPECT_LT(Difference(song, rendered), SAME) << dt;
        rendered += Sound::LastFrame().size() / 2;
    }
    // The times add up to 0.56691 s, which at 44100 a second is 25000.78 samples, so 25000 are
    // whole.
    EXPECT_EQ(rendered, std::size_t((0.01 + 1 / 60. + 0.0333 + 1 / 144. + 0.5) * Sound::RATE));

    source->SetTime(2);
    EXPECT_EQ(source->GetTime(), 2);
    Step(); // the mixer fades in where playing begins in the middle of a clip
    Step();
    // The first of the two steps played 2 to 2.02 with the fade, so the comparison begins at 2.02.
    EXPECT_LT(Difference(song, std::size_t(2.02 * Sound::RATE)), SAME);

    Engine::SetPaused(true);
    // A step in the pause renders silence and doesn't move the clip: the sound goes on at 2.04,
    // and the three other steps since the jump lead to 2.06.
    Step();
    EXPECT_EQ(Loudest(), 0);
    Engine::SetPaused(false);
    Step();
    EXPECT_LT(Difference(song, std::size_t(2.04 * Sound::RATE)), SAME);
    EXPECT_NEAR(source->GetTime(), 2.06, 1e-9);
}

// After a change of pitch the song's samples fall between those of the output.
TEST_F(SoundTest, StaysBrightAfterAChangeOfPitch) {
    Samples tone(Sound::RATE);
    for (std::size_t i = 0; i < tone.size(); i++) tone[i] = std::int16_t(16384 * std::sin(double(i) * 2.1)); // 15 kHz
    AudioSource* source = Source(Clip(tone));
    source->pitch = 1.1f;
    source->Play();
    // 0.0101 s are 445 whole samples, and 445 * 1.1 = 489.5, so the song now stands halfway
    // between two samples and stays so at pitch 1. A plain mean of two neighbours would weaken
    // this tone from 0.5 to 0.5 * cos(1.05), about 0.25.
    Step(0.0101);
    source->pitch = 1;
    Step();
    Step(0.1);
    EXPECT_NEAR(Loudest(), 0.5f, 0.02f);
}

TEST_F(SoundTest, LoopsWithoutAGap) {
    // 0.0301 s are 1327 samples, so a frame of 4410 holds more than three rounds. The 40 copies
    // make 53080 samples, enough for the ten frames compared.
    Samples part = Noise(0.0301), song; // several rounds in a frame, and rounds that begin within one
    for (int i = 0; i < 40; i++) song.insert(song.end(), part.begin(), part.end());
    AudioSource* source = Source(Clip(part));
    source->isLooping = true;
    source->Play();
    for (int frame = 0; frame < 10; frame++) {
        Step(0.1);
        EXPECT_LT(Difference(song, std::size_t(frame * 4410)), SAME);
        EXPECT_LT(source->GetTime(), source->clip->Length());
    }
}

TEST_F(SoundTest, VolumesAreMultiplied) {
    Samples song = Noise(1);
    AudioSource* source = Source(Clip(song));
    source->group = "music";
    source->volume = 0.5f;
    Sound::SetGroupVolume("music", 0.6f);
    Sound::SetGroupVolume("effects", 0);
    Sound::SetMasterVolume(0.8f);
    source->Play();
    Step(0.1);
    // The source, its group and the master give 0.5 * 0.6 * 0.8 = 0.24.
    EXPECT_LT(Difference(song, 0, 0.5f * 0.6f * 0.8f), SAME);

    source->Stop();
    // A one-shot's own volume comes on top of its source's, which makes 0.12. The second source
    // plays the same clip in a group at volume 0 and must add nothing.
    source->PlayOneShot(source->clip, 0.5f);
    AudioSource* effect = Source(source->clip);
    effect->group = "effects";
    effect->Play();
    Step(0.1);
    EXPECT_LT(Difference(song, 0, 0.5f * 0.5f * 0.6f * 0.8f), SAME);
}

TEST_F(SoundTest, PlayBeginsWhereTheSourceStands) {
    AudioSource* source = Source(Clip(Noise(1)));
    auto timeAfterPlay = [&] {
        source->Play();
        Step(0.1);
        return source->GetTime();
    };
    EXPECT_NEAR(timeAfterPlay(), 0.1, 1e-9);
    EXPECT_NEAR(timeAfterPlay(), 0.1, 1e-9) << "a source that plays already begins again at its start";
    source->SetTime(0.5);
    EXPECT_NEAR(timeAfterPlay(), 0.6, 1e-9) << "the source begins at the time that was set";
    source->Pause();
    EXPECT_FALSE(source->IsPlaying());
    Step();
    // The time was 0.6 at the pause, and the step during it didn't count.
    EXPECT_NEAR(timeAfterPlay(), 0.7, 1e-9) << "the source goes on after a pause";
    source->Pause();
    source->clip = Clip(Noise(2));
    EXPECT_NEAR(timeAfterPlay(), 0.1, 1e-9) << "another clip begins at its start";
    Step(3);
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_EQ(source->GetTime(), 2) << "the source stays at the end";
    // Resume doesn't start a clip that has ended; it takes Play to begin again.
    source->Resume();
    EXPECT_FALSE(source->IsPlaying());
    EXPECT_NEAR(timeAfterPlay(), 0.1, 1e-9) << "after its end the source begins at its start";
    source->clip = nullptr;
    EXPECT_FALSE(source->IsPlaying());
    Step();
    EXPECT_EQ(Loudest(), 0);
}

TEST_F(SoundTest, OnlyOneShotsOutliveTheirSource) {
    Samples click = Noise(0.15);
    AudioSource* source = Source(Clip(Noise(1)));
    source->playsOnEnable = true;
    source->SetEnabled(false);
    source->Play();
    EXPECT_FALSE(source->IsPlaying());
    source->SetEnabled(true);
    EXPECT_TRUE(source->IsPlaying());
    source->PlayOneShot(Clip(click));
    source->object->DestroyNow();
    for (int frame = 0; frame < 2; frame++) {
        // The click lasts 6615 samples, so the second frame is half click and half silence. That
        // frame tells the two clips apart, as both begin with the same noise.
        Step(0.1);
        EXPECT_LT(Difference(click, std::size_t(frame * 4410)), SAME);
    }

    source = Source(nullptr);
    source->PlayOneShot(Clip(click));
    Step();
    EXPECT_TRUE(source->IsPlaying());
    // Stop also ends the one-shots of a source, even of one that has no clip itself.
    source->Stop();
    EXPECT_FALSE(source->IsPlaying());
    Step();
    EXPECT_EQ(Loudest(), 0);
}

TEST_F(SoundTest, SettledSceneAllocatesNothing) {
    AudioSource* source = Source(Clip(Noise(0.5)));
    Asset<AudioClip> click = Clip(Noise(0.05));
    source->isLooping = true;
    source->Play();
    auto play = [&] {
        for (int frame = 0; frame < 100; frame++) {
            if (frame % 5 == 0) source->PlayOneShot(click);
            if (frame % 30 == 0) source->Play();
            Step();
        }
    };
    // The first round may allocate what the mixer and the scene then keep; the second does the
    // same again and must get by with that.
    play();
    long before = Allocations();
    play();
    EXPECT_EQ(Allocations(), before);
}

TEST_F(SoundTest, EndlessOneShotsLeaveRoomForMusic) {
    Samples song = Noise(1);
    AudioSource* source = Source(Clip(song));
    // These clips are a second of silence each, so they take up places in the mixer without
    // changing what is heard. The music starts last and still has to find a place.
    for (int i = 0; i < 1000; i++) source->PlayOneShot(Clip(Samples(Sound::RATE)));
    source->Play();
    Step();
    EXPECT_LT(Difference(song, 0), SAME);
}

// SDL's own pretended card asks for samples in real time, on its thread.
TEST_F(SoundTest, WithASoundCardTimeRunsByItself) {
    Sound::Close();
    SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
    std::string error;
    ASSERT_TRUE(Sound::Open(false, error));
    EXPECT_FALSE(Sound::IsSilent());
    AudioSource* source = Source(Clip(Noise(0.2)));
    // Until the sound begins its time is negative and counts up to 0.
    source->PlayIn(0.05);
    double last = source->GetTime();
    EXPECT_EQ(last, -0.05);
    // The limit of 1000 frames ends the test if the sound never does. The delay is needed because
    // the card's thread works in real time, whatever Step is told.
    for (int frame = 0; frame < 1000 && source->IsPlaying(); frame++) {
        SDL_Delay(5);
        Step(0.005);
        EXPECT_GE(source->GetTime(), last);
        last = source->GetTime();
    }
    EXPECT_EQ(last, source->clip->Length());
}

TEST_F(SoundTest, WithoutASoundCardTheGameStartsAnyway) {
    Sound::Close();
    SDL_setenv("SDL_AUDIODRIVER", "none that exists", 1);
    std::string error, told;
    Log::Listen([&](Log::Level, std::string_view text) { told += text; });
    // Open succeeds even though the driver doesn't exist. It only logs a message, and Step goes on
    // moving and rendering the sound.
    ASSERT_TRUE(Sound::Open(false, error));
    Log::Listen(nullptr);
    EXPECT_NE(told.find("sound card"), std::string::npos);
    AudioSource* source = Source(Clip(Noise(1)));
    source->Play();
    Step(0.1);
    EXPECT_NEAR(source->GetTime(), 0.1, 1e-9);
    EXPECT_GT(Loudest(), 0.1f);
}
