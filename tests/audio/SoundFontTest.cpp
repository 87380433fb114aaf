/*
 * Tests how a sound font picks a sample and a speed for a note, and then how the sampler plays it.
 * The first tests need just the font's text, while SamplerTest plays two generated tones and
 * collects the mixer's output in `heard`. Peak, Pitch and Bend read loudness, frequency and clicks
 * from that output, with times in seconds since `heard` was last cleared.
 */
#include "audio/MusicTest.h"
#include "audio/PianoSoundController.h"
#include "audio/SoundFontData.h"
#include "engine/sound/Recording.h"
#include <cmath>

class SoundFontTest : public testing::Test {
protected:
    SoundFontTest() {
        // The empty listener keeps the expected messages out of the output; the destructor removes
        // it again.
        Log::Listen([](Log::Level, std::string_view) {}); // wrong texts are meant here
    }

    ~SoundFontTest() override { Log::Listen(nullptr); }

    static SoundFontData Font(std::string_view text) { return {nullptr, 48000, SoundFontText::Read(text)}; }
};

TEST_F(SoundFontTest, ANoteHasItsSample) {
    SoundFontData font =
        Font(R"([{ "key": 60, "lokey": 58, "hikey": 61 }, { "pitch_keycenter": 50 }, { "key": 48, "sample": "a.wav" }])");
    ASSERT_EQ(font.Items.size(), 2) << "beside samples that are notes the others don't count";
    // The mean of the keys that count: (60 + 48) / 2.
    EXPECT_EQ(font.averageKey, 54);
    // A note outside all ranges gets the nearest region: 55 is 3 below the range that starts at 58
    // but 7 above 48. Notes beyond either end get the outermost one.
    for (auto& [note, key] : {std::pair(48, 48), {20, 48}, {55, 60}, {61, 60}, {70, 60}})
        EXPECT_EQ(font.FindRegion(note)->key, key) << note;
    // Where no sample has a key, pitch_keycenter is used instead.
    EXPECT_EQ(Font(R"([{ "pitch_keycenter": 50 }, {}])").FindRegion(60)->GetCenterKey(), 50);
    for (const char* text : {"[]", "[{}]", R"({ "key": 60 })", "no JSON"}) EXPECT_FALSE(Font(text).FindRegion(60)) << text;
}

TEST_F(SoundFontTest, MovesASongByWholeOctaves) {
    SoundFontData font = Font(R"([{ "key": 60 }])");
    // The font's average is 60. A song around 45 lies 15 below and moves up by 12, while a
    // distance of 5 is too small for an octave.
    for (auto& [mean, octaves] : {std::pair(45, 1), {75, -1}, {55, 0}, {65, 0}}) {
        font.SetOctaveOffset(mean);
        EXPECT_EQ(font.offsetKey, octaves * 12) << mean;
    }
    // No note is shifted by more than an octave: 72 is 12 steps up, but 73 is 1 and 84 is 12
    // again. The speed is 2 to the power of steps / 12.
    for (auto& [note, steps] : {std::pair(60, 0), {72, 12}, {73, 1}, {84, 12}, {47, -1}, {48, -12}, {36, -12}})
        EXPECT_FLOAT_EQ(SoundFontData::PitchOf(note, 60), std::exp2(float(steps) / 12)) << note;
}

// A recording with two tones of a second each, A at 220 and, cut in the middle of a wave, at 440, and what is heard when they are
// played.
class SamplerTest : public MusicTest {
protected:
    static constexpr int RATE = 48000;
    // The first loop lasts 0.25 seconds, which is 55 whole waves of 220, so its ends join
    // smoothly. The second sample starts 27 frames into a wave of about 109, near its crest, and
    // its loop ends before it starts.
    static constexpr const char* TEXT = R"([{ "key": 57, "offset": 0, "end": 48000, "loop_start": 24000, "loop_end": 36000 },
                                            { "key": 69, "offset": 48027, "end": 96000, "loop_start": 90000, "loop_end": 60000 }])";

    static Asset<Recording> Tones() {
        auto tones = std::make_shared<Recording>(Recording{RATE, 1, {}});
        for (int i = 0; i < 2 * RATE; i++)
            tones->samples.push_back(std::int16_t(16000 * std::sin(2 * M_PI * (i < RATE ? 220 : 440) * i / RATE)));
        return tones;
    }

    void Listen(double seconds) { // adds what is heard
        for (double passed = 0; passed < seconds - 1e-6; passed += 0.02) {
            Engine::Step(0.02);
            // Left and right alternate in the output, and one of them is enough.
            for (std::size_t i = 0; i < Sound::LastFrame().size(); i += 2) heard.push_back(Sound::LastFrame()[i]);
        }
    }

    float Peak(double from, double to) const {
        float peak = 0;
        for (auto i = std::size_t(from * Sound::RATE); i < std::size_t(to * Sound::RATE); i++)
            peak = std::max(peak, std::abs(heard[i]));
        return peak;
    }

    double Pitch(double from, double to) const { // waves a second
        int waves = 0;
        // Counts the rises through zero. It reads one sample past the window, so `to` must lie
        // before the end of what was heard.
        for (auto i = std::size_t(from * Sound::RATE); i < std::size_t(to * Sound::RATE); i++)
            waves += heard[i] < 0 && heard[i + 1] >= 0;
        return waves / (to - from);
    }

    float Bend() const { // the sharpest one, a click. That of a pure tone is its height times its step, squared
        float sharpest = 0;
        for (std::size_t i = 2; i < heard.size(); i++)
            sharpest = std::max(sharpest, std::abs(heard[i] - 2 * heard[i - 1] + heard[i - 2]));
        return sharpest;
    }

    SoundFontData font{Tones(), RATE, SoundFontText::Read(TEXT)};
    PianoSoundController& sampler = *PianoSoundController::Instance();
    std::vector<float> heard;
};

TEST_F(SamplerTest, SingsANoteAsLongAsItLasts) {
    // The tones last one second, so three seconds need the loop. A length of 0 still sounds for
    // 0.2 seconds. Note 82 is 13 steps above 69 and is folded to 1, which gives 466.2 and not an
    // octave more.
    struct {
        int midi;
        float length;
        double pitch, seconds;
    } const cases[] = {
        {57, 0.5f, 220, 0.5}, {57, 3, 220, 3}, {59, 0, 246.9, 0.2}, {64, 0.4f, 329.6, 0.4}, {82, 0.4f, 466.2, 0.4}};

    for (auto& c : cases) {
        SCOPED_TRACE(Join(c.midi, " for ", c.length));
        heard.clear();
        sampler.PlaySoundFont(font, c.midi, c.length);
        Listen(4);
        // In 0.2 seconds, one wave counted more or less changes the result by 5.
        EXPECT_NEAR(Pitch(0, c.seconds), c.pitch, 5);
        // 16000 of 32768 is about 0.49, so the tone must keep its full height up to its end.
        EXPECT_NEAR(Peak(c.seconds - 0.1, c.seconds), 0.49f, 0.01);
        EXPECT_LT(Peak(c.seconds + 0.25, 4), 0.001f);
        EXPECT_LT(Bend(), 0.007f);
    }
    heard.clear();
    sampler.PlaySoundFont(font, 57, 1);
    Listen(0.3);
    sampler.Pause();
    Listen(0.1);
    sampler.Resume();
    Listen(0.3);
    // The pause begins at 0.3, and 0.05 seconds are left for the tone to fade out.
    EXPECT_LT(Peak(0.35, 0.4), 0.001f);
    EXPECT_LT(Bend(), 0.007f) << "the tone doesn't break off at the pause";
    heard.clear();
    sampler.PlaySoundFont(font, 69, 3); // this sample's loop is broken
    Listen(1.5);
    // Without a usable loop the sample plays through once, so a note of three seconds ends after
    // about one.
    EXPECT_LT(Peak(1.1, 1.5), 0.001f);
}

TEST_F(SamplerTest, InstrumentsAreOneSoundAtManySpeeds) {
    auto tone = std::make_shared<AudioClip>(RATE, 1, Tones()->samples);
    sampler.customInstruments = {nullptr, tone};
    sampler.SetInstOffsets({1, 2, 3});
    // Place 0 holds no instrument and place 7 doesn't exist; both calls must pass without a sound
    // or a crash.
    sampler.PlaySound(62, 0.5f, 0);
    sampler.PlaySound(62, 0.5f, 7);
    sampler.PlaySound(64, 0.5f, 1);
    Listen(0.5);
    // 246.9 is 220 raised by two semitones, the pitch expected from the third call alone.
    EXPECT_NEAR(Pitch(0, 0.5), 246.9, 5) << "the tone sounds two steps above its own pitch";
    // Several long notes sound at once, so that StopSound has to end all of them, within 0.04
    // seconds.
    for (int i = 0; i < 5; i++) sampler.PlaySoundFont(font, 57 + i, 9);
    Listen(0.1);
    sampler.StopSound();
    heard.clear();
    Listen(0.1);
    EXPECT_LT(Peak(0.04, 0.1), 0.001f);
}
