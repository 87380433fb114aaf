#include "bake/score/synth/Kit.h"
#include "bake/score/synth/DrumStroke.h"

namespace score {

namespace {
void Kick(DrumStroke b) {
    b.Start(0.6);
    b.Skin(210, 54, 0.028f, 0.11f, 0.85f);
    b.Skin(1300, 260, 0.004f, 0.012f, 0.45f);
    b.Hiss({.low = 1500, .high = 8000, .ring = 0.006f, .gain = 0.45f});
    b.Drive(1.4f);
}

void Snare(DrumStroke b) {
    b.Start(0.5);
    b.Skin(330, 196, 0.012f, 0.055f, 0.55f);
    b.Skin(420, 331, 0.01f, 0.035f, 0.25f);
    b.Hiss({.low = 900, .high = 7500, .ring = 0.085f, .gain = 1.1f, .width = 0.4f});
    b.Hiss({.low = 4500, .high = 12000, .ring = 0.03f, .gain = 0.4f, .width = 0.3f});
    b.Drive(1.3f);
}

void Rim(DrumStroke b) {
    b.Start(0.15);
    b.Skin(1800, 1720, 0.01f, 0.014f, 0.6f, -0.2f);
    b.Skin(520, 480, 0.01f, 0.02f, 0.5f, -0.2f);
    b.Hiss({.low = 2500, .high = 9000, .ring = 0.005f, .gain = 0.3f, .pan = -0.2f});
}

void Clap(DrumStroke b) {
    b.Start(0.6);
    for (float after : {0.0f, 0.010f, 0.021f})
        b.Hiss({.low = 800, .high = 5200, .ring = 0.005f, .gain = 1.3f, .width = 0.6f, .after = after});
    b.Hiss({.low = 900, .high = 6500, .ring = 0.08f, .gain = 1, .width = 0.9f, .after = 0.03f});
}

void Snap(DrumStroke b) {
    b.Start(0.3);
    b.Hiss({.low = 1500, .high = 3200, .ring = 0.003f, .gain = 1.2f, .pan = 0.2f});
    b.Hiss({.low = 1700, .high = 3600, .ring = 0.035f, .gain = 2.2f, .width = 0.3f, .pan = 0.2f, .after = 0.012f});
}

void Hat(DrumStroke b) {
    b.Start(0.2);
    b.Metal(420, {.low = 7000, .high = 15000, .ring = 0.025f, .gain = 0.42f, .pan = 0.25f});
    b.Hiss({.low = 8000, .high = 16000, .ring = 0.028f, .gain = 0.38f, .width = 0.3f, .pan = 0.25f});
}

void OpenHat(DrumStroke b) {
    b.Start(b.note.length + 0.08);
    b.Metal(420, {.low = 6500, .high = 15000, .ring = 0.2f, .gain = 0.34f, .pan = 0.25f});
    b.Hiss({.low = 7500, .high = 16000, .ring = 0.16f, .gain = 0.3f, .width = 0.4f, .pan = 0.25f});
    b.Damp(b.note.length, 0.05f);
}

void Shaker(DrumStroke b) {
    b.Start(0.2);
    b.Hiss({.low = 5500, .high = 12000, .ring = 0.035f, .gain = 0.55f, .pan = -0.4f, .attack = 0.02f});
}

void Crash(DrumStroke b) {
    b.Start(3);
    b.Metal(530, {.low = 3500, .high = 15000, .ring = 0.45f, .gain = 0.2f, .width = 1, .pan = -0.1f});
    b.Hiss({.low = 3000, .high = 16000, .ring = 0.55f, .gain = 0.28f, .width = 0.9f, .pan = -0.1f});
    b.Hiss({.low = 1500, .high = 9000, .ring = 0.06f, .gain = 0.25f, .width = 0.8f});
}

void Tom(DrumStroke b, float pitch, float pan) {
    b.Start(0.8);
    b.Skin(pitch * 1.9f, pitch, 0.035f, 0.14f, 0.8f, pan);
    b.Skin(pitch * 2.6f, pitch * 1.6f, 0.02f, 0.05f, 0.2f, pan);
    b.Hiss({.low = 600, .high = 5000, .ring = 0.012f, .gain = 0.3f, .pan = pan});
    b.Drive(1.4f);
}

void Sticks(DrumStroke b) {
    b.Start(0.1);
    b.Skin(2700, 2600, 0.01f, 0.012f, 0.7f, 0.1f);
    b.Skin(1250, 1200, 0.01f, 0.01f, 0.6f, 0.1f);
}

// A dustbin lid hit on its bin.
void Lid(DrumStroke b) {
    b.Start(0.8);
    static const float PARTIALS[][3] = {{296, 0.05f, 0.4f},  {587, 0.11f, 0.35f},  {923, 0.13f, 0.3f},
                                        {1391, 0.1f, 0.25f}, {2017, 0.07f, 0.22f}, {2873, 0.05f, 0.18f}};
    float side = -0.5f;
    for (auto [hz, ring, gain] : PARTIALS) b.Skin(hz * 1.02f, hz, 0.01f, ring, gain, side = -side);
    b.Hiss({.low = 1500, .high = 9000, .ring = 0.012f, .gain = 0.6f, .pan = -0.2f});
    b.Drive(1.8f);
}

void CowBell(DrumStroke b) {
    b.Start(0.4);
    for (float hz : {562.0f, 845.0f, 1690.0f}) b.Skin(hz, hz, 0.01f, 0.06f, 0.45f, 0.3f);
    b.Drive(3);
}

void Ride(DrumStroke b) {
    b.Start(1.6);
    b.Metal(610, {.low = 4500, .high = 13000, .ring = 0.22f, .gain = 0.13f, .width = 0.6f, .pan = -0.3f});
    b.Skin(3150, 3140, 0.01f, 0.05f, 0.1f, -0.3f);
    b.Hiss({.low = 6000, .high = 14000, .ring = 0.12f, .gain = 0.13f, .width = 0.7f, .pan = -0.3f});
}

void Tambourine(DrumStroke b) {
    b.Start(0.3);
    b.Hiss({.low = 7500, .high = 15000, .ring = 0.012f, .gain = 0.5f, .width = 0.3f, .pan = -0.35f});
    b.Hiss({.low = 7000, .high = 14000, .ring = 0.045f, .gain = 0.5f, .width = 0.5f, .pan = -0.35f, .after = 0.018f});
}

void Boom(DrumStroke b) {
    b.Start(2.5);
    b.Skin(95, 36, 0.3f, 0.5f, 0.8f);
    b.Hiss({.low = 60, .high = 900, .ring = 0.15f, .gain = 0.5f, .width = 0.8f});
    b.Drive(1.5f);
}

void Riser(DrumStroke b) {
    b.Start(b.note.length + 0.02);
    b.Swell(4.2f, 0.9f);
    b.Damp(b.note.length, 0.01f);
}

void MachineKick(DrumStroke b) {
    b.Start(0.8);
    b.Skin(250, 47, 0.03f, 0.15f, 0.9f);
    b.Skin(1000, 220, 0.003f, 0.008f, 0.35f);
    b.Drive(2);
}

void MachineSnare(DrumStroke b) {
    b.Start(0.4);
    b.Skin(300, 182, 0.014f, 0.05f, 0.6f);
    b.Hiss({.low = 1400, .high = 11000, .ring = 0.16f, .gain = 0.75f, .width = 0.7f});
    b.Drive(1.6f);
    b.Damp(0.11, 0.05f); // ends abruptly, as if cut off
}

void MachineRim(DrumStroke b) {
    b.Start(0.15);
    b.Skin(2460, 2450, 0.01f, 0.016f, 0.7f, -0.25f);
    b.Skin(1640, 1630, 0.01f, 0.012f, 0.4f, -0.25f);
}

void MachineHat(DrumStroke b) {
    b.Start(0.15);
    b.Hiss({.low = 7000, .high = 17000, .ring = 0.022f, .gain = 0.85f, .width = 0.2f, .pan = 0.2f});
}

void MachineTom(DrumStroke b, float pitch, float pan) {
    b.Start(1);
    b.Skin(pitch * 2.4f, pitch * 0.9f, 0.09f, 0.16f, 0.8f, pan);
    b.Drive(1.5f);
}

const struct Drum {
    std::string_view name;
    void (*play)(DrumStroke);
    void (*machine)(DrumStroke) = nullptr; // null: the drum machine uses `play`, too
} DRUMS[] = {
    {"kick", Kick, MachineKick},
    {"snare", Snare, MachineSnare},
    {"rim", Rim, MachineRim},
    {"clap", Clap},
    {"snap", Snap},
    {"hat", Hat, MachineHat},
    {"open", OpenHat},
    {"ride", Ride},
    {"shaker", Shaker},
    {"tambourine", Tambourine},
    {"cowbell", CowBell},
    {"lid", Lid},
    {"crash", Crash},
    {"tom1", [](DrumStroke b) { Tom(b, 165, 0.35f); }, [](DrumStroke b) { MachineTom(b, 165, 0.35f); }},
    {"tom2", [](DrumStroke b) { Tom(b, 120, 0); }, [](DrumStroke b) { MachineTom(b, 120, 0); }},
    {"tom3", [](DrumStroke b) { Tom(b, 82, -0.35f); }, [](DrumStroke b) { MachineTom(b, 82, -0.35f); }},
    {"sticks", Sticks},
    {"boom", Boom},
    {"riser", Riser},
};

void Strike(const Note& note, bool isMachine, Stereo& out) {
    const Drum& drum = *std::ranges::find(DRUMS, note.drum, &Drum::name);
    (isMachine && drum.machine ? drum.machine : drum.play)({note, out});
    float gain = note.strength * note.strength; // 0.16, 0.5 and 1: ghost notes are much softer than the beat
    for (auto* channel : {&out.left, &out.right})
        for (std::size_t i = 0; i < channel->size(); i++)
            (*channel)[i] *= gain * std::min(1.0f, float(channel->size() - i) / 200);
}
} // namespace

std::string DrumNames() {
    std::string names;
    for (auto& drum : DRUMS) names += " " + std::string(drum.name);
    return names;
}

void PlayDrum(const Note& note, Stereo& out) { Strike(note, false, out); }
void PlayMachineDrum(const Note& note, Stereo& out) { Strike(note, true, out); }

} // namespace score
