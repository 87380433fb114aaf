/*
 * Finds the times of the beats in a recording. FindBeats mixes the channels into one and hands the
 * result to a Tracker, whose steps run in a fixed order, as each reads members that earlier ones
 * have filled. Until Find converts them to seconds, beats are counted in places, which are HOP
 * samples apart. The steps append to their members, so a Tracker serves for one sound and one call
 * of Find.
 */
#include "audio/beats/BeatTracker.h"
#include "audio/beats/Spectrum.h"
#include "engine/sound/Recording.h"
#include <algorithm>
#include <array>
#include <cmath>
#include <numeric>

// First, one curve collects all beginnings of sounds. Its echoes in itself give the tempo of each moment. Then the row of beats
// is chosen that meets the most beginnings at this tempo. Places halfway between beats can be as loud; chords decide, since they
// change on beats.

namespace {
constexpr int WINDOW = 1024, HOP = 256;        // samples in an analysed window, and from one window to the next
constexpr int SLOWEST = 90, FASTEST = 180;     // beats per minute
constexpr int CHORD_STEP = 8, CHORD_HOP = 128; // chords are analysed at an eighth of the sound's rate
constexpr float LATE = 0.028f;                 // seconds; a sound is noticed only when part of the window contains it

using Curve = std::vector<float>;

float Mean(const Curve& values) {
    return values.empty() ? 0 : std::accumulate(values.begin(), values.end(), 0.f) / values.size();
}

// The highest value at most `around` places away.
float PeakAt(const Curve& curve, int place, int around) {
    float peak = 0;
    for (int i = std::max(place - around, 0); i <= place + around && i < int(curve.size()); i++) peak = std::max(peak, curve[i]);
    return peak;
}

class Tracker {
public:
    Tracker(Curve sound, int rate) : sound(std::move(sound)), rate(rate), placesPerSecond(float(rate) / HOP) {}

    std::vector<float> Find() {
        ListenForOnsets();
        // FindTempos and FollowBeats need onsets: without any there would be no tempo and no last
        // period to read.
        if (int(onsets.size()) < Places(4)) return {};
        FindTempos();
        FollowBeats();
        // ChooseHalf needs at least three beats, since the row between them has one fewer and its
        // mean distance is divided by its size less one.
        if (beats.size() < 4) return {};
        ChooseHalf();
        CutSilence();
        std::vector<float> times;
        for (float beat : beats) times.push_back(beat / placesPerSecond + LATE);
        return times;
    }

private:
    int Places(float seconds) const { return int(seconds * placesPerSecond); }

    void ListenForOnsets() {
        Spectrum spectrum(WINDOW);
        std::vector<std::size_t> bands{0, 1, 3, 5, 7}; // first tone of each band; narrow for drums and bass
        // Above the bass, each band is about 1.27 times as wide as the one before, so that high
        // tones don't outnumber low ones.
        for (double hz = 420; hz < 16000; hz *= std::pow(16000 / 420., 1 / 15.))
            bands.push_back(std::size_t(hz * WINDOW / rate) + 1);
        std::vector<Curve> recent; // loudness by band, of the last three windows
        for (std::size_t at = 0; at + WINDOW <= sound.size(); at += HOP) {
            const Curve& tones = spectrum.Of(&sound[at]);
            Curve loudness;
            for (std::size_t i = 0; i + 1 < bands.size(); i++) {
                // At low rates the upper bands can lie beyond the last tone. Both limits then
                // meet, and the band's sum is 0.
                std::size_t end = std::min(bands[i + 1], tones.size());
                float sum = std::accumulate(tones.begin() + long(std::min(bands[i], end)), tones.begin() + long(end), 0.f);
                loudness.push_back(std::log1p(2 * sum));
            }
            recent.push_back(std::move(loudness));
            if (recent.size() < 3) continue;
            float rise = 0;
            // Compares a window with the one two before it, band by band. Only increases count, or
            // a sound that fades in one band would hide one that begins in another.
            for (std::size_t i = 0; i < recent[2].size(); i++) rise += std::max(recent[2][i] - recent[0][i], 0.f);
            onsets.push_back(rise);
            recent.erase(recent.begin());
        }
        NormaliseOnsets();
    }

    void NormaliseOnsets() { // subtracts the average around, and divides by the deviation
        constexpr int AROUND = 20;
        Curve sums(onsets.size() + 1);
        // sums[i] is the total of the first i onsets, so that a difference of two entries gives
        // the sum of a range. It is taken beforehand because the loop overwrites `onsets`.
        std::partial_sum(onsets.begin(), onsets.end(), sums.begin() + 1);
        double squares = 0;
        for (std::size_t i = 0; i < onsets.size(); i++) {
            std::size_t from = i < AROUND ? 0 : i - AROUND, to = std::min(i + AROUND + 1, onsets.size());
            onsets[i] = std::max(onsets[i] - (sums[to] - sums[from]) / (2 * AROUND + 1), 0.f);
            squares += double(onsets[i]) * onsets[i];
        }
        // The lower limit of 1e-9 keeps the division below from dividing by zero in a silent song.
        float mean = Mean(onsets),
              spread = float(std::sqrt(std::max(squares / std::max<std::size_t>(onsets.size(), 1) - double(mean) * mean, 1e-9)));
        for (float& onset : onsets) onset /= spread;
    }

    // ---- the tempo, second by second
    using Scores = std::array<float, FASTEST - SLOWEST>;

    // Rates each tempo by how strongly the onsets, shifted by one to eight beats, match
    // themselves. `from` and `count` choose the stretch of onsets.
    Scores ScoreTempos(std::size_t from, std::size_t count) const {
        // Longer shifts would leave too few pairs to compare. `echo` gets two places more, since
        // PeakAt also looks one place beyond the rounded beat.
        std::size_t most = count * 4 / 5;
        Curve echo(most + 2);
        for (std::size_t lag = 0; lag < echo.size(); lag++) {
            for (std::size_t i = from; i + lag < from + count; i++) echo[lag] += onsets[i] * onsets[i + lag];
            // The mean of the pairs, as a longer shift has fewer of them.
            echo[lag] /= count - lag;
        }
        Scores scores{};
        for (std::size_t tempo = 0; tempo < scores.size(); tempo++) {
            float period = 60 * placesPerSecond / (SLOWEST + int(tempo)), sum = 0;
            int counted = 0;
            // At 90 beats per minute a period is about 115 places. A stretch of six seconds allows
            // shifts below 826, so only seven beats are counted; the mean keeps this comparable
            // with faster tempos.
            for (int beat = 1; beat <= 8 && beat * period < most; beat++, counted++)
                sum += PeakAt(echo, int(std::lround(beat * period)), 1);
            // echo[0] is the strength of the stretch itself. Dividing by it keeps loud stretches
            // from scoring higher than quiet ones.
            scores[tempo] = counted && echo[0] > 0 ? sum / counted / echo[0] : 0;
        }
        return scores;
    }

    void FindTempos() {
        // Stretches of six seconds begin a second apart, so they overlap. A shorter song is a
        // single stretch.
        std::size_t stretch = std::min(std::size_t(Places(6)), onsets.size()), second = std::size_t(Places(1));
        std::vector<Scores> all;
        for (std::size_t from = 0; from + stretch <= onsets.size(); from += second) all.push_back(ScoreTempos(from, stretch));
        float best = 1e-6f;
        for (Scores& scores : all) best = std::max(best, *std::ranges::max_element(scores));

        // Changing the tempo costs something, or a single unusual bar would change it.
        constexpr float COST = 0.3f;
        // For each moment and tempo, the tempo of the moment before on the best path to it. `sum`
        // holds the score of that path.
        std::vector<std::array<int, FASTEST - SLOWEST>> from(all.size());
        Scores sum{};
        for (std::size_t moment = 0; moment < all.size(); moment++) {
            Scores next{};
            for (std::size_t to = 0; to < next.size(); to++) {
                float most = -1e9f;
                for (std::size_t before = 0; before < sum.size(); before++) {
                    float change = std::abs(std::log2(float(SLOWEST + int(to)) / (SLOWEST + int(before))));
                    // The cost grows with the ratio of the tempos and stops at COST, a quarter of
                    // an octave away: 120 to 126 costs about 0.08, while 100 to 120 costs 0.3, as
                    // does any larger jump.
                    float value = sum[before] - std::min(4 * COST * change, COST);
                    if (value > most) most = value, from[moment][to] = int(before);
                }
                next[to] = most + all[moment][to] / best;
            }
            sum = next;
        }
        std::vector<int> tempos(all.size());
        // Starts with the tempo of the best path's end and follows `from` back to the beginning.
        // The step to the earlier tempo comes after the current one is stored.
        int tempo = int(std::ranges::max_element(sum) - sum.begin());
        for (std::size_t moment = all.size(); moment-- > 0; tempo = from[moment][tempo]) tempos[moment] = SLOWEST + tempo;

        for (std::size_t i = 0; i < onsets.size(); i++) {
            // A stretch's tempo holds for its middle. With stretches of six seconds, the place at
            // 4 seconds gets moment 1, and places in the first 3 seconds get moment 0. Between
            // moments the tempo is blended.
            float moment = std::clamp((i - float(stretch) / 2) / second, 0.f, float(tempos.size() - 1));
            auto low = std::size_t(moment), high = std::min(low + 1, tempos.size() - 1);
            float part = moment - low;
            periods.push_back(60 * placesPerSecond / (tempos[low] * (1 - part) + tempos[high] * part));
        }
    }

    // ---- the beats
    void FollowBeats() {
        constexpr float STRICT = 600; // how much a step between beats costs if its length doesn't fit the tempo
        Curve sum(onsets);
        std::vector<int> before(onsets.size(), -1);
        for (int i = 0; i < int(onsets.size()); i++) {
            float period = periods[i], most = 0;
            // The previous beat may lie between about 0.65 and 1.4 periods back. With a period of
            // 86 places, place 1000 tries 879 to 943.
            for (int j = std::max(int(i - 1.4f * period), 0); j < int(i - 0.65f * period); j++) {
                // The logarithm makes steps too short and too long by the same ratio cost the
                // same. A step 5% too long costs about 1.4, one 10% too long about 5.5, in units
                // of the onsets' deviation.
                float stretched = std::log((i - j) / period), value = sum[j] - STRICT * stretched * stretched;
                if (value > most) most = value, before[i] = j;
            }
            sum[i] += most;
        }
        // The last beat is sought within the final one and a half periods, so the row spans the
        // whole song. CutSilence later removes beats in a quiet ending.
        auto lastBeat = long(std::min(1.5f * periods.back(), float(sum.size())));
        for (int i = int(std::max_element(sum.end() - lastBeat, sum.end()) - sum.begin()); i >= 0; i = before[i])
            beats.push_back(float(i));
        std::ranges::reverse(beats);
    }

    void ListenForChords() {
        Curve low;
        // The mean of eight samples lowers the rate, so that a window of the same size tells tones
        // apart eight times as finely: at 44100, about 5.4 Hz instead of 43.
        for (std::size_t at = 0; at + CHORD_STEP <= sound.size(); at += CHORD_STEP)
            low.push_back(std::accumulate(&sound[at], &sound[at] + CHORD_STEP, 0.f) / CHORD_STEP);
        Spectrum spectrum(WINDOW);
        for (std::size_t at = 0; at + WINDOW <= low.size(); at += CHORD_HOP) {
            const Curve& tones = spectrum.Of(&low[at]);
            Chord& chord = chords.emplace_back();
            for (std::size_t i = 1; i < tones.size(); i++) {
                double hz = double(i) * rate / CHORD_STEP / WINDOW;
                // Sums up a tone in all octaves. Counted in semitones from 55 Hz, 440 Hz is 36 and
                // goes to 0, and 660 Hz is 43 and goes to 7.
                if (hz > 55 && hz < 2000) chord[std::lround(12 * std::log2(hz / 55)) % 12] += tones[i];
            }
        }
    }

    using Chord = std::array<float, 12>;

    Chord Sounding(int from, int to) const {
        Chord all{};
        for (int i = from; i < to; i++)
            for (std::size_t tone = 0; tone < all.size(); tone++) all[tone] += chords[i][tone];
        return all;
    }

    float ChangeAt(float beat, int length) const { // 0: the chord stays the same; below 0: unknown, near the song's ends
        float perSecond = float(rate) / CHORD_STEP / CHORD_HOP, lag = WINDOW / 2.f * CHORD_STEP / rate;
        // A chord's window is described by its middle, which lies `lag` seconds after its start,
        // so the index is that of the window centred on the beat.
        int at = int((beat / placesPerSecond + LATE - lag) * perSecond);
        // Keeps both ranges for Sounding within `chords`, as it doesn't check them itself.
        if (at < length || at + length >= int(chords.size())) return -1;
        Chord before = Sounding(at - length, at), after = Sounding(at, at + length);
        auto times = [](const Chord& a, const Chord& b) { return std::inner_product(a.begin(), a.end(), b.begin(), 0.f); };
        // One less the cosine of the angle between both chords, so that a change of loudness alone
        // gives 0. The small addend prevents a division by zero in silence.
        return 1 - times(before, after) / (std::sqrt(times(before, before) * times(after, after)) + 1e-9f);
    }

    float LikelihoodOfBeats(const std::vector<float>& row) const {
        float perSecond = float(rate) / CHORD_STEP / CHORD_HOP;
        // The mean distance between beats, in chord windows, so that a whole beat before is
        // compared with a whole beat after. Half a second at 44100 gives 21. `row` must have two
        // beats or more.
        int length = std::max(int((row.back() - row[0]) / (row.size() - 1) / placesPerSecond * perSecond), 1);
        Curve peaks, changes;
        for (float beat : row) {
            peaks.push_back(PeakAt(onsets, int(beat), 2));
            if (float change = ChangeAt(beat, length); change >= 0) changes.push_back(change);
        }
        std::ranges::sort(changes, std::greater());
        // Keeps the largest quarter, rounded up: 3 of 10. If no change is known, the list stays
        // empty and its mean is 0.
        changes.resize((changes.size() + 3) / 4); // the chord stays the same on most beats
        // Adding logarithms compares products, so neither the onsets nor the chords need a common
        // scale. The addends avoid the logarithm of 0.
        return std::log(Mean(peaks) + 1e-3f) + std::log(Mean(changes) + 1e-3f);
    }

    void ChooseHalf() {
        ListenForChords();
        std::vector<float> between;
        for (std::size_t i = 1; i < beats.size(); i++) between.push_back((beats[i - 1] + beats[i]) / 2);
        if (LikelihoodOfBeats(between) > LikelihoodOfBeats(beats)) beats = between;
    }

    void CutSilence() { // removes beats before and after the song
        Curve peaks;
        for (float beat : beats) peaks.push_back(PeakAt(onsets, int(beat), 4));
        Curve sorted = peaks;
        // Finds the median in a copy, since `peaks` must stay in the order of the beats.
        std::ranges::nth_element(sorted, sorted.begin() + long(sorted.size() / 2));
        float quiet = sorted[sorted.size() / 2] * 0.2f;
        auto isHeard = [quiet](float peak) { return peak > quiet; };
        auto first = std::ranges::find_if(peaks, isHeard) - peaks.begin();
        // base() of a reverse iterator points behind the element found, so `last` is already the
        // end of the range. If nothing is heard, `last` is 0 and the result is empty.
        auto last = std::find_if(peaks.rbegin(), peaks.rend(), isHeard).base() - peaks.begin();
        beats = first < last ? std::vector(beats.begin() + first, beats.begin() + last) : std::vector<float>();
    }

    const Curve sound;
    const int rate;
    const float placesPerSecond; // places of `onsets` and `periods`
    Curve onsets, periods;       // how much sound begins at each place; distance to the next beat, in places
    std::vector<Chord> chords;
    std::vector<float> beats; // in places of `onsets`
};
} // namespace

std::vector<float> FindBeats(const Recording& song) {
    Curve sound(std::size_t(song.Frames()));
    // Each channel adds its share of the mean: 16384 on the left and 0 on the right give 0.25.
    for (std::size_t i = 0; i < sound.size(); i++)
        for (std::size_t channel = 0; channel < std::size_t(song.channels); channel++)
            sound[i] += song.samples[i * std::size_t(song.channels) + channel] / 32768.f / song.channels;
    return Tracker(std::move(sound), song.rate).Find();
}
