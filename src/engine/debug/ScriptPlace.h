#pragma once
#include "engine/Vec.h"
#include <optional>
#include <string>

// Where a finger of a script goes.
struct ScriptPlace {
    enum Kind : int {
        CANVAS, // in canvas units from the middle of the screen, y upwards
        PIXEL,  // from the upper left corner, as in a picture
        OBJECT, // the middle of the object with this name, or "FreePlay/Close": below another one
        TEXT    // the middle of the text that reads so
    } kind = CANVAS;
    Vec at;
    std::string name;

    bool IsThing() const { return kind >= OBJECT; }
    // In pixels. None where there is no such thing, or a finger can't get at it; then `why` says so.
    std::optional<Vec> Find(std::string& why) const;
    bool IsThere() const; // a thing that is on, wherever it lies
};
