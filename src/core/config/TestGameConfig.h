#pragma once
#include <string>
#include <vector>

// How far the debug mode jumps when it skips a stage's events. Lies in the content as "TestGameConfig".
struct TestGameConfig {
    float timeOffsetEventSkip = 2;          // skipping stops this many seconds before the next event
    std::vector<std::string> skipEventList; // names of events that skipping passes over
};
