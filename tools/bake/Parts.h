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

// A group of a drawing that the game moves on its own.
struct Part {
    std::string id;
    std::optional<Point> joint; // where it is hung up; none: it wasn't said
    std::vector<std::size_t> inner;
    std::optional<std::size_t> behind; // how many of the inner ones lie behind its own shapes; none: it has no shapes
    bool isOff = false;                // not displayed until the game switches it on
};

// What a drawing says of itself besides its shapes.
struct Structure {
    Point size;
    double density = 2; // pixels a unit
    std::optional<Edges> border;
    int pictureRate = 0;     // above 0: its parts are the pictures of a video, so many a second
    bool hasGifs = false;    // they are GIFs instead, and the parts within them their pictures
    std::vector<Part> parts; // outer ones first; the first is the drawing as a whole

    static Structure Read(const std::string& svg); // throws what is wrong, with the line
};

} // namespace bake
