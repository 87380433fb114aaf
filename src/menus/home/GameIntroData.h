#pragma once
#include <string>
#include <vector>

class Fields;

// A video that introduces something new, or a part of one.
struct GameIntroData {
    std::string url;
    int startTime = 0, endTime = 0; // seconds of the video; endTime 0: until its end
    void Describe(Fields& fields);
};

// All videos, the most important one first.
struct GameIntroDataConfig {
    std::vector<GameIntroData> listGameIntroData;
    void Describe(Fields& fields);
};
