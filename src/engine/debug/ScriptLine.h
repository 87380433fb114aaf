#pragma once
#include "engine/debug/ScriptPlace.h"

// One parsed line of a Script.
struct ScriptLine {
    enum Clock : int { LINE_BEFORE, RUN, SONG };
    enum Action : int { NOTHING, TAP, DRAG, DOWN, MOVE, UP, BACK, WAIT, SHOT, ROW };

    int number = 0;
    Clock clock = LINE_BEFORE; // `time` counts from the last line's end, or on the clock of the run or song
    double time = 0.5;         // seconds; the default lets the game come to rest
    Action action = NOTHING;
    int finger = 0;
    ScriptPlace place, to;
    bool isStep = false; // `to` is a distance from `place`
    double length = 0;   // seconds of a tap or drag
    int count = 1;       // number of pictures
    std::string file;

    static ScriptLine Read(std::string_view text, std::string& error);
};
