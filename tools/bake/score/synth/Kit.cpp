/*
 * Describes each drum as a short recipe for DrumStroke and plays it by name. A recipe calls Start
 * with its longest time, adds its layers and may finish with Drive or Damp. DRUMS links the names
 * of the score to the recipes, some with a second one for the drum machine. Strike picks the
 * recipe, runs it on the note's buffer and then applies the strength of the note, so recipes
 * needn't care about overall loudness. A new drum needs a recipe and a row in DRUMS, after which
 * DrumNames lists it too.
 */
#include "bake/score/synth/Kit.h"
#include "bake/score/synth/DrumStroke.h"

namespace score {

namespace {
// The stroke is passed by value but refers to the caller's note and buffer, so its layers still
// end up there. The deep skin is the body of the sound; the one from 1300 Hz is the knock of the
// beater, over after 9 * 0.012, about 0.11 seconds.
void Kick(DrumStroke stroke) {
    stroke.Start(0.6);
    stroke.Skin(210, 54, 0.028f, 0.11f, 0.85f);
    stroke.Skin(1300, 260, 0.004f, 0.012f, 0.45f);
    stroke.Hiss({.low = 1500, .high = 8000, .ring = 0.006f, .gain = 0.45f});
    stroke.Drive(1.4f);
}

// Two skins give the pitch, the long wide noise is the rattle of the wires, and the short high one
// is the crack of the stick.
void Snare(DrumStroke stroke) {
    stroke.Start(0.5);
    stroke.Skin(330, 196, 0.012f, 0.055f, 0.55f);
    stroke.Skin(420, 331, 0.01f, 0.035f, 0.25f);
    stroke.Hiss({.low = 900, .high = 7500, .ring = 0.085f, .gain = 1.1f, .width = 0.4f});
    stroke.Hiss({.low = 4500, .high = 12000, .ring = 0.03f, .gain = 0.4f, .width = 0.3f});
    stroke.Drive(1.3f);
}

void Rim(DrumStroke stroke) {
    stroke.Start(0.15);
    stroke.Skin(1800, 1720, 0.01f, 0.014f, 0.6f, -0.2f);
    stroke.Skin(520, 480, 0.01f, 0.02f, 0.5f, -0.2f);
    stroke.Hiss({.low = 2500, .high = 9000, .ring = 0.005f, .gain = 0.3f, .pan = -0.2f});
}

void Clap(DrumStroke stroke) {
    stroke.Start(0.6);
    // Several hands never meet exactly: three bursts at 0, 10 and 21 milliseconds, unevenly
    // spaced, and then the longer tail at 30.
    for (float after : {0.0f, 0.010f, 0.021f})
        stroke.Hiss({.low = 800, .high = 5200, .ring = 0.005f, .gain = 1.3f, .width = 0.6f, .after = after});
    stroke.Hiss({.low = 900, .high = 6500, .ring = 0.08f, .gain = 1, .width = 0.9f, .after = 0.03f});
}

// A faint tick as the finger slips off, and 12 milliseconds later the louder sound of it hitting
// the palm.
void Snap(DrumStroke stroke) {
    stroke.Start(0.3);
    stroke.Hiss({.low = 1500, .high = 3200, .ring = 0.003f, .gain = 1.2f, .pan = 0.2f});
    stroke.Hiss({.low = 1700, .high = 3600, .ring = 0.035f, .gain = 2.2f, .width = 0.3f, .pan = 0.2f, .after = 0.012f});
}

void Hat(DrumStroke stroke) {
    stroke.Start(0.2);
    stroke.Metal(420, {.low = 7000, .high = 15000, .ring = 0.025f, .gain = 0.42f, .pan = 0.25f});
    stroke.Hiss({.low = 8000, .high = 16000, .ring = 0.028f, .gain = 0.38f, .width = 0.3f, .pan = 0.25f});
}

void OpenHat(DrumStroke stroke) {
    // The hat stays open for as long as the note. The extra 0.08 seconds leave room for the 0.05
    // that Damp takes to close it.
    stroke.Start(stroke.note.length + 0.08);
    stroke.Metal(420, {.low = 6500, .high = 15000, .ring = 0.2f, .gain = 0.34f, .pan = 0.25f});
    stroke.Hiss({.low = 7500, .high = 16000, .ring = 0.16f, .gain = 0.3f, .width = 0.4f, .pan = 0.25f});
    stroke.Damp(stroke.note.length, 0.05f);
}

void Shaker(DrumStroke stroke) {
    stroke.Start(0.2);
    // The attack lets the noise swell for 20 milliseconds, as grains need time to cross the
    // shaker; without it this would sound like a hat.
    stroke.Hiss({.low = 5500, .high = 12000, .ring = 0.035f, .gain = 0.55f, .pan = -0.4f, .attack = 0.02f});
}

void Crash(DrumStroke stroke) {
    // The noise could go on for 9 * 0.55 = 4.95 seconds, so it is this length that ends it, and
    // the fade in Strike hides the cut.
    stroke.Start(3);
    stroke.Metal(530, {.low = 3500, .high = 15000, .ring = 0.45f, .gain = 0.2f, .width = 1, .pan = -0.1f});
    stroke.Hiss({.low = 3000, .high = 16000, .ring = 0.55f, .gain = 0.28f, .width = 0.9f, .pan = -0.1f});
    stroke.Hiss({.low = 1500, .high = 9000, .ring = 0.06f, .gain = 0.25f, .width = 0.8f});
}

// Everything follows from the pitch: at 165 Hz one skin falls from 313.5 to 165 Hz and the other
// from 429 to 264.
void Tom(DrumStroke stroke, float pitch, float pan) {
    stroke.Start(0.8);
    stroke.Skin(pitch * 1.9f, pitch, 0.035f, 0.14f, 0.8f, pan);
    stroke.Skin(pitch * 2.6f, pitch * 1.6f, 0.02f, 0.05f, 0.2f, pan);
    stroke.Hiss({.low = 600, .high = 5000, .ring = 0.012f, .gain = 0.3f, .pan = pan});
    stroke.Drive(1.4f);
}

void Sticks(DrumStroke stroke) {
    stroke.Start(0.1);
    stroke.Skin(2700, 2600, 0.01f, 0.012f, 0.7f, 0.1f);
    stroke.Skin(1250, 1200, 0.01f, 0.01f, 0.6f, 0.1f);
}

// A dustbin lid hit on its bin.
void Lid(DrumStroke stroke) {
    stroke.Start(0.8);
    static const float PARTIALS[][3] = {{296, 0.05f, 0.4f},  {587, 0.11f, 0.35f},  {923, 0.13f, 0.3f},
                                        {1391, 0.1f, 0.25f}, {2017, 0.07f, 0.22f}, {2873, 0.05f, 0.18f}};
    float side = -0.5f;
    // `side` changes its sign before each use, so the partials go right and left in turn, starting
    // on the right. Each starts 2% too high and settles at once, like bent sheet metal.
    for (auto [hz, ring, gain] : PARTIALS) stroke.Skin(hz * 1.02f, hz, 0.01f, ring, gain, side = -side);
    stroke.Hiss({.low = 1500, .high = 9000, .ring = 0.012f, .gain = 0.6f, .pan = -0.2f});
    stroke.Drive(1.8f);
}

void CowBell(DrumStroke stroke) {
    stroke.Start(0.4);
    // Start and end are the same here, since a bell doesn't sink in pitch like a skin.
    for (float hz : {562.0f, 845.0f, 1690.0f}) stroke.Skin(hz, hz, 0.01f, 0.06f, 0.45f, 0.3f);
    stroke.Drive(3);
}

void Ride(DrumStroke stroke) {
    stroke.Start(1.6);
    stroke.Metal(610, {.low = 4500, .high = 13000, .ring = 0.22f, .gain = 0.13f, .width = 0.6f, .pan = -0.3f});
    stroke.Skin(3150, 3140, 0.01f, 0.05f, 0.1f, -0.3f);
    stroke.Hiss({.low = 6000, .high = 14000, .ring = 0.12f, .gain = 0.13f, .width = 0.7f, .pan = -0.3f});
}

void Tambourine(DrumStroke stroke) {
    stroke.Start(0.3);
    stroke.Hiss({.low = 7500, .high = 15000, .ring = 0.012f, .gain = 0.5f, .width = 0.3f, .pan = -0.35f});
    // The jingles strike a second time 18 milliseconds later and ring longer than at first.
    stroke.Hiss({.low = 7000, .high = 14000, .ring = 0.045f, .gain = 0.5f, .width = 0.5f, .pan = -0.35f, .after = 0.018f});
}

void Boom(DrumStroke stroke) {
    stroke.Start(2.5);
    // The bend of 0.3 seconds is about ten times that of Kick, so the fall itself can be heard.
    stroke.Skin(95, 36, 0.3f, 0.5f, 0.8f);
    stroke.Hiss({.low = 60, .high = 900, .ring = 0.15f, .gain = 0.5f, .width = 0.8f});
    stroke.Drive(1.5f);
}

void Riser(DrumStroke stroke) {
    stroke.Start(stroke.note.length + 0.02);
    stroke.Swell(4.2f, 0.9f);
    // Swell is loudest at the very end of the buffer, so it has to be faded here, once the note is
    // over.
    stroke.Damp(stroke.note.length, 0.01f);
}

void MachineKick(DrumStroke stroke) {
    stroke.Start(0.8);
    // Starts higher and ends lower than Kick, and rings longer: 0.15 instead of 0.11.
    stroke.Skin(250, 47, 0.03f, 0.15f, 0.9f);
    stroke.Skin(1000, 220, 0.003f, 0.008f, 0.35f);
    stroke.Drive(2);
}

void MachineSnare(DrumStroke stroke) {
    stroke.Start(0.4);
    stroke.Skin(300, 182, 0.014f, 0.05f, 0.6f);
    stroke.Hiss({.low = 1400, .high = 11000, .ring = 0.16f, .gain = 0.75f, .width = 0.7f});
    stroke.Drive(1.6f);
    stroke.Damp(0.11, 0.05f); // ends abruptly, as if cut off
}

void MachineRim(DrumStroke stroke) {
    stroke.Start(0.15);
    stroke.Skin(2460, 2450, 0.01f, 0.016f, 0.7f, -0.25f);
    stroke.Skin(1640, 1630, 0.01f, 0.012f, 0.4f, -0.25f);
}

void MachineHat(DrumStroke stroke) {
    stroke.Start(0.15);
    stroke.Hiss({.low = 7000, .high = 17000, .ring = 0.022f, .gain = 0.85f, .width = 0.2f, .pan = 0.2f});
}

// Falls further than Tom and ends below the given pitch: 165 gives 396 Hz down to 148.5.
void MachineTom(DrumStroke stroke, float pitch, float pan) {
    stroke.Start(1);
    stroke.Skin(pitch * 2.4f, pitch * 0.9f, 0.09f, 0.16f, 0.8f, pan);
    stroke.Drive(1.5f);
}

// Names must be unique, because the first match is played. The toms use lambdas to fix pitch and
// side; they capture nothing, which is what lets them be stored as plain function pointers.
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
    {"tom1", [](DrumStroke stroke) { Tom(stroke, 165, 0.35f); }, [](DrumStroke stroke) { MachineTom(stroke, 165, 0.35f); }},
    {"tom2", [](DrumStroke stroke) { Tom(stroke, 120, 0); }, [](DrumStroke stroke) { MachineTom(stroke, 120, 0); }},
    {"tom3", [](DrumStroke stroke) { Tom(stroke, 82, -0.35f); }, [](DrumStroke stroke) { MachineTom(stroke, 82, -0.35f); }},
    {"sticks", Sticks},
    {"boom", Boom},
    {"riser", Riser},
};

void Strike(const Note& note, bool isMachine, Stereo& out) {
    // The drum of the note must be one of the names in DRUMS.
    const Drum& drum = *std::ranges::find(DRUMS, note.drum, &Drum::name);
    (isMachine && drum.machine ? drum.machine : drum.play)({note, out});
    // Applied after the recipe, so Drive colours soft and loud strokes alike.
    float gain = note.strength * note.strength; // 0.16, 0.5 and 1: ghost notes are much softer than the beat
    // The last 200 frames fade to almost nothing, so that a sound cut off by the end of its buffer
    // doesn't click.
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
