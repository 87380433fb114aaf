#pragma once
#include "engine/Asset.h"
#include <cstdint>
#include <vector>

// A sound in memory, decoded from MP3, WAV or OGG. Made on any thread; the sound device gets it when it is first played.
class AudioClip {
public:
    AudioClip(int rate, int channels, std::vector<std::int16_t> samples);
    ~AudioClip();
    float Length() const; // seconds
    int Rate() const { return rate; }
    int Frames() const;
    unsigned Use() const; // the device's number for it

    static Asset<AudioClip> Read(const std::string& file, std::string& error); // any file; a cut one is an error

private:
    int rate, channels, frames;
    mutable std::vector<std::int16_t> samples; // empty once the device has them
    mutable unsigned buffer = 0;
};
