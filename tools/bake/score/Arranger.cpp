/*
 * Turns the text of a score into music with timed notes. Sections are added one after another in
 * the given order: each one sets its tempo, spreads its chords and loudness, and lays its rows and
 * patterns out as notes. The sections share `music`, whose beats mark where the current one
 * begins, and what players hold from a chord can go on into the next. Positions stay in beats
 * until all sections are there; only then are they turned into seconds. Mistakes in the score end
 * the work with a ScoreError that has the line.
 */
#include "bake/score/Arranger.h"
#include "bake/score/Metre.h"
#include "bake/score/synth/Instrument.h"
#include "bake/score/synth/Wave.h"
#include <algorithm>

namespace score {

namespace {
constexpr double CLOSE = 1e-6; // beats; tolerance, since thirds of a beat don't add up exactly
constexpr float ACCENTS[] = {0.84f, 0.84f, 0.9f, 0.9f, 1, 1.06f, 1.14f}; // indexed by the Strength of a note's place

class Arranger {
public:
    explicit Arranger(const ScoreText& text) : text(text), music(text.music), beatsPerBar(text.music.beatsPerBar) {}

    Music Run() {
        for (auto& [name, times] : text.order.uses)
            for (int i = 0; i < times; i++) Add(Find(text.sections, name, text.order.line, "section"));
        // Has to wait for the last section, since seconds are taken from the finished tempo map.
        for (Player& player : music.players) Time(player);
        return std::move(music);
    }

private:
    const ScoreText& text;
    // Starts as a copy of the text's music, so that the text itself keeps the first tempo for
    // every section to return to.
    Music music;
    const int beatsPerBar;
    const Block* section = nullptr;
    std::vector<Step> chords, loud; // steps of the section, counted from its first beat

    // What a player has last taken from the chord, and until which beat.
    struct Taken {
        Step step;
        Note note;
        double end;
    };

    // Not cleared between sections, so a hold at the start of a section can continue the last
    // one's chord step, now with the new section's chords.
    std::map<std::string, Taken> taken; // by the player's name

    static const Block& Find(const std::map<std::string, Block>& blocks, const std::string& name, int line,
                             const std::string& kind) {
        auto found = blocks.find(name);
        if (found != blocks.end()) return found->second;
        std::string known;
        for (auto& [other, block] : blocks) known += " " + other;
        throw ScoreError(line, "unknown " + kind + " \"" + name + "\"; expected one of" + known);
    }

    const Block& FindPattern(const Row::Use& use, int line) const {
        // One bar without rows: it takes up time in a row but adds no notes.
        static const Block REST{.bars = 1, .levels = {}, .rows = {}};
        return use.pattern == "rest" ? REST : Find(text.patterns, use.pattern, line, "pattern");
    }

    // The longest row decides unless more bars are given; shorter rows are repeated to fill the
    // pattern.
    static int BarsOf(const Block& pattern) {
        int bars = pattern.bars;
        for (auto& [name, row] : pattern.rows) bars = std::max(bars, row.bars);
        return bars;
    }

    int BarsOf(const Row& row) const {
        int bars = row.bars;
        for (auto& use : row.uses) bars += use.times * BarsOf(FindPattern(use, row.line));
        return bars;
    }

    // How often a row has to be repeated to fill the section or pattern.
    int RoundsOf(const Row& row, int bars) const {
        // A row of 2 bars in a place of 8 is played 4 times, and one of 3 bars is refused. The
        // test for 0 comes first, since an empty row would otherwise divide by zero.
        int own = BarsOf(row);
        if (own > 0 && bars % own == 0) return bars / own;
        throw ScoreError(row.line, "a row of " + std::to_string(own) + " bars in a place of " + std::to_string(bars) +
                                       "; expected a number that fills it exactly");
    }

    void Add(const Block& added) {
        section = &added;
        // A given number of bars wins over the rows. Without one, the longest row sets the length,
        // and the others must fit into it.
        int bars = section->bars;
        for (auto& [name, row] : section->rows)
            if (section->bars == 0) bars = std::max(bars, BarsOf(row));
        if (bars == 0) throw ScoreError(section->line, "an empty section; expected rows of players, or bars 4");

        // The result isn't needed; this refuses a level for a name that no player has.
        for (auto& [name, level] : section->levels) FindPlayer(name, section->line);
        // Each section begins with the song's first tempo again, so a change in one section
        // doesn't leak into the next. The section's own tempo row comes after it and can override
        // it.
        music.tempo.Set(music.beats, text.music.tempo.changes[0].bpm);
        for (Step& step : Repeated("tempo", bars)) music.tempo.Set(music.beats + step.beat, step.value);
        // Both have to be filled before any row is laid, because the notes look up their pitches
        // and loudness here.
        chords = Repeated("chords", bars);
        loud = Repeated("loud", bars);
        for (auto& [name, row] : section->rows) {
            if (name == "chords" || name == "tempo" || name == "loud") continue;
            Lay(FindPlayer(name, row.line), row, "", 0, bars);
        }
        // Comes last, since everything above counts from the section's first beat.
        music.beats += bars * beatsPerBar;
    }

    Player& FindPlayer(const std::string& name, int line) {
        auto player = std::ranges::find(music.players, name, &Player::name);
        if (player != music.players.end()) return *player;
        std::string known;
        for (auto& p : music.players) known += " " + p.name;
        throw ScoreError(line, "no player is called \"" + name + "\"; expected chords, tempo, loud or one of" + known);
    }

    // Gives the row's steps as often as they fit. With 4 beats in a bar, a step on beat 4 of a
    // 2-bar row lands on 4, 12, 20 and 28 of an 8-bar section. A section without this row gives no
    // steps.
    std::vector<Step> Repeated(const std::string& name, int bars) const {
        std::vector<Step> steps;
        auto row = section->rows.find(name);
        if (row == section->rows.end()) return steps;
        for (int round = 0, rounds = RoundsOf(row->second, bars); round < rounds; round++)
            for (Step step : row->second.steps) {
                step.beat += round * row->second.bars * beatsPerBar;
                steps.push_back(step);
            }
        return steps;
    }

    // Plays a row directly, or goes down into the patterns it uses. All rows of a pattern start on
    // the same bar, and their names are passed on as the drum. `bar` counts from the start of the
    // section.
    void Lay(Player& player, const Row& row, const std::string& drum, int bar, int bars) {
        for (int round = 0, rounds = RoundsOf(row, bars); round < rounds; round++) {
            if (row.uses.empty()) Play(player, row, drum, bar * beatsPerBar);
            bar += row.bars;
            for (auto& use : row.uses)
                for (int i = 0; i < use.times; i++) {
                    const Block& pattern = FindPattern(use, row.line);
                    for (auto& [name, part] : pattern.rows) Lay(player, part, name, bar, BarsOf(pattern));
                    bar += BarsOf(pattern);
                }
        }
    }

    void Play(Player& player, const Row& row, const std::string& drum, double start) {
        const Instrument& instrument = *player.instrument;
        // A kit needs the name of a drum and other instruments must not have one, so this throws
        // when the two don't differ.
        if ((instrument.kind == Instrument::KIT) != !drum.empty())
            throw ScoreError(row.line, drum.empty()
                                           ? player.name + " plays drums; expected a pattern with rows like kick | x... |"
                                           : player.name + " plays no drums; expected notes in place of \"" + drum + "\"");
        if (!drum.empty()) CheckDrum(drum, row.line);
        auto& words = row.words.empty() ? instrument.words : row.words;
        // Counts only struck notes, so holds and rests use up no word. It starts at 0 in each
        // call, so each round of a row begins with the first word again.
        std::size_t sung = 0;
        for (const Step& step : row.steps) {
            double beat = music.beats + start + step.beat;
            if (step.kind == Step::REST) continue;
            // These steps strike nothing new. A hold directly after something taken from a chord
            // follows the chord changes; other holds, and all slides, lengthen the notes that end
            // here.
            if (step.kind == Step::HOLD || step.isSlide) {
                auto last = taken.find(player.name);
                if (!step.isSlide && last != taken.end() && std::abs(last->second.end - beat) < CLOSE)
                    Follow(player, last->second, beat + step.beats, row.line);
                else
                    Extend(player, step, beat, row.line, drum);
                continue;
            }
            Note note;
            note.beat = beat;
            note.beats = step.beats;
            // Small differences, as if played by hand.
            note.strength = step.strength * (1 + 0.07f * Noise(std::uint32_t(player.notes.size())).Next());
            // Drums keep the strength that is written for them, without accents from the metre.
            // Singers are left out below, since `loud` is for the band.
            if (instrument.kind != Instrument::KIT) note.strength *= ACCENTS[StrengthAt(beat, beatsPerBar)];
            if (instrument.kind != Instrument::SINGER) note.strength *= LoudAt(start + step.beat);
            if (auto level = section->levels.find(player.name); level != section->levels.end()) note.level = level->second;
            note.drum = drum;
            if (!words.empty()) note.syllable = words[sung++ % words.size()];
            if (instrument.kind == Instrument::NOTES && step.kind != Step::NOTE) {
                // `end` begins at the note's own beat, as nothing sounds yet; Follow then adds the
                // notes and moves it forward.
                Taken& now = taken[player.name] = {step, note, beat};
                Follow(player, now, beat + step.beats, row.line);
            } else {
                note.pitch = PitchesOf(player, step, start + step.beat, row.line)[0];
                player.notes.push_back(note);
            }
        }
    }

    // Continues what a player takes from the chord up to a beat. When the chord changes, common notes go on, and the others move.
    void Follow(Player& player, Taken& last, double end, int line) {
        // Each pass goes as far as the next chord. A step from beat 2 to 6 with a chord change on
        // 4 is handled as 2 to 4 and 4 to 6.
        while (last.end < end - CLOSE) {
            double from = last.end - music.beats;
            auto change = std::ranges::find_if(chords, [&](const Step& chord) { return chord.beat > from + CLOSE; });
            double until = change == chords.end() ? end : std::min(end, music.beats + change->beat);
            Note note = last.note;
            // False in the first pass of a newly struck step. Without this, striking the same
            // chord again would only lengthen the one before.
            bool isHeld = note.beat < last.end - CLOSE;
            note.beat = last.end;
            note.beats = until - last.end;
            last.end = until;
            std::vector<int> pitches = PitchesOf(player, last.step, from, line);
            // These chords stay one note with the remaining pitches in `others`, so they go on
            // only if the whole chord is the same. Other instruments get a note for each pitch.
            if (player.instrument->chord == Instrument::STRUMMED || player.instrument->chord == Instrument::FIFTHS) {
                note.others.assign(pitches.begin() + 1, pitches.end());
                pitches.resize(1);
            }
            for (int pitch : pitches) {
                note.pitch = pitch;
                auto sounding = std::ranges::find_if(player.notes, [&](const Note& other) {
                    return other.pitch == note.pitch && other.others == note.others &&
                           std::abs(other.beat + other.beats - note.beat) < CLOSE;
                });
                if (isHeld && sounding != player.notes.end())
                    sounding->beats += note.beats;
                else
                    player.notes.push_back(note);
            }
        }
    }

    // Loudness of the band, which changes evenly from one given number to the next.
    float LoudAt(double beatInSection) const {
        // Starts at 100 in every section. With 60 on beat 0 and 100 on beat 8, beat 4 gives 60 +
        // 40 * 4 / 8 = 80, thus 0.8. After the last number, the loudness stays.
        double before = 100, from = 0;
        for (const Step& step : loud) {
            if (step.beat > beatInSection + CLOSE)
                return float(before + (step.value - before) * (beatInSection - from) / (step.beat - from)) / 100;
            before = step.value;
            from = step.beat;
        }
        return float(before) / 100;
    }

    // The first pitch is the main one: callers that need a single pitch take it, and Follow keeps
    // it as the pitch of a strummed chord.
    std::vector<int> PitchesOf(const Player& player, const Step& step, double beatInSection, int line) const {
        if (player.instrument->kind == Instrument::KIT) return {60};
        if (step.kind == Step::NOTE) return {step.number + section->up};
        // Searches from the back for the latest chord that has begun. The tolerance lets a note
        // that is a rounding error early still get the chord on its beat.
        auto above =
            std::ranges::find_if(chords.rbegin(), chords.rend(), [&](auto& c) { return c.beat < beatInSection + CLOSE; });
        if (above == chords.rend())
            throw ScoreError(line, "no chord for " + player.name + "; expected a row chords | Dm7 | in the section");
        const Chord& chord = above->chord;
        int lowest = player.instrument->lowest, up = section->up, octave = 12 * player.octave;
        // Lands between lowest and lowest + 11. With root 0, up 2 and lowest 40, -38 % 12 is -2 in
        // C++, so 12 is added to get 10, and the root is 50.
        int root = lowest + ((chord.root + up - lowest) % 12 + 12) % 12; // the octave is the same in every key
        if (step.kind == Step::DEGREE) return {root + chord.Interval(step.number) + step.shift + octave};
        // `up` is taken off the limit here because the next line adds it to the pitches.
        std::vector<int> pitches = chord.Voicing(lowest - up);
        for (int& pitch : pitches) pitch += up;
        if (player.instrument->chord == Instrument::ROOT) pitches = {root + chord.Interval(1)};
        if (player.instrument->chord == Instrument::FIFTHS) pitches = {root, root + chord.Interval(5), root + 12};
        for (int& pitch : pitches) pitch += octave;
        return pitches;
    }

    // Lengthens the last notes, or lets them glide to the step's pitch.
    void Extend(Player& player, const Step& step, double beat, int line, const std::string& drum) {
        // Several notes may end on this beat, as in a chord, and all of them go on. For drums,
        // only those of the same row count.
        bool isFound = false;
        for (Note& note : player.notes) {
            if (note.drum != drum || std::abs(note.beat + note.beats - beat) > CLOSE) continue;
            isFound = true;
            note.beats += step.beats;
            // The glide begins where the note used to end. Its time stays 0 until Time works it
            // out from the beat.
            if (step.isSlide) note.slides.push_back({beat, 0, float(PitchesOf(player, step, beat - music.beats, line)[0])});
        }
        if (!isFound)
            throw ScoreError(line, "nothing sounds that could go on in bar " + std::to_string(int(beat / beatsPerBar) + 1) +
                                       "; expected a note before - or ~");
    }

    void Time(Player& player) {
        auto& tempo = music.tempo;
        // Rows of a pattern are laid one after another, so the notes aren't in order yet, and the
        // search for the note before needs them to be.
        std::ranges::sort(player.notes, {}, &Note::beat);
        const Note* last = nullptr;
        for (Note& note : player.notes) {
            note.time = tempo.SwungSecondsAt(note.beat);
            // The difference of two points in time, since the tempo or the swing can change within
            // the note.
            note.length = tempo.SwungSecondsAt(note.beat + note.beats) - note.time;
            for (auto& slide : note.slides) slide.time = tempo.SwungSecondsAt(slide.beat) - note.time;
            // Set only if the last note ends just where this one begins. After a glide, the pitch
            // that it reached counts.
            if (last && std::abs(last->beat + last->beats - note.beat) < CLOSE)
                note.before = last->slides.empty() ? last->pitch : last->slides.back().pitch;
            last = &note;
        }
    }

    static void CheckDrum(const std::string& drum, int line) {
        std::string known = DrumNames();
        // The spaces on both sides let only whole names match, so that "kic" isn't found in
        // "kick".
        if ((known + " ").find(" " + drum + " ") == known.npos)
            throw ScoreError(line, "unknown drum \"" + drum + "\"; expected one of" + known);
    }
};
} // namespace

// Each call needs its own Arranger, because Run moves the music out of it.
Music Arrange(const ScoreText& text) { return Arranger(text).Run(); }

} // namespace score
