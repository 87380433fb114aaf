#pragma once
#include <cstddef>
#include <vector>

namespace score {

constexpr int RATE = 44100; // frames per second of all sounds

struct Stereo {
    std::vector<float> left, right;
    explicit Stereo(std::size_t frames = 0) : left(frames), right(frames) {}
    std::size_t Frames() const { return left.size(); }
    void Resize(std::size_t frames) {
        left.resize(frames);
        right.resize(frames);
    }
    void Clear(std::size_t frames) { // makes it silent and sets its length
        left.assign(frames, 0);
        right.assign(frames, 0);
    }
};

} // namespace score
