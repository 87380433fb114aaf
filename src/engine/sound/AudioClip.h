#pragma once
#include "engine/Asset.h"
#include <cstdint>
#include <vector>

// A sound in the mixer's memory, decoded from WAV, OGG or MP3 on any thread. Short ones of the content stay loaded, so that no
// click waits for the disk.
class AudioClip {
public:
    // samples: one channel, or left and right in turn. Looping sources repeat the frames from loopStart to loopEnd; 0 and 0: the
    // whole clip.
    AudioClip(int rate, int channels, const std::vector<std::int16_t>& samples, int loopStart = 0, int loopEnd = 0);
    ~AudioClip();
    AudioClip(const AudioClip&) = delete;
    AudioClip& operator=(const AudioClip&) = delete;

    double Length() const { return double(frames) / rate; } // seconds
    int Rate() const { return rate; }
    int Frames() const { return frames; }
    unsigned Buffer() const { return buffer; } // the mixer's id of this sound

    std::string name; // file name in the content, without folder; empty for other sounds

    // Read takes any file of the device, Decode a file in memory. Null: `error` says why; incomplete files are errors.
    static Asset<AudioClip> Read(const std::string& path, std::string& error);
    static std::shared_ptr<AudioClip> Decode(std::string_view file, std::string& error);
    static void Forget(); // unloads the short sounds that nobody holds

private:
    int rate, frames;
    unsigned buffer = 0;
};
