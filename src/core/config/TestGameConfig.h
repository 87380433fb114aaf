#pragma once
#include <string>
#include <vector>

// How far the debug mode jumps when it skips a stage's events. Lies in the content as "TestGameConfig".
struct TestGameConfig {
    float timeOffsetEventSkip = 2;          // seconds before the next event at which it stops
    std::vector<std::string> skipEventList; // events that it passes over
};
