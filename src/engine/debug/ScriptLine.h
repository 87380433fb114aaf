#pragma once
#include "engine/debug/ScriptPlace.h"

// One parsed line of a Script.
struct ScriptLine {
    enum Clock : int { LINE_BEFORE, RUN, SONG };
    enum Action : int { NOTHING, TAP, DRAG, DOWN, MOVE, UP, BACK, WAIT, SHOT, ROW };

    int number = 0;
    Clock clock = LINE_BEFORE; // what `time` counts from: the end of the line before, or the beginning of the run or song
    double time = 0.5;         // seconds; the default lets the game come to rest
    Action action = NOTHING;
    int finger = 0;            // 0 to 9, for DOWN, MOVE and UP
    ScriptPlace place;         // where the finger goes down or moves, or the thing for which WAIT waits
    ScriptPlace to;            // where a drag ends
    bool isToDistance = false; // `to` is a distance from `place`
    double length = 0;         // seconds that a tap or drag lasts
    int count = 1;             // number of pictures in a row
    std::string file;          // where pictures are saved

    static ScriptLine Read(std::string_view text, std::string& error);
};
