/*
 * Works on whole stereo sounds, frame by frame. AddRoom and AddEcho read one sound and add only
 * their reflections to another, so the dry sound has to be mixed in elsewhere. LowerBandForVoices,
 * CutRumble, Lift and Limit change their sound in place, and LoudnessOf only measures. Where a
 * function takes two sounds, the first sets the number of frames, and the second must have at
 * least as many.
 */
#include "bake/score/synth/Effects.h"
#include "bake/score/synth/Shapers.h"
#include <array>

namespace score {

// Reverberation from eight delay lines that feed each other. Their lengths have no common factor, so that echoes never coincide.
void AddRoom(const Stereo& from, Stereo& to) {
    static constexpr int LINES = 8, LENGTHS[LINES] = {1193, 1471, 1787, 2081, 2383, 2699, 2963, 3331}, WAIT = 500;
    static constexpr int FIRST[4] = {142, 379, 107, 277}; // short delays that blur the sound before it enters the lines
    static constexpr float SECONDS = 1.3f;
    std::array<std::vector<float>, LINES> lines;
    std::array<std::array<std::vector<float>, 4>, 2> blur;
    std::array<std::size_t, LINES> place{};
    std::array<float, LINES> dull{}, keep{};
    for (std::size_t l = 0; l < LINES; l++) {
        lines[l].resize(std::size_t(LENGTHS[l]));
        // Each line loses 60 decibels (a factor of 0.001) in SECONDS, whatever its length: one
        // that took a tenth of that time would keep 0.001^0.1, about half, per pass.
        keep[l] = std::pow(0.001f, float(LENGTHS[l]) / RATE / SECONDS);
    }
    for (auto& side : blur)
        for (std::size_t b = 0; b < 4; b++) side[b].resize(std::size_t(FIRST[b]));
    Filter rumble[2];
    for (auto& f : rumble) f.Set(180, 0.7f);

    for (std::size_t i = 0; i < from.Frames(); i++) {
        float in[2] = {0, 0};
        if (i >= WAIT) in[0] = from.left[i - WAIT], in[1] = from.right[i - WAIT];
        for (std::size_t side = 0; side < 2; side++) {
            in[side] = rumble[side].High(in[side]);
            for (auto& b : blur[side]) {
                // An all-pass filter: it smears a click into a dense row of echoes but leaves the
                // balance of low and high tones as it was.
                float& old = b[i % b.size()];
                float out = old - 0.6f * in[side];
                old = in[side] + 0.6f * out;
                in[side] = out;
            }
        }
        std::array<float, LINES> x;
        float sum = 0;
        for (std::size_t l = 0; l < LINES; l++) {
            x[l] = lines[l][place[l]] * keep[l];
            // A low-pass filter inside the loop, so high tones die away sooner than low ones, as
            // they do in a real room.
            dull[l] += (x[l] - dull[l]) * 0.55f;
            sum += dull[l];
        }
        for (std::size_t l = 0; l < LINES; l++) {
            // Taking a quarter of the sum from every line mixes them without changing their total
            // energy. A lone 1 becomes 0.75 and seven times -0.25, whose squares again add up to
            // 1. A larger share would make the room grow louder by itself.
            lines[l][place[l]] = dull[l] - sum * (2.0f / LINES) + in[l % 2] * 0.5f;
            if (++place[l] == lines[l].size()) place[l] = 0;
        }
        to.left[i] += x[0] + x[2] - x[4] - x[6];
        to.right[i] += x[1] + x[3] - x[5] - x[7];
    }
}

void AddEcho(const Stereo& from, const Tempo& tempo, Stereo& to) {
    // A ring of frames that has to be longer than the longest delay, or `near` would point to the
    // wrong place.
    std::size_t size = 1 << 17;
    Stereo tape(size);
    Filter high[2], low[2];
    for (int side = 0; side < 2; side++) {
        high[side].Set(350, 0.7f);
        low[side].Set(3800, 0.7f);
    }
    double back = 0;
    for (std::size_t i = 0; i < from.Frames(); i++) {
        if (i % CONTROL == 0) { // the delay changes slowly to that of a new tempo
            // Three quarters of a beat: 0.375 seconds at 120 bpm. Moving only 0.5% of the way at
            // each control step avoids a jump in the sound.
            double wanted = 0.75 * 60 / tempo.BpmAt(double(i) / RATE) * RATE;
            back = i == 0 ? wanted : back + (wanted - back) * 0.005;
        }
        auto whole = std::size_t(back);
        float part = float(back - whole);
        // The delay is seldom a whole number of frames, so the echo is read between two
        // neighbours, of which `far` is one frame older.
        std::size_t near = (i + size - whole) % size, far = (near + size - 1) % size;
        float left = tape.left[near] + (tape.left[far] - tape.left[near]) * part;
        float right = tape.right[near] + (tape.right[far] - tape.right[near]) * part;
        // Both inputs enter on the left, the left echo feeds the right side and that one returns
        // to the left. A full round keeps 0.8 * 0.45 = 0.36 of the level, so the echo dies out.
        tape.left[i % size] = high[0].High(low[0].Low(0.5f * (from.left[i] + from.right[i]) + 0.45f * right));
        tape.right[i % size] = high[1].High(low[1].Low(0.8f * left));
        to.left[i] += left;
        to.right[i] += right;
    }
}

void LowerBandForVoices(Stereo& band, const Stereo& voices) {
    static constexpr float DEPTH = 0.35f, LOUD = 0.05f; // LOUD: level of the voices from which on the band is lowered fully
    Filter vowels[2];
    for (auto& f : vowels) f.Set(1300, 0.5f);
    float level = 0, step = 0;
    for (std::size_t i = 0; i < band.Frames(); i++) {
        float now = std::abs(voices.left[i]) + std::abs(voices.right[i]);
        // Rises at once with the voice and falls slowly, so that the band doesn't come back
        // between syllables. `step` then smooths the change in both directions.
        level = std::max(now, level * 0.9998f);
        step += (std::min(level / LOUD, 1.0f) - step) * 0.001f;
        band.left[i] -= DEPTH * step * vowels[0].Band(band.left[i]);
        band.right[i] -= DEPTH * step * vowels[1].Band(band.right[i]);
    }
}

void CutRumble(Stereo& sound, float hz) {
    for (auto* channel : {&sound.left, &sound.right}) {
        Filter filter;
        filter.Set(hz, 0.7f);
        for (float& x : *channel) x = filter.High(x);
    }
}

void Lift(Stereo& sound, float hz, float narrow) {
    for (auto* channel : {&sound.left, &sound.right}) {
        Filter filter;
        filter.Set(hz, narrow);
        for (float& x : *channel) x += 0.5f * filter.Band(x);
    }
}

double LoudnessOf(const Stereo& sound) {
    std::size_t block = RATE * 2 / 5;
    std::vector<double> blocks;
    double sum = 0;
    Filter ear[2], presence[2];
    for (int side = 0; side < 2; side++) {
        ear[side].Set(38, 0.5f);
        presence[side].Set(1680, 0.7f);
    }
    for (std::size_t i = 0; i < sound.Frames(); i++) {
        for (int side = 0; side < 2; side++) {
            float x = ear[side].High(side ? sound.right[i] : sound.left[i]);
            x += 0.58f * presence[side].High(x);
            sum += double(x) * x;
        }
        if ((i + 1) % block == 0) blocks.push_back(std::exchange(sum, 0) / block);
    }
    // A sound shorter than one block is averaged over its own frames. In longer ones, a last
    // incomplete block isn't counted.
    if (blocks.empty()) blocks.push_back(sum / std::max<std::size_t>(sound.Frames(), 1));
    auto meanAbove = [&](double least) {
        double total = 0, count = 0;
        for (double b : blocks)
            if (b >= least) total += b, count++;
        return total / std::max(count, 1.0);
    };
    // The inner mean skips near silence, the outer one also skips blocks more than 10 decibels
    // below that mean. The 1e-12 keeps the logarithm finite: silence gives -120.7.
    return -0.7 + 10 * std::log10(meanAbove(meanAbove(1e-7) / 10) + 1e-12);
}

void Limit(Stereo& a, Stereo& b, float ceiling) {
    static constexpr std::size_t AHEAD = 200; // frames
    std::size_t frames = a.Frames();
    // Shifted by AHEAD, with room on both sides for the windows below. A peak at frame 1000 is
    // stored at 1200, lowers held[1000] to held[1200], and so turns the sound down gradually from
    // frame 800 on.
    std::vector<float> gain(frames + 2 * AHEAD, 1);
    for (std::size_t i = 0; i < frames; i++) {
        float peak = 0;
        for (auto [x, y] : {std::pair(a.left[i], b.left[i]), std::pair(a.right[i], b.right[i])})
            peak = std::max({peak, std::abs(x), std::abs(y), std::abs(x + y)});
        if (peak > ceiling) gain[i + AHEAD] = ceiling / peak;
    }
    // The lowest gain of the next AHEAD frames, which recovers slowly and is averaged over as many frames, so that it is reached
    // when the peak comes.
    std::vector<float> held(frames + AHEAD);
    std::vector<std::size_t> least; // indices into `gain`, sorted by rising gain
    std::size_t first = 0;
    float now = 1;
    for (std::size_t i = 0; i < frames + AHEAD; i++) {
        while (least.size() > first && gain[least.back()] >= gain[i + AHEAD]) least.pop_back();
        least.push_back(i + AHEAD);
        // The window moves by one frame, so at most one index leaves it at a time.
        if (least[first] < i) first++;
        now = std::min(gain[least[first]], now + (1 - now) * 0.0003f);
        held[i] = now;
    }
    double sum = 0;
    for (std::size_t i = 0; i < AHEAD; i++) sum += held[i];
    for (std::size_t i = 0; i < frames; i++) {
        // Now the sum covers held[i + 1] to held[i + AHEAD]. Each of them already allows for the
        // peak at frame i, so their average does too.
        sum += held[i + AHEAD] - held[i];
        float g = float(sum / AHEAD);
        for (auto* channel : {&a.left, &a.right, &b.left, &b.right}) (*channel)[i] *= g;
    }
}

} // namespace score
