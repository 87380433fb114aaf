/*
 * Measures the finished loops to make sure that any group of singers sounds good together. Listen
 * turns a recording into the strength of 26 bands, moment by moment; Answer and Heard judge a
 * singer by these, while NotesOf takes the written notes from the score to find harsh pairs. The
 * loops of a theme must have equal lengths, since moments and samples of different singers are
 * compared by index. The test checks this before it mixes them.
 */
#include "audio/beats/Spectrum.h"
#include "bake/score/Arranger.h"
#include "bake/score/synth/Instrument.h"
#include "engine/Resources.h"
#include "engine/sound/Recording.h"
#include <algorithm>
#include <cmath>
#include <fstream>
#include <gtest/gtest.h>
#include <numeric>
#include <random>

namespace {
using Bands = std::array<float, 26>; // how strong each third of an octave is

// `bands` and `strength` run in step: the same index is the same moment, and the strength is the
// sum of its bands.
struct Singer {
    std::string name;
    Asset<Recording> loops;
    std::vector<Bands> bands; // the sound's bands, moment by moment
    std::vector<float> strength;
};

// In frames, about 46 ms at 44,100 a second. Moments start half a stretch apart, so each overlaps
// the next.
constexpr int STRETCH = 2048;

Singer Listen(const std::string& theme, const std::string& name) {
    Singer singer{name, Resources::Load<Recording>("beatmaker/" + theme + "/" + name), {}, {}};
    Spectrum spectrum(STRETCH);
    for (int at = 0; at + STRETCH < singer.loops->Frames(); at += STRETCH / 2) {
        float samples[STRETCH];
        // Left and right lie side by side and are added up. The sum isn't halved, as strengths are
        // compared just with one another.
        for (int i = 0; i < STRETCH; i++)
            samples[i] =
                float(singer.loops->samples[std::size_t(at + i) * 2] + singer.loops->samples[std::size_t(at + i) * 2 + 1]);
        auto& tones = spectrum.Of(samples);
        Bands bands{};
        for (std::size_t i = 2; i < tones.size(); i++) {
            // Three bands to the octave, counted from 50 Hz: 440 Hz gives 3 * log2(8.8), about
            // 9.4, so band 9, which begins at 400 Hz. The clamp puts deeper tones into band 0 and
            // those beyond the top into band 25.
            int band = int(3 * std::log2(double(i) * singer.loops->rate / STRETCH / 50));
            bands[std::clamp(band, 0, 25)] += tones[i] * tones[i];
        }
        singer.bands.push_back(bands);
        singer.strength.push_back(std::accumulate(bands.begin(), bands.end(), 0.f));
    }
    return singer;
}

// His strongest moment within the first two of the eight beats of a section, as a phone carries it: from some 400 Hz on.
float Answer(const Singer& singer, std::size_t section) {
    // Each section is half of the loop, and a quarter of it is two beats. With 800 moments,
    // section 1 is searched from 400 to 499.
    std::size_t moments = singer.bands.size() / 2, from = section * moments;
    float strongest = 0;
    for (std::size_t t = from; t < from + moments / 4; t++)
        strongest = std::max(strongest, std::accumulate(singer.bands[t].begin() + 9, singer.bands[t].end(), 0.f));
    return strongest;
}

// The share of the time in which he sounds at all, and isn't covered by the others in each part of what is heard.
double Heard(const Singer& singer, const std::vector<const Singer*>& all) {
    int sounding = 0, heard = 0;
    // Measured against his own strongest moment, so a quiet singer isn't taken for silent. That
    // moment itself always counts, which keeps the divisor below from being 0.
    float silence = *std::ranges::max_element(singer.strength) / 300;
    for (std::size_t t = 0; t < singer.bands.size(); t++) {
        if (singer.strength[t] < silence) continue;
        sounding++;
        for (std::size_t band = 0; band < Bands().size(); band++) {
            float sum = 0;
            for (auto* each : all) sum += each->bands[t][band];
            // He is heard in a band if at least a third of its sum is his own: 2 of 6 is enough.
            // One such band settles the moment. The test for 0 keeps an empty band from counting
            // as heard.
            if (singer.bands[t][band] * 3 < sum || sum == 0) continue;
            heard++;
            break;
        }
    }
    return double(heard) / sounding;
}

struct Held {
    double from, to; // seconds
    float pitch;
};

std::vector<Held> NotesOf(const score::Player& player) {
    // A note rings on a little after its end, so notes that follow closely still overlap.
    constexpr double RINGS = 0.06;
    std::vector<Held> held;
    if (player.instrument->kind == score::Instrument::KIT) return held;
    for (const score::Note& note : player.notes) {
        held.push_back({note.time, note.time + note.length + RINGS, note.pitch});
        for (float other : note.others) held.push_back({note.time, note.time + note.length + RINGS, other});
        for (auto& slide : note.slides) {
            // A slide ends one pitch and begins the next. A single note from 1 s to 2 s that
            // slides after 0.4 s becomes 1 to 1.46 and 1.4 to 2.06.
            held.back().to = note.time + slide.time + RINGS;
            held.push_back({note.time + slide.time, note.time + note.length + RINGS, slide.pitch});
        }
    }
    return held;
}
} // namespace

TEST(BeatMakerLoopsTest, AnyChoiceSoundsGood) {
    Resources::Open(CONTENT_FOLDER);
    // A fixed seed, so a choice that fails comes again in the next run.
    std::mt19937 random(5);
    for (std::string theme : {"night", "spook"}) {
        SCOPED_TRACE(theme);
        std::ifstream file(SOURCE_FOLDER "/../assets/modes/beatmaker/" + theme + ".score");
        score::Music music = score::Arrange(score::ReadScoreText(file));
        std::vector<Singer> singers;
        for (const score::Player& player : music.players) {
            singers.push_back(Listen(theme, player.name));
            EXPECT_EQ(singers.back().loops->Frames(), std::lround(music.tempo.SecondsAt(music.beats) * 44100));
            // A player is compared with himself too, and then each pair counts twice: a slide by a
            // semitone clashes for 2 * 0.06 = 0.12 s, which is still allowed.
            for (const score::Player& other : music.players) { // no two hold notes a semitone apart, in whichever octave
                double clash = 0;
                for (const Held& a : NotesOf(player))
                    for (const Held& b : NotesOf(other)) {
                        int apart = int(std::lround(std::abs(a.pitch - b.pitch)));
                        // Harsh are 1, 11, 13, 23 and 25 semitones. Wider distances are let pass.
                        bool isHarsh = apart < 26 && (apart % 12 == 1 || apart % 12 == 11);
                        if (isHarsh) clash += std::max(0., std::min(a.to, b.to) - std::max(a.from, b.from));
                    }
                EXPECT_LT(clash, 0.15) << player.name << " and " << other.name;
            }
        }
        float loudest = 0;
        for (const Singer& singer : singers) loudest = std::max(loudest, Answer(singer, 0));
        for (const Singer& singer : singers)
            for (std::size_t section : {0, 1})
                EXPECT_GT(Answer(singer, section), loudest / 300) << singer.name << " is silent when he is touched";
        // Groups of 2 to 7 singers, so a theme needs at least seven. Shuffling first makes the
        // front of the list a random choice.
        for (int choice = 0; choice < 200; choice++) {
            std::ranges::shuffle(singers, random);
            std::vector<const Singer*> all;
            for (int i = 0; i < 2 + choice % 6; i++) all.push_back(&singers[i]);
            std::string names;
            // Added up as int, so that a mix that is too loud shows as a large number instead of
            // wrapping round.
            std::vector<int> sum(all[0]->loops->samples.size());
            for (const Singer* singer : all) {
                names += singer->name + " ";
                for (std::size_t i = 0; i < sum.size(); i++) sum[i] += singer->loops->samples[i];
            }
            auto [lowest, highest] = std::ranges::minmax(sum);
            // The deeper of the two peaks counts, below or above zero, and 5% of the 16-bit range
            // must stay free.
            EXPECT_LT(std::max(-lowest, highest), 0.95 * 32768) << names;
            for (const Singer* singer : all) EXPECT_GT(Heard(*singer, all), 0.5) << singer->name << " among " << names;
        }
    }
}
