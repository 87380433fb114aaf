#pragma once
#include "engine/Asset.h"
#include <cstdint>
#include <vector>

// A sound in the mixer's memory, decoded from WAV, OGG or MP3. Can be made on any thread. A short one stays once content has
// asked for it, so that no click waits for the disk.
class AudioClip {
public:
    // One channel, or left and right in turn. A source that loops goes round between two frames; without them, through all.
    AudioClip(int rate, int channels, const std::vector<std::int16_t>& samples, int loopStart = 0, int loopEnd = 0);
    ~AudioClip();
    AudioClip(const AudioClip&) = delete;
    AudioClip& operator=(const AudioClip&) = delete;

    double Length() const { return double(frames) / rate; } // seconds
    int Rate() const { return rate; }
    int Frames() const { return frames; }
    unsigned Buffer() const { return buffer; } // the mixer's number for it

    std::string name; // of its file in the content, without the folder; else empty

    // Of any file, or one in memory; a cut one is an error.
    static Asset<AudioClip> Read(const std::string& path, std::string& error);
    static std::shared_ptr<AudioClip> Decode(std::string_view file, std::string& error);
    static void Forget(); // lets go of the short ones

private:
    int rate, frames;
    unsigned buffer = 0;
};
