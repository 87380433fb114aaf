#include "bake/score/synth/Kit.h"
#include "bake/score/synth/Shapers.h"

namespace score {

namespace {
// One blow, put together from tones that fall, noise and metal.
struct Blow {
    Stereo& out;
    const Note& note;
    std::uint32_t seed = std::uint32_t(note.beat * 96) * 31;

    void Start(double seconds) { out.Clear(std::size_t(seconds * RATE)); }
    std::size_t End(float ring) const {
        return std::min(out.Frames(), std::size_t(ring * 9 * RATE));
    } // it can't be heard any more
    void Add(std::size_t frame, float x, float pan) {
        out.left[frame] += x * (1 - pan);
        out.right[frame] += x * (1 + pan);
    }

    // A skin: its pitch falls from one frequency to the other.
    void Skin(float from, float to, float bend, float ring, float gain, float pan = 0) {
        Fade fall(bend, from - to), loud(ring, gain);
        float phase = 0;
        for (std::size_t i = 0; i < End(ring); i++) {
            phase += TAU * (to + fall.Next()) / RATE;
            if (phase > TAU) phase -= TAU;
            Add(i, std::sin(phase) * loud.Next() * std::min(1.0f, float(i) / 20), pan);
        }
    }

    struct Sound {
        float low, high; // Hz, what is let through
        float ring, gain;
        float width = 0, pan = 0, after = 0, attack = 0; // seconds
    };
    void Hiss(const Sound& s) {
        for (int side = 0; side < 2; side++) {
            Noise both(seed + 7), own(seed + 11 + std::uint32_t(side));
            Filter high, low;
            high.Set(s.low, 0.7f);
            low.Set(s.high, 0.7f);
            Fade loud(s.ring, s.gain * (side ? 1 + s.pan : 1 - s.pan));
            auto& channel = side ? out.right : out.left;
            for (auto i = std::size_t(s.after * RATE); i < End(s.ring + s.after + s.attack); i++) {
                float x = both.Next() * (1 - s.width) + own.Next() * s.width;
                float swell = s.attack > 0 ? std::min(1.0f, (float(i) / RATE - s.after) / s.attack) : 1;
                channel[i] += low.Low(high.High(x)) * loud.Next() * swell;
            }
        }
        seed++;
    }

    // Squares that have nothing to do with each other, as in a cymbal.
    void Metal(float pitch, const Sound& s) {
        static const float RATIOS[] = {1, 1.483f, 1.932f, 2.546f, 2.63f, 3.897f};
        for (int side = 0; side < 2; side++) {
            std::vector<Oscillator> tones;
            for (float ratio : RATIOS) {
                tones.emplace_back(Wave::Square(), ratio * 0.37f);
                tones.back().Tune(pitch * ratio * (side ? 1 + 0.01f * s.width : 1));
            }
            Filter high, low;
            high.Set(s.low, 0.9f);
            low.Set(s.high, 0.7f);
            Fade loud(s.ring, s.gain * (side ? 1 + s.pan : 1 - s.pan));
            auto& channel = side ? out.right : out.left;
            for (std::size_t i = 0; i < End(s.ring); i++) {
                float x = 0;
                for (auto& tone : tones) x += tone.Next();
                channel[i] += low.Low(high.High(x * 0.25f)) * loud.Next();
            }
        }
    }

    void Drive(float drive) {
        for (auto* channel : {&out.left, &out.right})
            for (float& x : *channel) x = Warm(x * drive) / drive;
    }
    // Hands or a foot end it when the note ends.
    void Damp(float seconds) {
        EnvelopeRun hand({0.0001f, 1, 1, seconds}, int(note.length * RATE));
        for (std::size_t i = 0; i < out.Frames(); i++) {
            float level = hand.Next();
            out.left[i] *= level;
            out.right[i] *= level;
        }
    }
};

void Kick(Blow b) {
    b.Start(0.6);
    b.Skin(210, 54, 0.028f, 0.11f, 0.85f);
    b.Skin(1300, 260, 0.004f, 0.012f, 0.45f);
    b.Hiss({.low = 1500, .high = 8000, .ring = 0.006f, .gain = 0.45f});
    b.Drive(1.4f);
}
void Snare(Blow b) {
    b.Start(0.5);
    b.Skin(330, 196, 0.012f, 0.055f, 0.55f);
    b.Skin(420, 331, 0.01f, 0.035f, 0.25f);
    b.Hiss({.low = 900, .high = 7500, .ring = 0.085f, .gain = 1.1f, .width = 0.4f});
    b.Hiss({.low = 4500, .high = 12000, .ring = 0.03f, .gain = 0.4f, .width = 0.3f});
    b.Drive(1.3f);
}
void Rim(Blow b) {
    b.Start(0.15);
    b.Skin(1800, 1720, 0.01f, 0.014f, 0.6f, -0.2f);
    b.Skin(520, 480, 0.01f, 0.02f, 0.5f, -0.2f);
    b.Hiss({.low = 2500, .high = 9000, .ring = 0.005f, .gain = 0.3f, .pan = -0.2f});
}
void Clap(Blow b) {
    b.Start(0.6);
    for (float after : {0.0f, 0.010f, 0.021f})
        b.Hiss({.low = 800, .high = 5200, .ring = 0.005f, .gain = 1.3f, .width = 0.6f, .after = after});
    b.Hiss({.low = 900, .high = 6500, .ring = 0.08f, .gain = 1, .width = 0.9f, .after = 0.03f});
}
void Snap(Blow b) {
    b.Start(0.3);
    b.Hiss({.low = 1500, .high = 3200, .ring = 0.003f, .gain = 1.2f, .pan = 0.2f});
    b.Hiss({.low = 1700, .high = 3600, .ring = 0.035f, .gain = 2.2f, .width = 0.3f, .pan = 0.2f, .after = 0.012f});
}
void Hat(Blow b) {
    b.Start(0.2);
    b.Metal(420, {.low = 7000, .high = 15000, .ring = 0.025f, .gain = 0.42f, .pan = 0.25f});
    b.Hiss({.low = 8000, .high = 16000, .ring = 0.028f, .gain = 0.38f, .width = 0.3f, .pan = 0.25f});
}
void OpenHat(Blow b) {
    b.Start(b.note.length + 0.08);
    b.Metal(420, {.low = 6500, .high = 15000, .ring = 0.2f, .gain = 0.34f, .pan = 0.25f});
    b.Hiss({.low = 7500, .high = 16000, .ring = 0.16f, .gain = 0.3f, .width = 0.4f, .pan = 0.25f});
    b.Damp(0.05f);
}
void Shaker(Blow b) {
    b.Start(0.2);
    b.Hiss({.low = 5500, .high = 12000, .ring = 0.035f, .gain = 0.55f, .pan = -0.4f, .attack = 0.02f});
}
void Crash(Blow b) {
    b.Start(3);
    b.Metal(530, {.low = 3500, .high = 15000, .ring = 0.45f, .gain = 0.2f, .width = 1, .pan = -0.1f});
    b.Hiss({.low = 3000, .high = 16000, .ring = 0.55f, .gain = 0.28f, .width = 0.9f, .pan = -0.1f});
    b.Hiss({.low = 1500, .high = 9000, .ring = 0.06f, .gain = 0.25f, .width = 0.8f});
}
void Tom(Blow b, float pitch, float pan) {
    b.Start(0.8);
    b.Skin(pitch * 1.9f, pitch, 0.035f, 0.14f, 0.8f, pan);
    b.Skin(pitch * 2.6f, pitch * 1.6f, 0.02f, 0.05f, 0.2f, pan);
    b.Hiss({.low = 600, .high = 5000, .ring = 0.012f, .gain = 0.3f, .pan = pan});
    b.Drive(1.4f);
}
void Sticks(Blow b) {
    b.Start(0.1);
    b.Skin(2700, 2600, 0.01f, 0.012f, 0.7f, 0.1f);
    b.Skin(1250, 1200, 0.01f, 0.01f, 0.6f, 0.1f);
}

// Wind that rises over the whole note, up to the next section.
void Riser(Blow b) {
    b.Start(b.note.length + 0.02);
    for (int side = 0; side < 2; side++) {
        Noise noise(b.seed + std::uint32_t(side));
        Filter wind;
        auto& channel = side ? b.out.right : b.out.left;
        for (std::size_t i = 0; i < channel.size(); i++) {
            float part = float(i) / float(channel.size());
            if (i % CONTROL == 0) wind.Set(400 * std::exp2(4.2f * part), 2);
            channel[i] = wind.Band(noise.Next()) * part * part * 0.9f;
        }
    }
    b.Damp(0.01f);
}

const struct {
    std::string_view name;
    void (*play)(Blow);
} DRUMS[] = {
    {"kick", Kick},
    {"snare", Snare},
    {"rim", Rim},
    {"clap", Clap},
    {"snap", Snap},
    {"hat", Hat},
    {"open", OpenHat},
    {"shaker", Shaker},
    {"crash", Crash},
    {"tom1", [](Blow b) { Tom(b, 165, 0.35f); }},
    {"tom2", [](Blow b) { Tom(b, 120, 0); }},
    {"tom3", [](Blow b) { Tom(b, 82, -0.35f); }},
    {"sticks", Sticks},
    {"riser", Riser},
};
} // namespace

std::string DrumNames() {
    std::string names;
    for (auto& drum : DRUMS) names += " " + std::string(drum.name);
    return names;
}

void PlayDrum(const Note& note, Stereo& out) {
    std::ranges::find(DRUMS, note.drum, [](auto& d) { return d.name; })->play({out, note});
    float gain = note.strength * note.strength; // 0.16, 0.5, 1: ghost notes are far below the beat
    for (auto* channel : {&out.left, &out.right})
        for (std::size_t i = 0; i < channel->size(); i++)
            (*channel)[i] *= gain * std::min(1.0f, float(channel->size() - i) / 200);
}

} // namespace score
