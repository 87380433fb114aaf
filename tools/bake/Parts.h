#pragma once
#include <optional>
#include <string>
#include <vector>

namespace bake {

// In units of a drawing, from its upper left corner.
struct Point {
    double x = 0, y = 0;
};
struct Edges {
    double left = 0, bottom = 0, right = 0, top = 0;
    bool operator==(const Edges&) const = default;
};

// Where a part of a film is at a moment, and how large. In between it glides; before the first one it isn't there.
struct Moment {
    double seconds, x, y, scale;
};

// A group of a drawing that the game moves on its own.
struct Part {
    std::string id;
    std::optional<Point> joint; // where it is hung up; none: it wasn't said
    std::vector<std::size_t> inner;
    std::optional<std::size_t> behind; // how many of the inner ones lie behind its own shapes; none: it has no shapes
    bool isOff = false;                // not displayed until the game switches it on
    std::vector<Moment> moves = {};    // in a film
    double every = 0;                  // seconds after which they begin anew; 0: never
};

// What a drawing says of itself besides its shapes.
struct Structure {
    Point size;
    double density = 2; // pixels a unit
    std::optional<Edges> border;
    int pictureRate = 0;     // above 0: its parts are the pictures of a video, so many a second
    double seconds = 0;      // above 0: the parts aren't its pictures, but move in it for so long
    bool hasGifs = false;    // they are GIFs instead, and the parts within them their pictures
    std::vector<Part> parts; // outer ones first; the first is the drawing as a whole

    static Structure Read(const std::string& svg); // throws what is wrong, with the line
};

} // namespace bake
