#pragma once
#include "engine/Vec.h"
#include <optional>
#include <string>

// Where a finger of a Script goes.
struct ScriptPlace {
    enum Kind : int {
        CANVAS, // units from the middle of the screen, y upwards
        PIXEL,  // pixels from the upper left corner, as in a picture
        OBJECT, // the middle of the object with this name; "FreePlay/Close" is Close, somewhere below FreePlay
        TEXT    // the middle of the object that shows exactly this text
    } kind = CANVAS;
    Vec at;
    std::string name;

    bool IsThing() const { return kind >= OBJECT; }
    // In pixels. None if there is no such thing or no finger can reach it; `why` tells which.
    std::optional<Vec> Find(std::string& why) const;
    bool IsThere() const; // active, on or off the screen
};
