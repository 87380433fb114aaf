#include "bake/score/synth/Singer.h"
#include "bake/score/synth/Effects.h"
#include "bake/score/synth/Synth.h"
#include <array>

namespace score {

static constexpr int FORMANTS = 4;
static constexpr double CLOSED = 0.04; // seconds of silence before the next syllable

// The resonances of the mouth, which make the difference between vowels.
struct Mouth {
    std::array<float, FORMANTS> hz, gain;
};

static const Mouth& MouthOf(char vowel) {
    static const Mouth A{{700, 1150, 2600, 3500}, {1, 0.8f, 0.65f, 0.45f}}, E{{480, 1800, 2550, 3600}, {1, 0.6f, 0.65f, 0.45f}},
        I{{320, 2200, 2900, 3700}, {1, 0.5f, 0.65f, 0.45f}}, O{{480, 820, 2550, 3400}, {1, 0.8f, 0.5f, 0.35f}},
        U{{340, 680, 2400, 3200}, {1, 0.6f, 0.45f, 0.32f}};
    return vowel == 'a' ? A : vowel == 'e' ? E : vowel == 'i' ? I : vowel == 'o' ? O : U;
}

// How a syllable begins: the shape of the mouth, and the noise before the voice.
struct Opening {
    char letter;
    float first, second; // Hz; where the two lowest formants start
    float opens;         // seconds until the vowel is reached
    float voice;         // loudness of the voice at the beginning
    float noise, noiseHz, noiseSeconds;
};

static const Opening& OpeningOf(char consonant) {
    static const Opening OPENINGS[] = {
        {0, 0, 0, 0.010f, 0.3f, 0, 1000, 0.01f},         {'b', 220, 700, 0.035f, 0, 0.5f, 700, 0.008f},
        {'d', 250, 1800, 0.035f, 0, 0.5f, 3500, 0.010f}, {'g', 250, 2200, 0.045f, 0, 0.5f, 2000, 0.014f},
        {'p', 300, 800, 0.030f, 0, 0.8f, 900, 0.022f},   {'t', 300, 1900, 0.030f, 0, 0.8f, 4500, 0.024f},
        {'k', 300, 2100, 0.035f, 0, 0.8f, 2200, 0.026f}, {'m', 240, 1000, 0.055f, 0.45f, 0, 1000, 0.01f},
        {'n', 240, 1600, 0.050f, 0.45f, 0, 1000, 0.01f}, {'l', 340, 1200, 0.050f, 0.6f, 0, 1000, 0.01f},
        {'r', 360, 1250, 0.070f, 0.6f, 0, 1000, 0.01f},  {'w', 280, 620, 0.080f, 0.5f, 0, 1000, 0.01f},
        {'y', 260, 2300, 0.080f, 0.5f, 0, 1000, 0.01f},  {'h', 0, 0, 0.025f, 0, 0.4f, 1800, 0.030f},
        {'s', 300, 1700, 0.025f, 0, 0.7f, 7000, 0.035f},
    };
    return *std::ranges::find(OPENINGS, consonant, &Opening::letter);
}

static float Mix(float a, float b, float part) { return a + (b - a) * part; }

// The vocal cords and the breath sound through the formants of the mouth; a square wave and a pure tone are heard beside them. A
// tone an octave lower makes the voice growl.
//
// A second cord, slightly out of tune, makes the sound wide. Inverted on one side, it cancels itself out in mono, as on most
// phones, where the two would beat against each other.
void Sing(const Throat& throat, const Note& note, Stereo& out) {
    int held = std::max(int((note.length - CLOSED) * RATE), RATE / 25), total = held + RATE / 16;
    out.Clear(std::size_t(total));
    const Opening& opening = OpeningOf(note.syllable.consonant);
    const Mouth &from = MouthOf(note.syllable.vowel), &to = MouthOf(note.syllable.ending);
    Oscillator vocalCords[2] = {Oscillator(throat.wave()), Oscillator(throat.wave(), 0.3f)}, squareWave(Wave::Square()),
               lowerOctave(Wave::Sine()), pureTone(Wave::Sine());
    Noise whiteNoise(std::uint32_t(note.beat * 96) + 5);
    Filter formants[2][FORMANTS], consonantBand, squareLowPass, breathHighPass;
    breathHighPass.Set(600, 0.7f);
    EnvelopeRun loudness({opening.opens * 0.6f + 0.004f, 0.25f, 0.8f, 0.04f}, held);
    Fade consonantFade(opening.noiseSeconds * 0.6f, opening.noise);
    consonantBand.Set(opening.noiseHz, 1.2f);
    std::array<float, FORMANTS> gains{};
    float driftStart = whiteNoise.Next();
    float glide = GlideOf(throat.glide, note.length);
    float start = note.before > 0 ? std::clamp(note.before - note.pitch, -12.0f, 12.0f) : -throat.scoop;

    for (int i = 0; i < total; i++) {
        float seconds = float(i) / RATE;
        if (i % CONTROL == 0) {
            float vibrato = std::clamp((seconds - 0.18f) * 5, 0.0f, 1.0f) * throat.vibrato;
            float glideRest = std::max(0.0f, 1 - seconds / glide);
            float pitch = PitchAt(note, seconds) + start * glideRest * glideRest * glideRest +
                          vibrato * std::sin(TAU * throat.vibratoSpeed * seconds) +
                          0.05f * std::sin(TAU * (2.3f * seconds + driftStart));
            float frequency = FrequencyOf(pitch);
            vocalCords[0].Tune(frequency);
            vocalCords[1].Tune(FrequencyOf(pitch + throat.detune));
            squareWave.Tune(frequency);
            pureTone.Tune(frequency);
            lowerOctave.Tune(frequency / 2);
            squareLowPass.Set(std::min(frequency * 10, 9000.0f), 0.7f);
            float open = std::min(1.0f, seconds / opening.opens),
                  turn = std::clamp((seconds - 0.06f) / (float(note.length) * 0.7f), 0.0f, 1.0f);
            for (std::size_t f = 0; f < FORMANTS; f++) {
                float hz = Mix(from.hz[f], to.hz[f], turn), comes = f == 0 ? opening.first : f == 1 ? opening.second : 0;
                if (comes > 0) hz = Mix(comes, hz, open * open * (3 - 2 * open));
                hz /= throat.size;
                if (f == 0) hz = std::max(hz, frequency * 1.05f); // singers open their mouths for high notes
                gains[f] = Mix(from.gain[f], to.gain[f], turn) * std::sqrt(hz / 500) * (f % 2 ? -1.0f : 1.0f);
                for (auto& side : formants) side[f].Set(hz, f == 0 ? 6 : 9);
            }
        }
        float breath = breathHighPass.High(whiteNoise.Next()),
              level = loudness.Next() * Mix(opening.voice, 1, std::min(1.0f, seconds / opening.opens));
        float growlGain = 1 - throat.growl * (0.5f + 0.5f * lowerOctave.Next());
        float consonant = consonantBand.Band(breath) * consonantFade.Next();
        float besideMouth = squareLowPass.Low(squareWave.Next()) * throat.buzz + pureTone.Next() * throat.whistle;
        float firstCord = vocalCords[0].Next(), secondCord = 0.4f * vocalCords[1].Next();
        for (int side = 0; side < 2; side++) {
            float throughMouth = firstCord + (side ? secondCord : -secondCord) + throat.breath * breath, sound = 0;
            for (std::size_t f = 0; f < FORMANTS; f++) sound += gains[f] * formants[side][f].Band(throughMouth);
            (side ? out.right : out.left)[i] = Warm((sound + besideMouth) * growlGain * 1.5f) * level + consonant * 1.5f;
        }
    }

    // Vowels and pitches differ much in loudness, but a singer's notes should be even.
    Lift(out, 1900, 1);
    double energy = 1e-9;
    for (int i = 0; i < held; i++) energy += double(out.left[i]) * out.left[i];
    float gain = 0.23f * (0.25f + 0.8f * note.strength) / float(std::sqrt(energy / held));
    for (auto* channel : {&out.left, &out.right})
        for (std::size_t i = 0; i < channel->size(); i++)
            (*channel)[i] *= gain * std::min(1.0f, float(channel->size() - i) / 300);
}

} // namespace score
