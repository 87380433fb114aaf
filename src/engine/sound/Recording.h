#pragma once
#include "engine/Asset.h"
#include <cstdint>
#include <vector>

// A decoded sound that others cut their clips from. What is only played is an AudioClip.
struct Recording {
    int rate = 0, channels = 1;
    std::vector<std::int16_t> samples; // one channel, or left and right in turn

    int Frames() const { return int(samples.size()) / channels; }

    static Asset<Recording> Decode(std::string_view file, std::string& error); // WAV, OGG or MP3; a cut one is an error
    static std::string ReadFile(const std::string& path, std::string& error);  // of the content, whichever kind it is
};
