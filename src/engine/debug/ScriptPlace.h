#pragma once
#include "engine/Vec.h"
#include <optional>
#include <string>

// A place on the screen, or a thing there, that a line of a Script names.
struct ScriptPlace {
    enum Kind : int {
        CANVAS, // units from the middle of the screen, y upwards
        PIXEL,  // pixels from the upper left corner, as in a picture
        OBJECT, // the middle of the object with this name; "FreePlay/Close" is Close, somewhere below FreePlay
        TEXT    // the middle of the object that shows exactly this text
    } kind = CANVAS;
    Vec at;
    std::string name;

    bool IsThing() const { return kind == OBJECT || kind == TEXT; }
    // The place in pixels. None: there is no such thing, or no finger can reach its middle; `why` says which.
    std::optional<Vec> Find(std::string& why) const;
    bool IsThere() const; // true: the thing is active, even if off the screen
};
