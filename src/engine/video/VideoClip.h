#pragma once
#include "engine/sound/AudioClip.h"
#include <string>

// A video in memory: its file, whose pictures are decoded when they are due, and its whole sound. Any thread can make one.
struct VideoClip {
    std::string name; // for error lines
    std::string file; // MP4 with H.264, or WebM
    int width = 0, height = 0;
    Asset<AudioClip> sound; // exactly as long as the video; silent if the video has no sound

    double Length() const { return sound->Length(); } // seconds
    static Asset<VideoClip> Decode(std::string name, std::string file, std::string& error);
};
