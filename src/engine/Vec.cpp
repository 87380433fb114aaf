/*
 * Builds, inverts and applies the matrices that place things in the plane.
 */
#include "engine/Vec.h"
#include <algorithm>

Matrix Matrix::Inverse() const {
    float area = a * d - b * c;
    if (area == 0) return {0, 0, 0, 0, {}}; // scaled to nothing, so there is no inverse
    Matrix turned{d / area, -b / area, -c / area, a / area, {}};
    // turned.at is still zero here, so the product only turns and scales `at`.
    turned.at = Vec{} - turned * at;
    return turned;
}

Matrix Placed(Vec at, float angle, Vec scale) {
    if (angle == 0) return {scale.x, 0, 0, scale.y, at};
    float turn = angle * 0.017453293f, cos = std::cos(turn), sin = std::sin(turn);
    return {cos * scale.x, -sin * scale.y, sin * scale.x, cos * scale.y, at};
}

Rect BoundsOf(const Rect& r, const Matrix& place) {
    // Needs all four corners, since after a rotation any of them can be the outermost.
    Vec a = place * r.low, b = place * r.high, c = place * Vec{r.low.x, r.high.y}, d = place * Vec{r.high.x, r.low.y};
    return {{std::min({a.x, b.x, c.x, d.x}), std::min({a.y, b.y, c.y, d.y})},
            {std::max({a.x, b.x, c.x, d.x}), std::max({a.y, b.y, c.y, d.y})}};
}
