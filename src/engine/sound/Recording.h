#pragma once
#include "engine/Asset.h"
#include <cstdint>
#include <vector>

// A decoded sound from which others cut their clips. Sounds that are only played are AudioClips.
struct Recording {
    int rate = 0, channels = 1;
    std::vector<std::int16_t> samples; // one channel, or left and right in turn

    int Frames() const { return int(samples.size()) / channels; }

    // A WAV, OGG or MP3 file; incomplete files are errors.
    static Asset<Recording> Decode(std::string_view file, std::string& error);
    static std::string ReadFile(const std::string& path, std::string& error); // path: in the content, without extension
};
