/*
 * Holds the settings of all instruments and the table that FindInstrument searches by name. Most
 * entries pair a block of settings with a shared play function, PlayPatch, PlayString, PlayStruck
 * or Sing, which With binds together; the drums and the electric piano bring functions of their
 * own. A caller then only needs the `play` of the instrument it found. A new sound therefore takes
 * a block of settings and a row in the table, and a name that isn't in the table ends in an error.
 */
#include "bake/score/synth/Instrument.h"
#include "bake/score/synth/Kit.h"
#include "bake/score/synth/Singer.h"
#include "bake/score/synth/Synth.h"
#include <stdexcept>

namespace score {

// Fields that a block of settings doesn't name keep the defaults of their type, so changing a
// default also changes each sound that leaves the field out. Those that are named must stay in the
// order of their declaration, or the code won't compile.
static Patch Bass() {
    Patch p{.saws = 2,
            .detune = 0.04f,
            .square = 0.3f,
            .sub = 0.45f,
            .cutoff = 700,
            .sweep = 2.8f,
            .resonance = 1.3f,
            .drive = 1.8f,
            .breath = 0.5f,
            .gain = 0.6f};
    // The four numbers of an envelope are the time to rise, the time to fall, the level held after
    // that, and the time to fade once the note ends.
    p.loudness = {0.003f, 0.4f, 0.7f, 0.05f};
    // Falls to 0.15 while the loudness only falls to 0.7, so a long note starts bright and becomes
    // dull without becoming quiet.
    p.filter = {0.001f, 0.35f, 0.15f, 0.05f};
    return p;
}

// Ten times the detuning of Bass and a stronger drive make it rough. Its filter closes only to
// 0.3, so that the roughness stays audible in long notes.
static Patch Growl() {
    Patch p{.saws = 3,
            .detune = 0.4f,
            .sub = 0.7f,
            .cutoff = 900,
            .sweep = 1.2f,
            .resonance = 1.4f,
            .drive = 2.4f,
            .breath = 0.7f,
            .gain = 0.5f};
    p.loudness = {0.004f, 0.5f, 0.85f, 0.05f};
    p.filter = {0.02f, 0.4f, 0.3f, 0.05f};
    return p;
}

// Full almost at once and held at 0.85, as an organ has no way to die down while a key is pressed.
static Patch Organ() {
    Patch p{.wave = Wave::Organ,
            .saws = 2,
            .detune = 0.1f,
            .spread = 0.6f,
            .cutoff = 3500,
            .sweep = 1,
            .drive = 1.5f,
            .vibrato = 0.12f,
            .gain = 0.6f};
    p.loudness = {0.004f, 0.2f, 0.85f, 0.06f};
    // Closes within 0.08 seconds, which leaves a short bright tick at the start of each note, like
    // the click of a key.
    p.filter = {0.001f, 0.08f, 0.3f, 0.05f};
    return p;
}

static Patch Accordion() {
    Patch p{
        .saws = 3, .detune = 0.3f, .spread = 0.5f, .square = 0.2f, .cutoff = 2100, .sweep = 0.9f, .breath = 0.15f, .gain = 0.45f};
    // Needs 0.05 seconds to rise, more than ten times as long as Organ, because air has to set the
    // reeds moving.
    p.loudness = {0.05f, 0.3f, 0.85f, 0.1f};
    p.filter = {0.08f, 0.4f, 0.5f, 0.1f};
    return p;
}

static Patch Pad() {
    Patch p{.saws = 3, .detune = 0.28f, .spread = 0.9f, .cutoff = 1900, .sweep = 0.8f, .breath = 0.6f, .gain = 0.4f};
    // Rises for 0.25 seconds and fades for 0.7, so that one chord flows into the next. Very short
    // notes end before they reach their full level.
    p.loudness = {0.25f, 1, 0.8f, 0.7f};
    p.filter = {0.8f, 2, 0.5f, 0.7f};
    return p;
}

static Patch Pluck() {
    Patch p{
        .saws = 2, .detune = 0.12f, .spread = 0.5f, .square = 0.2f, .cutoff = 1400, .sweep = 3.6f, .resonance = 1.2f, .gain = 1};
    // With a held level of 0 the note dies away within half a second, however long it is in the
    // score.
    p.loudness = {0.002f, 0.5f, 0, 0.25f};
    p.filter = {0.001f, 0.2f, 0, 0.1f};
    return p;
}

static Patch Brass() {
    Patch p{
        .saws = 3, .detune = 0.2f, .spread = 0.6f, .cutoff = 1500, .sweep = 2.6f, .drive = 1.5f, .scoop = 0.6f, .vibrato = 0.1f};
    p.loudness = {0.015f, 0.2f, 0.75f, 0.08f};
    // Opens in 0.03 seconds, twice the time that the loudness takes, so the brightness follows the
    // loudness as it does in a horn.
    p.filter = {0.03f, 0.25f, 0.45f, 0.08f};
    p.gain = 0.7f;
    return p;
}

static Patch Lead() {
    Patch p{.saws = 2,
            .detune = 0.14f,
            .spread = 0.3f,
            .square = 0.35f,
            .cutoff = 1800,
            .sweep = 1.8f,
            .drive = 1.6f,
            .vibrato = 0.2f};
    // Rises in 0.006 seconds, slow enough not to click and fast enough for quick melodies.
    p.loudness = {0.006f, 0.3f, 0.8f, 0.1f};
    p.filter = {0.002f, 0.3f, 0.4f, 0.1f};
    p.gain = 0.5f;
    return p;
}

// Each triple is a partial: its multiple of the note's pitch, its level and how long it rings. The
// multiples aren't whole numbers, which is what makes it sound like metal: a note of 440 Hz has
// its second partial at 2.76 * 440 = 1214 Hz. Higher partials are weaker and end sooner.
static const Struck BELL{{{1, 1, 0.35f}, {2.76f, 0.35f, 0.14f}, {5.4f, 0.18f, 0.05f}, {8.9f, 0.08f, 0.02f}}, 0.3f};
// The tube below each bar is slightly out of tune with it and rings longer, which makes the sound beat.
static const Struck MARIMBA{{{1, 1, 0.15f}, {1.005f, 0.35f, 0.3f}, {3.93f, 0.3f, 0.045f}, {9.2f, 0.12f, 0.014f}}, 0.8f};

// The three strings share one play function and differ only in these numbers. A higher drive comes
// with a lower gain here, so change the two together.
static const Plucked GUITAR{.pick = 3600, .scrape = 0.5f, .ring = 0.994f, .low = 140, .high = 4200, .drive = 2, .gain = 0.42f};
// With a drive of 9, full chords would turn to mud, which is why its row in the table asks for
// root and fifth only.
static const Plucked CRUNCH{.pick = 4000, .scrape = 0.3f, .ring = 0.998f, .low = 100, .high = 3600, .drive = 9, .gain = 0.22f};
// The low limit of 30 lets the deepest bass notes through: MIDI note 28, its lowest, is about 41
// Hz.
static const Plucked FINGER{.pick = 900, .scrape = 0.35f, .ring = 0.998f, .low = 30, .high = 2400, .drive = 1.8f, .gain = 0.34f};

// Fox and badger are set apart mainly by size, 0.8 against 1.08, and by growl, which the fox
// lacks. Both leave out glide, detune and whistle and so get the defaults.
static const Throat FOX{
    .size = 0.8f, .breath = 0.05f, .growl = 0, .vibrato = 0.3f, .vibratoSpeed = 6.2f, .scoop = 1.5f, .buzz = 0.2f};
static const Throat BADGER{
    .size = 1.08f, .breath = 0.05f, .growl = 0.45f, .vibrato = 0.2f, .vibratoSpeed = 4.8f, .scoop = 2.5f, .buzz = 0.2f};

// A machine that has learned to sing: hollow, without breath, and gliding from note to note.
static const Throat HERON{.size = 0.94f,
                          .breath = 0,
                          .growl = 0,
                          .vibrato = 0.12f,
                          .vibratoSpeed = 5.5f,
                          .scoop = 5,
                          .buzz = 0.45f,
                          .glide = 0.11f,
                          .detune = 0.24f,
                          .wave = Wave::Square};
// A hoot: mostly air, with hardly any buzz.
static const Throat OWL{.size = 1,
                        .breath = 0.5f,
                        .growl = 0,
                        .vibrato = 0.35f,
                        .vibratoSpeed = 4.2f,
                        .scoop = 3,
                        .buzz = 0.12f,
                        .whistle = 1,
                        .glide = 0.09f};

// A barker: loud, through the nose and a megaphone.
static const Throat RACCOON{.size = 0.9f,
                            .breath = 0.08f,
                            .growl = 0.22f,
                            .vibrato = 0.25f,
                            .vibratoSpeed = 5.6f,
                            .scoop = 3,
                            .buzz = 0.4f,
                            .detune = 0.16f};

// Little more than breath, and never quite steady.
static const Throat HEDGEHOG{
    .size = 0.7f, .breath = 0.3f, .growl = 0, .vibrato = 0.2f, .vibratoSpeed = 7, .scoop = 0.8f, .buzz = 0.1f, .whistle = 0.25f};

// A crooner, who lets each note swell.
static const Throat OTTER{.size = 1.02f,
                          .breath = 0.12f,
                          .growl = 0,
                          .vibrato = 0.38f,
                          .vibratoSpeed = 5.2f,
                          .scoop = 2,
                          .buzz = 0.16f,
                          .glide = 0.08f,
                          .detune = 0.07f};

// Sings while asleep: one long yawn that slides up to each note.
static const Throat HARE{.size = 0.86f,
                         .breath = 0.22f,
                         .growl = 0,
                         .vibrato = 0.3f,
                         .vibratoSpeed = 3.4f,
                         .scoop = 4,
                         .buzz = 0.14f,
                         .whistle = 0.4f,
                         .glide = 0.1f,
                         .detune = 0.18f};

// A croak from deep in the throat, with bubbling air.
static const Throat FROG{
    .size = 1.2f, .breath = 0.12f, .growl = 0.7f, .vibrato = 0.1f, .vibratoSpeed = 4, .scoop = 4, .buzz = 0.3f, .glide = 0.07f};
// A whisper that trembles like a moth's wings.
static const Throat MOTH{.size = 0.72f,
                         .breath = 0.3f,
                         .growl = 0,
                         .vibrato = 0.4f,
                         .vibratoSpeed = 8.5f,
                         .scoop = 0.5f,
                         .buzz = 0.1f,
                         .whistle = 0.6f};
// Hums like an accordion: two reeds that are never quite in tune.
static const Throat MOLE{.size = 1.16f,
                         .breath = 0.02f,
                         .growl = 0,
                         .vibrato = 0.1f,
                         .vibratoSpeed = 4.5f,
                         .scoop = 1,
                         .buzz = 0.35f,
                         .detune = 0.2f,
                         .wave = Wave::Square};

// Makes a `play` function out of a sound's settings.
template <class Sound, class Play> static std::function<void(const Note&, Stereo&)> With(const Sound& sound, Play play) {
    // Copies the settings and the function into the result. References would dangle, since the
    // table passes temporary values such as the one that Bass() returns.
    return [sound, play](const Note& note, Stereo& out) { play(sound, note, out); };
}

static const std::vector<Instrument>& Instruments() {
    using enum Instrument::Kind;
    // Built once, at the first call. The empty braces stand for `words` and are needed where a
    // chord style follows; rows without a style keep TONES. The third column moves chords: by the
    // rule in the header, the root of a C chord is note 36 on the bass (from 28) and note 60 on
    // the organ (from 55). Every singer has four syllables of three letters, and a different last
    // letter, as in b-a-i, changes the vowel within the syllable.
    static const std::vector<Instrument> ALL = {
        {KIT, "kit", 60, PlayDrum, {}},
        {KIT, "machine", 60, PlayMachineDrum, {}},
        {NOTES, "bass", 28, With(Bass(), PlayPatch), {}, Instrument::ROOT},
        {NOTES, "growl", 28, With(Growl(), PlayPatch), {}, Instrument::ROOT},
        {NOTES, "finger", 28, With(FINGER, PlayString), {}, Instrument::ROOT},
        {NOTES, "piano", 53, PlayElectricPiano, {}},
        {NOTES, "organ", 55, With(Organ(), PlayPatch), {}},
        {NOTES, "accordion", 55, With(Accordion(), PlayPatch), {}},
        {NOTES, "pad", 55, With(Pad(), PlayPatch), {}},
        {NOTES, "pluck", 60, With(Pluck(), PlayPatch), {}},
        {NOTES, "brass", 55, With(Brass(), PlayPatch), {}},
        {NOTES, "lead", 60, With(Lead(), PlayPatch), {}},
        {NOTES, "guitar", 52, With(GUITAR, PlayString), {}, Instrument::STRUMMED},
        {NOTES, "crunch", 40, With(CRUNCH, PlayString), {}, Instrument::FIFTHS},
        {NOTES, "bell", 72, With(BELL, PlayStruck), {}},
        {NOTES, "marimba", 60, With(MARIMBA, PlayStruck), {}},
        {SINGER, "fox", 64, With(FOX, Sing), {{'d', 'a', 'a'}, {'l', 'i', 'i'}, {'d', 'u', 'u'}, {'y', 'a', 'a'}}},
        {SINGER, "badger", 52, With(BADGER, Sing), {{'b', 'o', 'o'}, {'g', 'a', 'a'}, {'b', 'u', 'u'}, {'d', 'o', 'o'}}},
        {SINGER, "heron", 60, With(HERON, Sing), {{'n', 'e', 'e'}, {'k', 'i', 'i'}, {'n', 'a', 'a'}, {'t', 'e', 'e'}}},
        {SINGER, "owl", 57, With(OWL, Sing), {{'h', 'u', 'u'}, {'d', 'u', 'u'}, {'w', 'o', 'o'}, {'h', 'u', 'u'}}},
        {SINGER, "frog", 48, With(FROG, Sing), {{'w', 'o', 'o'}, {'b', 'u', 'u'}, {'r', 'i', 'i'}, {'b', 'o', 'o'}}},
        {SINGER, "moth", 67, With(MOTH, Sing), {{'l', 'i', 'i'}, {'l', 'u', 'u'}, {'l', 'a', 'a'}, {'l', 'i', 'i'}}},
        {SINGER, "mole", 50, With(MOLE, Sing), {{'m', 'o', 'o'}, {'n', 'o', 'o'}, {'m', 'u', 'u'}, {'d', 'o', 'o'}}},
        {SINGER, "raccoon", 58, With(RACCOON, Sing), {{'r', 'a', 'a'}, {'y', 'a', 'a'}, {'w', 'o', 'o'}, {'b', 'a', 'i'}}},
        {SINGER, "hedgehog", 67, With(HEDGEHOG, Sing), {{'m', 'i', 'i'}, {'n', 'u', 'u'}, {'h', 'i', 'i'}, {'m', 'e', 'e'}}},
        {SINGER, "otter", 55, With(OTTER, Sing), {{'l', 'o', 'o'}, {'m', 'a', 'a'}, {'d', 'u', 'u'}, {'l', 'a', 'a'}}},
        {SINGER, "hare", 62, With(HARE, Sing), {{'w', 'a', 'u'}, {'y', 'a', 'a'}, {'n', 'o', 'u'}, {'l', 'a', 'a'}}},
    };
    return ALL;
}

// The name must match exactly, including case. The reference stays valid until the program ends,
// because the table is static and never changes.
const Instrument& FindInstrument(std::string_view name) {
    std::string known;
    for (auto& instrument : Instruments()) {
        if (name == instrument.name) return instrument;
        // Each name brings its own space, so the list can follow "one of" directly.
        known += std::string(" ") + instrument.name;
    }
    throw std::runtime_error("unknown instrument \"" + std::string(name) + "\"; expected one of" + known);
}

} // namespace score
