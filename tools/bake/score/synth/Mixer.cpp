#include "bake/score/synth/Mixer.h"
#include "bake/score/synth/Effects.h"
#include "bake/score/synth/Instrument.h"
#include <algorithm>
#include <cmath>

namespace score {

static constexpr float CEILING = 0.74f;    // below 1, since decoding an MP3 makes peaks higher
static constexpr double LOUDNESS = -14;    // LUFS
static constexpr double PART = -24;        // LUFS of a single part, since several are heard together
static constexpr double CONSONANT = 0.014; // seconds by which singers begin early, so that the vowel is on the beat
static constexpr double LONGEST_TAIL = 5;  // seconds
static constexpr float SILENCE = 0.0006f;

static float Factor(double decibels) { return float(std::pow(10, decibels / 20)); }

namespace {
// The band or the singers: their direct sound, and what goes to reverberation and echo.
struct Bus {
    Stereo dry, room, echo;

    explicit Bus(std::size_t frames) : dry(frames), room(frames), echo(frames) {}
};

class Mixer {
public:
    explicit Mixer(const Music& music)
        : music(music), isLoop(music.IsLoop()),
          frames(std::size_t(std::lround((music.tempo.SecondsAt(music.beats) + (isLoop ? 0 : LONGEST_TAIL)) * RATE))),
          band(frames), voices(frames), track(frames), dips(frames) {
        for (auto& player : music.players)
            for (auto& note : player.notes)
                if (note.drum == "kick") AddDip(std::size_t(note.time * RATE));
    }

    Mix Run() {
        for (auto& player : music.players) Add(player);
        Finish(band);
        Finish(voices);
        LowerBandForVoices(band.dry, voices.dry);
        Mix mix{std::move(band.dry), std::move(voices.dry)};
        Master(mix);
        if (isLoop)
            for (Stereo* sound : {&mix.band, &mix.voices})
                for (auto* channel : {&sound->left, &sound->right})
                    channel->erase(channel->begin(), channel->begin() + long(frames));
        else
            CutTail(mix);
        return mix;
    }

private:
    const Music& music;
    bool isLoop;
    std::size_t frames;
    Bus band, voices;
    Stereo track, sound;
    std::vector<float> dips; // how much the band is lowered after each kick, 0 to 1

    void AddDip(std::size_t kick) {
        for (std::size_t i = 0; i < RATE / 3; i++) {
            float t = float(i) / RATE;
            float& dip = dips[(kick + i) % frames];
            dip = std::max(dip, std::min(1.0f, t / 0.004f) * std::exp(-t * t / 0.012f));
        }
    }

    void Add(const Player& player) {
        if (player.notes.empty()) return;
        track.Clear(frames);
        bool isSung = player.instrument->kind == Instrument::SINGER;
        for (auto& note : player.notes) {
            player.instrument->play(note, sound);
            double start = isSung ? std::max(note.time - CONSONANT, isLoop ? -CONSONANT : 0) : note.time;
            auto at = std::size_t(std::lround(start * RATE) + long(start < 0 ? frames : 0));
            float level = Factor(note.level);
            std::size_t count = isLoop ? sound.Frames() : std::min(sound.Frames(), frames - std::min(at, frames));
            at %= frames;
            for (std::size_t i = 0; i < count; i++) { // a sound that is longer than the loop continues at its start
                track.left[at] += level * sound.left[i];
                track.right[at] += level * sound.right[i];
                if (++at == frames) at = 0;
            }
        }
        Bus& bus = isSung ? voices : band;
        float gain = Factor(player.level), pan = float(player.pan) / 100;
        float left = gain * std::min(1.0f, 1 - pan), right = gain * std::min(1.0f, 1 + pan);
        float room = float(player.room) / 100, echo = float(player.echo) / 100, duck = float(player.duck) / 100;
        for (std::size_t i = 0; i < frames; i++) {
            float way = 1 - duck * dips[i], l = track.left[i] * left * way, r = track.right[i] * right * way;
            bus.dry.left[i] += l;
            bus.dry.right[i] += r;
            bus.room.left[i] += l * room;
            bus.room.right[i] += r * room;
            bus.echo.left[i] += l * echo;
            bus.echo.right[i] += r * echo;
        }
    }

    // A loop goes round twice. The second round is kept, with the reverberation of the first.
    void Finish(Bus& bus) {
        if (isLoop)
            for (Stereo* sound : {&bus.dry, &bus.room, &bus.echo})
                for (auto* channel : {&sound->left, &sound->right}) {
                    channel->resize(2 * frames);
                    std::copy_n(channel->begin(), frames, channel->begin() + long(frames));
                }
        AddEcho(bus.echo, music.tempo, bus.dry);
        AddRoom(bus.room, bus.dry);
        CutRumble(bus.dry, &bus == &voices ? 90 : 28);
        if (&bus == &voices || music.kind == Music::SOUND) return; // sounds are finished by the score itself
        Lift(bus.dry, 1900, 1); // our synthesisers lack these frequencies, compared to a real band
        Lift(bus.dry, 130, 0.9f);
    }

    void Master(Mix& mix) {
        // A limiter would only know this one part.
        if (music.kind == Music::PARTS) return Amplify(mix, PART + music.players[0].level);
        if (!music.HasBeats()) return Limit(mix.band, mix.voices, CEILING); // as loud as the score says
        for (int round = 0; round < 2; round++) {                           // twice, since the limiter makes it softer
            Amplify(mix, LOUDNESS);
            Limit(mix.band, mix.voices, CEILING);
        }
    }

    static void Amplify(Mix& mix, double loudness) {
        float gain = Factor(loudness - LoudnessOf(mix.Sum()));
        for (Stereo* sound : {&mix.band, &mix.voices})
            for (auto* channel : {&sound->left, &sound->right})
                for (float& x : *channel) x *= gain;
    }

    void CutTail(Mix& mix) {
        std::size_t end = mix.band.Frames();
        auto isSilent = [&](std::size_t i) {
            return std::max({std::abs(mix.band.left[i]), std::abs(mix.band.right[i]), std::abs(mix.voices.left[i]),
                             std::abs(mix.voices.right[i])}) < SILENCE;
        };
        while (end > 1 && isSilent(end - 1)) end--;
        for (Stereo* sound : {&mix.band, &mix.voices}) {
            sound->Resize(end);
            for (std::size_t i = 0; i < std::min<std::size_t>(end, RATE / 50); i++) {
                sound->left[end - 1 - i] *= float(i) * 50 / RATE;
                sound->right[end - 1 - i] *= float(i) * 50 / RATE;
            }
        }
    }
};
} // namespace

Stereo Mix::Sum() const {
    Stereo all = band;
    for (std::size_t i = 0; i < all.Frames(); i++) {
        all.left[i] += voices.left[i];
        all.right[i] += voices.right[i];
    }
    return all;
}

Mix Play(const Music& music) { return Mixer(music).Run(); }

} // namespace score
