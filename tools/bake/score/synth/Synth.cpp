/*
 * Turns single notes into stereo sound in four ways: filtered oscillators, two sine waves of which
 * one bends the other, a sum of fading partials, and a simulated string. Every Play function sets
 * the length of the output itself, adds a tail in which the tone dies away, and ends with Settle,
 * so whatever the buffer held before is lost. Loudness and pitch come from the note, and random
 * parts are seeded from its pitch and beat. PitchAt and GlideOf also serve the singers.
 */
#include "bake/score/synth/Synth.h"

namespace score {

static constexpr float SLIDE = 0.05f; // seconds

// A glide takes at most a third of the time it has: 0.05 s within a note of 0.09 s becomes 0.03 s.
float GlideOf(float seconds, double length) { return std::min(seconds, float(length) / 3); }

// Applies the slides in order, each starting from the pitch that the earlier ones have reached.
// They must be sorted with a gap between them, since the gap is a divisor. From 60 to 64, half of
// the slide gives part = 0.5, a curve of 0.5 and so 62.
float PitchAt(const Note& note, float seconds) {
    float pitch = note.pitch;
    for (std::size_t i = 0; i < note.slides.size(); i++) {
        auto& slide = note.slides[i];
        double end = i + 1 < note.slides.size() ? note.slides[i + 1].time : note.length;
        float part = std::clamp((seconds - float(slide.time)) / GlideOf(SLIDE, end - slide.time), 0.0f, 1.0f);
        pitch += (slide.pitch - pitch) * part * part * (3 - 2 * part);
    }
    return pitch;
}

static std::uint32_t SeedOf(const Note& note) { return std::uint32_t(note.pitch * 16) + std::uint32_t(note.beat * 96) * 4099; }
static int Frames(double seconds) { return int(seconds * RATE); }

// Fades out the end, which would click.
static void Settle(Stereo& out) {
    // At most 10 ms, or 441 frames; a shorter sound fades over its whole length. The loop counts
    // from the last frame, which becomes 0.
    std::size_t end = std::min<std::size_t>(out.Frames(), RATE / 100);
    for (std::size_t i = 0; i < end; i++) {
        float left = float(i) / end;
        out.left[out.Frames() - 1 - i] *= left;
        out.right[out.Frames() - 1 - i] *= left;
    }
}

void PlayPatch(const Patch& patch, const Note& note, Stereo& out) {
    // The envelope falls with a time constant of a fifth of the release, so 1.5 releases leave
    // about 0.0006 of the level.
    int held = Frames(note.length), total = held + Frames(patch.loudness.release * 1.5f);
    out.Clear(std::size_t(total));
    Noise random(SeedOf(note));
    int sides = patch.spread > 0 ? 2 : 1;
    std::vector<Oscillator> saws;
    // The oscillators start almost in phase: their low tones would otherwise cancel each other out in some notes.
    for (int i = 0; i < patch.saws * sides; i++) saws.emplace_back(patch.wave(), i > 0 ? 0.12f * random.Next() : 0);
    Oscillator square(Wave::Square()), sub(Wave::Sine());
    EnvelopeRun loudness(patch.loudness, held), opening(patch.filter, held);
    Filter filters[2][2];
    // Detuned saws add up in power rather than in amplitude, hence the root: four saws get 0.5
    // each.
    float sawGain = 1 / std::sqrt(float(patch.saws)), gain = patch.gain * (0.25f + 0.75f * note.strength), open = 0;

    for (int i = 0; i < total; i++) {
        // Runs in every frame although it is used only at control steps, because the envelope
        // counts its calls as time.
        float shape = opening.Next();
        if (i % CONTROL == 0) {
            float t = float(i) / RATE;
            // The scoop closes with a time constant of 30 ms. Vibrato sets in after 1/6 s and is
            // full at 0.5 s.
            float pitch = PitchAt(note, t) - patch.scoop * std::exp(-t / 0.03f) +
                          patch.vibrato * std::clamp(t * 3 - 0.5f, 0.0f, 1.0f) * std::sin(TAU * 5.5f * t);
            for (std::size_t s = 0; s < saws.size(); s++) {
                // Runs from -0.5 to 0.5, so detune is the whole distance between the lowest and
                // the highest saw. A single saw stays in tune, without a division by 0.
                float place = saws.size() > 1 ? float(s) / (saws.size() - 1) - 0.5f : 0;
                saws[s].Tune(FrequencyOf(pitch + patch.detune * place));
            }
            square.Tune(FrequencyOf(pitch));
            sub.Tune(FrequencyOf(pitch));
            // The cutoff follows the pitch at half its pace: 1000 Hz at pitch 60 is 2000 Hz at 84,
            // before the sweep adds its octaves.
            open = patch.cutoff * std::exp2((pitch - 60) / 24 + patch.sweep * shape * (0.4f + 0.6f * note.strength));
            for (int side = 0; side < sides; side++) {
                // Counts from the start of the music, so that successive notes share one slow
                // swing. The right side is a quarter of a cycle ahead.
                float breath = patch.breath * std::sin(TAU * (0.21f * (float(note.time) + t) + 0.25f * side));
                for (Filter& f : filters[side]) f.Set(open * std::exp2(breath), &f == &filters[side][0] ? patch.resonance : 0.6f);
            }
        }
        float sound[2] = {0, 0}, middle = 0;
        for (std::size_t s = 0; s < saws.size(); s++) sound[sides == 2 ? s % 2 : 0] += saws[s].Next() * sawGain;
        if (patch.square > 0) middle += patch.square * square.Next();
        if (patch.sub > 0) middle += patch.sub * sub.Next();
        float level = loudness.Next();
        for (int side = 0; side < sides; side++) {
            float x = filters[side][1].Low(filters[side][0].Low(sound[side] + middle));
            sound[side] = Warm(x * patch.drive) / patch.drive * level * gain;
        }
        if (sides == 1) sound[1] = sound[0];
        // At a spread of 0.5, the left side gets 0.75 of its own sound and 0.25 of the other.
        float both = (sound[0] + sound[1]) * 0.5f * (1 - patch.spread);
        out.left[i] = sound[0] * patch.spread + both;
        out.right[i] = sound[1] * patch.spread + both;
    }
    Settle(out);
}

// Two sine waves that modulate each other, as in a tine piano: harder notes are sharper. It wanders between the sides.
void PlayElectricPiano(const Note& note, Stereo& out) {
    int held = Frames(note.length), total = held + Frames(0.25);
    out.Clear(std::size_t(total));
    // The ring is 2.2 s at pitch 60 and halves with every 18 semitones upwards.
    float frequency = FrequencyOf(note.pitch), decay = 2.2f * std::exp2((60 - note.pitch) / 18);
    float step = TAU * frequency / RATE, phase = 0, bite = 0.7f + 1.6f * note.strength * std::min(1.0f, 700 / frequency);
    Fade ring(decay), bark(0.35f), tine(0.09f, 0.9f * note.strength * std::min(1.0f, 900 / frequency));
    EnvelopeRun key({0.002f, 0.1f, 1, 0.2f}, held);
    Oscillator pan(Wave::Sine());
    pan.Tune(4.3f);
    float gain = 0.35f * (0.3f + 0.7f * note.strength);
    for (int i = 0; i < total; i++) {
        phase += step;
        // Keeps the phase small and thus precise. The tine's factor of 7 must remain a whole
        // number, or its wave would jump here.
        if (phase > TAU) phase -= TAU;
        float bend = bite * (0.35f + 0.65f * bark.Next()) * std::sin(phase);
        float x = std::sin(phase + bend) + tine.Next() * std::sin(phase * 7);
        x = Warm(x * ring.Next() * key.Next() * 1.2f) * gain;
        float wander = 0.25f * pan.Next();
        out.left[i] = x * (1 + wander);
        out.right[i] = x * (1 - wander);
    }
    Settle(out);
}

void PlayStruck(const Struck& body, const Note& note, Stereo& out) {
    float frequency = FrequencyOf(note.pitch), longest = 0;
    for (auto& p : body.partials) longest = std::max(longest, p.seconds);
    // The length of the note plays no part: a struck body rings out. After seven fades about 0.001
    // is left.
    int total = Frames(longest * 7);
    out.Clear(std::size_t(total));
    float gain = 0.5f * (0.2f + 0.8f * note.strength);
    for (std::size_t n = 0; n < body.partials.size(); n++) {
        auto& p = body.partials[n];
        // Partials above half of RATE would fold back as false, lower tones.
        if (frequency * p.ratio > 16000) continue;
        Oscillator tone(Wave::Sine());
        tone.Tune(frequency * p.ratio);
        // Soft notes weaken the overtones further, but not the first partial, so they sound
        // duller.
        Fade ring(p.seconds, gain * p.loudness * (n ? 0.4f + 0.6f * note.strength : 1));
        float pan = n % 2 ? 0.3f : n ? -0.3f : 0;
        for (std::size_t i = 0; i < std::min(out.Frames(), std::size_t(Frames(p.seconds * 7))); i++) {
            float x = tone.Next() * ring.Next() * std::min(1.0f, float(i) / 30);
            out.left[i] += x * (1 - pan);
            out.right[i] += x * (1 + pan);
        }
    }
    Noise noise(SeedOf(note));
    Filter wood;
    wood.Set(std::min(frequency * 3, 5000.0f), 1.5f);
    Fade knock(0.004f, body.knock * gain);
    for (std::size_t i = 0; i < std::min(out.Frames(), std::size_t(RATE / 20)); i++) {
        float x = wood.Band(noise.Next()) * knock.Next();
        out.left[i] += x;
        out.right[i] += x;
    }
    Settle(out);
}

// Simulates a plucked string: noise runs through a delay as long as one vibration, and loses high tones in each round.
static void Pluck(const Plucked& plucked, const Note& note, float pitch, int start, std::vector<float>& out) {
    // The averaging of x and last delays by another half frame. At 441 Hz, 99.5 + 0.5 gives the
    // 100 frames of one vibration.
    float period = RATE / FrequencyOf(pitch) - 0.5f;
    std::vector<float> string(std::size_t(period) + 2);
    Noise noise(SeedOf(note) + std::uint32_t(start));
    Filter pick, scrape;
    pick.Set(plucked.pick * (0.4f + 1.2f * note.strength), 0.7f);
    for (int round = 0; round < 2; round++) // the second round begins as the first has ended, without a jump
        for (std::size_t i = 0; i < string.size(); i++)
            string[i] = pick.Low((i < 0.2f * period ? 0.8f : -0.2f) + 0.25f * noise.Next());
    // A constant offset would pass through the averaging undamped and linger in the loop.
    float mean = 0;
    for (float x : string) mean += x / string.size();
    for (float& x : string) x -= mean;
    scrape.Set(2600, 0.8f);
    Fade touch(0.006f, plucked.scrape * note.strength);
    float last = 0;
    std::size_t size = string.size(), write = 0;
    float back = period, part = back - std::floor(back);
    for (auto i = std::size_t(start); i < out.size(); i++) {
        // The delay is seldom a whole number of frames, so the value is interpolated between two
        // neighbours; rounding would put high notes out of tune.
        std::size_t near = (write + size - std::size_t(back)) % size, far = (near + size - 1) % size;
        float x = string[near] + (string[far] - string[near]) * part;
        // Averaging dulls the tone and ring shortens it: 0.99 at 441 Hz leaves about 0.012 after a
        // second. Above 1 the string could grow louder without end.
        string[write] = plucked.ring * 0.5f * (x + last);
        last = x;
        write = (write + 1) % size;
        out[i] += x + scrape.Band(noise.Next()) * touch.Next();
    }
}

void PlayString(const Plucked& plucked, const Note& note, Stereo& out) {
    static constexpr double NEXT = 0.007; // seconds between the strokes of two strings
    int held = Frames(note.length), total = held + Frames(0.12);
    out.Clear(std::size_t(total));
    Pluck(plucked, note, note.pitch, 0, out.left);
    // The other strings follow at 7 ms, 14 ms and so on. One that would start after the end is
    // held at total, where Pluck adds nothing.
    for (std::size_t i = 0; i < note.others.size(); i++)
        Pluck(plucked, note, note.others[i], std::min(Frames(NEXT * (i + 1)), total), out.left);
    Filter low, high;
    low.Set(plucked.low, 0.7f);
    high.Set(plucked.high, 0.8f);
    EnvelopeRun key({0.001f, 0.1f, 1, 0.08f}, held);
    float gain = plucked.gain * (0.3f + 0.7f * note.strength);
    // All strings go through Warm together, so that a chord distorts as a whole. Then low cuts
    // what is below it and high what is above.
    for (float& x : out.left) x = low.High(high.Low(Warm(x * plucked.drive))) * key.Next() * gain;
    out.right = out.left;
    Settle(out);
}

} // namespace score
