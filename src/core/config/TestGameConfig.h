#pragma once
#include <string>
#include <vector>

// How far a song jumps when a tester skips to the stage's next event. The content's file is "TestGameConfig.json".
struct TestGameConfig {
    float timeOffsetEventSkip = 2;          // skipping stops this many seconds before the next event
    std::vector<std::string> skipEventList; // names of events at which skipping doesn't stop
};
