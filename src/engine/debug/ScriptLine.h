#pragma once
#include "engine/debug/ScriptPlace.h"

// One line of a script, as it is written; see Script.
struct ScriptLine {
    enum Clock : int { LINE_BEFORE, RUN, SONG };
    enum Action : int { NOTHING, TAP, DRAG, DOWN, MOVE, UP, BACK, WAIT, SHOT, ROW };

    int number = 0;
    Clock clock = LINE_BEFORE; // from whose end, or on which clock, `time` counts
    double time = 0.5;         // seconds; without one all that has been set off has come to rest
    Action action = NOTHING;
    int finger = 0;
    ScriptPlace place, to;
    bool isStep = false; // `to` counts from `place`
    double length = 0;   // seconds
    int count = 1;       // of pictures
    std::string file;

    static ScriptLine Read(std::string_view text, std::string& error);
};
