#pragma once
#include <functional>
#include <string>

// A small video for tests, as WebM or MP4, whichever the file's name ends with. Its pictures are grey, and so even that each can
// be told by its level; its sound is a loud tone.
struct TestVideo {
    int width = 32, height = 18, rate = 25; // pictures a second
    double seconds = 1;
    std::function<int(int picture)> grey = [](int) { return 128; }; // 16 to 235
    bool hasSound = false;

    void Write(const std::string& file) const;
};
