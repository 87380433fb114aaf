/*
 * Turns a few points into a curved road and paints it out of overlapping discs. Lead samples the
 * curve into `steps`, from which PlaceAt and Paint work, so it has to run before PlaceAt. `lit` is
 * read anew at each painting and decides how many steps and lamps shine.
 */
#include "menus/challenges/ChallengeRoad.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Sprite.h"
#include <algorithm>

COMPONENT(ChallengeRoad, Graphic);

static constexpr float STEP = 8; // units from one step of a road to the next

void ChallengeRoad::Describe(Fields& fields) {
    Graphic::Describe(fields);
    fields(FIELD(stone))(FIELD(glow))(FIELD(edge))(FIELD(litGround))(FIELD(lamp))(FIELD(darkLamp))(FIELD(width));
}

// A point on a curve that leaves and reaches both places straight upwards.
static Vec Between(Vec from, Vec to, float t) {
    // `bend` is flat at both ends while `rise` has a slope of 1.5 there, which makes the road
    // vertical at each stop. Both are 0.5 at t = 0.5.
    float bend = t * t * (3 - 2 * t), s = 1 - t;
    float rise = 1.5f * t * s * s + 1.5f * t * t * s + t * t * t;
    return {from.x + (to.x - from.x) * bend, from.y + (to.y - from.y) * rise};
}

void ChallengeRoad::Lead(const std::vector<Vec>& points) {
    steps = {points.at(0)};
    // Samples lie much closer together than the steps on short pieces; one is kept only when it is
    // at least STEP away from the last step kept.
    for (std::size_t i = 1; i < points.size(); i++)
        for (float t = 0; t < 1; t += 0.004f)
            if (Vec next = Between(points[i - 1], points[i], t); (next - steps.back()).Length() >= STEP) steps.push_back(next);
    bounds = {steps[0], steps[0]};
    for (Vec step : steps) {
        // A margin of the full width covers the largest discs: with a width of 36, the edge
        // reaches 24 units from the middle and the glow 30.
        bounds.low = {std::min(bounds.low.x, step.x - width), std::min(bounds.low.y, step.y - width)};
        bounds.high = {std::max(bounds.high.x, step.x + width), std::max(bounds.high.y, step.y + width)};
    }
}

Vec ChallengeRoad::PlaceAt(float part) const {
    // With 11 steps, a part of 0.25 gives 2.5, halfway between steps 2 and 3. At 1, both indices
    // are the last step.
    float place = std::clamp(part, 0.f, 1.f) * (steps.size() - 1);
    auto before = std::size_t(place), after = std::min(before + 1, steps.size() - 1);
    return steps[before] + (steps[after] - steps[before]) * (place - before);
}

static void Disc(Painter& painter, const Sprite& sprite, Vec at, float size, Colour colour) {
    Vec half{size / 2, size / 2};
    painter.Quad(*sprite.texture, {at - half, at + half}, sprite.cut, colour);
}

void ChallengeRoad::Paint(Painter& painter) {
    constexpr std::size_t FIRST_LAMP = 5; // steps before the first lamp
    constexpr std::size_t NEXT_LAMP = 4;  // steps from one lamp to the next
    // With 40 steps and `lit` at 0.5, steps 0 to 19 are lit: the lamps at 5, 9, 13 and 17 glow,
    // and the one at 21 stays dark.
    auto litSteps = std::size_t(lit * steps.size());
    // The edge needs a pass of its own, or each disc's edge would cover the surface of its
    // neighbour.
    for (Vec step : steps) Disc(painter, *stone, step, width + 12, edge);
    for (std::size_t i = steps.size(); i-- > 0;) Disc(painter, *stone, steps[i], width, i < litSteps ? litGround : colour);
    for (std::size_t i = FIRST_LAMP; i < steps.size(); i += NEXT_LAMP) {
        bool isLit = i < litSteps;
        if (isLit) Disc(painter, *glow, steps[i], 60, lamp.Faded(0.7f));
        Disc(painter, *stone, steps[i], isLit ? 14 : 10, isLit ? lamp : darkLamp);
    }
}
