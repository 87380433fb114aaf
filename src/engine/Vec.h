#pragma once
#include <cmath>

// A point or a distance: x to the right, y upwards.
struct Vec {
    float x = 0, y = 0;

    Vec operator+(Vec o) const { return {x + o.x, y + o.y}; }
    Vec operator-(Vec o) const { return {x - o.x, y - o.y}; }
    Vec operator*(float f) const { return {x * f, y * f}; }
    Vec operator*(Vec o) const { return {x * o.x, y * o.y}; }
    Vec& operator+=(Vec o) { return *this = *this + o; }
    Vec& operator-=(Vec o) { return *this = *this - o; }
    bool operator==(const Vec&) const = default;
    float Length() const { return std::hypot(x, y); }
};

// An upright rectangle.
struct Rect {
    Vec low, high; // lower left and upper right corner

    Vec Size() const { return high - low; }
    Vec Centre() const { return (low + high) * 0.5f; }
    bool Contains(Vec p) const { return p.x >= low.x && p.x <= high.x && p.y >= low.y && p.y <= high.y; }
    bool operator==(const Rect&) const = default;
};

// A place with rotation and scale. It moves a point p to (a x + b y + at.x, c x + d y + at.y).
struct Matrix {
    float a = 1, b = 0, c = 0, d = 1;
    Vec at;

    Vec operator*(Vec p) const { return {a * p.x + b * p.y + at.x, c * p.x + d * p.y + at.y}; }
    Matrix operator*(const Matrix& m) const {
        return {a * m.a + b * m.c, a * m.b + b * m.d, c * m.a + d * m.c, c * m.b + d * m.d, *this * m.at};
    }
    bool operator==(const Matrix&) const = default;
    Matrix Inverse() const;
};
Matrix Placed(Vec at, float angle, Vec scale);        // angle: degrees, counter-clockwise
Rect BoundsOf(const Rect& rect, const Matrix& place); // the upright rectangle around `rect` once `place` has moved and turned it
