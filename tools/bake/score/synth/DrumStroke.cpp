/*
 * Builds the sound of one drum in a stereo buffer. Start gives the buffer its length and must come
 * first, since the layers stop at its end. Skin, Hiss, Metal and Swell each add a layer, while
 * Drive and Damp change what is already there and so belong after the layers they are meant for.
 * The random numbers come from the note's beat, so a stroke sounds the same each time it is made.
 */
#include "bake/score/synth/DrumStroke.h"

namespace score {

void DrumStroke::Start(double seconds) { out.Clear(std::size_t(seconds * RATE)); }
// A layer is given nine times its ring, but no more than the buffer holds: a ring of 0.1 lasts up
// to 0.9 seconds.
std::size_t DrumStroke::End(float ring) const { return std::min(out.Frames(), std::size_t(ring * 9 * RATE)); }

void DrumStroke::Skin(float from, float to, float bend, float ring, float gain, float pan) {
    float tension = 1 + 0.012f * chance;
    Fade fall(bend, (from - to) * tension), loud(ring, gain);
    float phase = 0;
    for (std::size_t i = 0; i < End(ring); i++) {
        phase += TAU * (to * tension + fall.Next()) / RATE;
        if (phase > TAU) phase -= TAU;
        // The first 20 frames rise from zero, so that the tone doesn't begin with a click.
        float x = std::sin(phase) * loud.Next() * std::min(1.0f, float(i) / 20);
        out.left[i] += x * (1 - pan);
        out.right[i] += x * (1 + pan);
    }
}

void DrumStroke::Hiss(const Sound& sound) {
    for (int side = 0; side < 2; side++) {
        // Both sides start `both` from the same seed and `own` from different ones, so a width of
        // 0 puts the same noise on both sides and 1 makes them independent.
        Noise both(seed + 7), own(seed + 11 + std::uint32_t(side));
        Filter high, low;
        high.Set(sound.low, 0.7f);
        // Soft strokes lose their highs: a strength of 1 keeps the full limit, 0.4 only 0.7 of it.
        low.Set(sound.high * (0.5f + 0.5f * note.strength) * (1 + 0.12f * chance), 0.7f);
        Fade loud(sound.ring, sound.gain * (side ? 1 + sound.pan : 1 - sound.pan));
        auto& channel = side ? out.right : out.left;
        for (auto i = std::size_t(sound.after * RATE); i < End(sound.ring + sound.after + sound.attack); i++) {
            float x = both.Next() * (1 - sound.width) + own.Next() * sound.width;
            float swell = sound.attack > 0 ? std::min(1.0f, (float(i) / RATE - sound.after) / sound.attack) : 1;
            channel[i] += low.Low(high.High(x)) * loud.Next() * swell;
        }
    }
    // Gives the next Hiss of this stroke other noise; the same noise twice would only add up to a
    // louder one.
    seed++;
}

void DrumStroke::Metal(float pitch, const Sound& sound) {
    static const float RATIOS[] = {1, 1.483f, 1.932f, 2.546f, 2.63f, 3.897f};
    for (int side = 0; side < 2; side++) {
        std::vector<Oscillator> tones;
        for (float ratio : RATIOS) {
            tones.emplace_back(Wave::Square(), ratio * 0.37f);
            // At width 1 the right side is tuned 1% higher, which makes the metal sound wide.
            tones.back().Tune(pitch * ratio * (side ? 1 + 0.01f * sound.width : 1) * (1 + 0.01f * chance));
        }
        Filter high, low;
        high.Set(sound.low, 0.9f);
        low.Set(sound.high, 0.7f);
        Fade loud(sound.ring, sound.gain * (side ? 1 + sound.pan : 1 - sound.pan));
        auto& channel = side ? out.right : out.left;
        for (std::size_t i = 0; i < End(sound.ring); i++) {
            float x = 0;
            for (auto& tone : tones) x += tone.Next();
            channel[i] += low.Low(high.High(x * 0.25f)) * loud.Next();
        }
    }
}

void DrumStroke::Swell(float octaves, float gain) {
    for (int side = 0; side < 2; side++) {
        Noise noise(seed + std::uint32_t(side));
        Filter wind;
        auto& channel = side ? out.right : out.left;
        for (std::size_t i = 0; i < channel.size(); i++) {
            float part = float(i) / channel.size();
            // The wind ends at 7350 Hz and starts `octaves` below: with 4.2 octaves, at about 400
            // Hz.
            if (i % CONTROL == 0) wind.Set(7350 * std::exp2(octaves * (part - 1)), 2);
            channel[i] += wind.Band(noise.Next()) * part * part * gain;
        }
    }
}

void DrumStroke::Drive(float drive) {
    for (auto* channel : {&out.left, &out.right})
        for (float& x : *channel) x = Warm(x * drive) / drive;
}

void DrumStroke::Damp(double held, float seconds) {
    EnvelopeRun hand({0.0001f, 1, 1, seconds}, int(held * RATE));
    for (std::size_t i = 0; i < out.Frames(); i++) {
        float level = hand.Next();
        out.left[i] *= level;
        out.right[i] *= level;
    }
}

} // namespace score
