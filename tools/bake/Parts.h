#pragma once
#include <optional>
#include <string>
#include <vector>

namespace bake {

// A place in a drawing, in its units, from the upper left corner.
struct Point {
    double x = 0, y = 0;
};
struct Edges {
    double left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const Edges&) const = default;
};

// Place and size of a moving part at a given time. A part glides from one Moment to the next, and is invisible before its first.
struct Moment {
    double seconds, x, y, scale;
};

// A group of a drawing that the game can move by itself.
struct Part {
    std::string id;
    std::optional<Point> joint;     // place from which the part hangs; none: the drawing doesn't say
    std::vector<std::size_t> inner; // the parts within this one, as indices of Structure::parts
    // How many of the inner parts are drawn behind this part's own shapes; none: this part has no shapes.
    std::optional<std::size_t> behind;
    bool isOff = false;             // hidden until the game activates it
    std::vector<Moment> moves = {}; // positions of the part in a video; empty: it doesn't move
    double every = 0;               // seconds after which the moves start again; 0: never
};

// What a drawing says about itself besides its shapes.
struct Structure {
    Point size;
    double density = 2; // pixels per unit
    std::optional<Edges> border;
    int pictureRate = 0;     // above 0: the drawing is a video with this many pictures per second, one for each part
    double seconds = 0;      // above 0: length of a video in which the parts move instead
    bool hasGifs = false;    // true: each part becomes a GIF, with its inner parts as pictures
    std::vector<Part> parts; // outer parts first; the first is the whole drawing

    static Structure Read(const std::string& svg); // throws an error text with the line
};

} // namespace bake
