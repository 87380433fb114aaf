#pragma once
#include "engine/Asset.h"
#include <cstdint>
#include <vector>

// A decoded sound whose samples code can read, such as to cut clips out of them. Sounds that are only played are AudioClips.
struct Recording {
    int rate = 0, channels = 1;
    std::vector<std::int16_t> samples; // one channel, or left and right in turn

    int Frames() const { return int(samples.size()) / channels; }

    // Decodes a WAV, OGG or MP3 file in memory; incomplete files are errors.
    static Asset<Recording> Decode(std::string_view file, std::string& error);
    // Gives the undecoded file of a sound in the content. path: without extension.
    static std::string ReadFile(const std::string& path, std::string& error);
};
