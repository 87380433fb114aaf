/*
 * Plays touches back from a text file and records them into one, with a line of five values per
 * touch. The recorder passes on what its source reads and keeps the text in memory until it is
 * destroyed.
 */
#include "battle/touch/TouchTape.h"
#include "engine/Log.h"
#include "engine/data/Files.h"
#include <sstream>

std::unique_ptr<TouchTape> TouchTape::Open(const std::string& file, std::string& error) {
    std::string text;
    Result read = Files::ReadWhole(file, text);
    error = read.error;
    auto tape = std::make_unique<TouchTape>();
    std::istringstream lines(text);
    std::string line;
    // Stops at the first bad line. The tape is returned even then, with the touches before that
    // line, so callers must look at `error`.
    for (int number = 1; error.empty() && std::getline(lines, line); number++) {
        std::istringstream words(line);
        BattleTouch touch;
        int phase = -1;
        if (words >> touch.time >> touch.finger >> phase >> touch.at.x >> touch.at.y && phase >= 0 &&
            phase <= BattleTouch::RESTING) {
            touch.phase = BattleTouch::Phase(phase);
            tape->all.push_back(touch);
        } else if (!line.empty())
            error = Join(file, ", line ", number, ": expected time, finger, phase, x and y, found \"", line, "\"");
    }
    return tape;
}

void TouchTape::Read(const Battle&, double until, std::vector<BattleTouch>& touches) {
    while (next < all.size() && all[next].time <= until) touches.push_back(all[next++]);
}

void TouchRecorder::Read(const Battle& battle, double until, std::vector<BattleTouch>& touches) {
    source->Read(battle, until, touches);
    // Writes the whole vector, so it must be empty when Read is called, or older touches are
    // recorded again.
    for (auto& t : touches) text += Join(t.time, " ", t.finger, " ", int(t.phase), " ", t.at.x, " ", t.at.y, "\n");
}

TouchRecorder::~TouchRecorder() {
    if (Result written = Files::WriteWhole(file, text); !written) LogError(written.error);
}
