/*
 * Turns lines into triangles with soft edges, and makes or shortens the points of such lines.
 * AddStroke() has CutsOf() lay cuts across the line from one round end to the other, puts four
 * vertices on each cut and joins neighbouring cuts by three bands: the solid middle and a fading
 * one on either side. FirstPart() and ArcPoints() only return points, in the form that AddStroke()
 * takes.
 */
#include "engine/draw/stroke.h"

#include "engine/draw/pixels.h"

namespace engine {
namespace {

constexpr float kPi = 3.14159265358979f;

Vec2 Direction(Vec2 from, Vec2 to) {
    const Vec2 way = to - from;
    const float length = way.Length();
    // Two equal points have no direction; a fixed one avoids dividing by zero.
    return length > 0 ? way * (1 / length) : Vec2{1, 0};
}

Vec2 LeftOf(Vec2 direction) { return {direction.y, -direction.x}; }

// One cut across the line: the line is a strip between such cuts.
struct Cut {
    Vec2 middle;
    Vec2 side;  // of length 1, or longer in a corner
    float half;
};

// A round end is a few cuts that get narrower.
void AddEnd(std::vector<Cut>& cuts, Vec2 end, Vec2 outward, Vec2 side, float half, bool first) {
    // A width of 32 gives half = 16 and 8 steps, so 9 cuts. StrokeCorners() relies on the limit of
    // 12: two ends of 13 cuts with 4 vertices each are its 104.
    const int steps = std::clamp(static_cast<int>(std::sqrt(half) * 2), 2, 12);
    for (int i = 0; i <= steps; ++i) {
        // The first end runs from the tip to the full width, the last one the other way, so that
        // all cuts follow each other along the line.
        const float angle = kPi / 2 * static_cast<float>(first ? steps - i : i) / static_cast<float>(steps);
        cuts.push_back({end + outward * (half * std::sin(angle)), side, half * std::cos(angle)});
    }
}

std::vector<Cut> CutsOf(std::span<const Vec2> points, float half) {
    std::vector<Cut> cuts;
    const Vec2 first = Direction(points[0], points[1]);
    AddEnd(cuts, points[0], first * -1, LeftOf(first), half, true);
    for (size_t i = 1; i + 1 < points.size(); ++i) {
        const Vec2 before = LeftOf(Direction(points[i - 1], points[i]));
        const Vec2 after = LeftOf(Direction(points[i], points[i + 1]));
        const Vec2 sum = before + after;
        const float square = sum.x * sum.x + sum.y * sum.y;
        if (square > 1) {
            // This length keeps the line equally wide on both sides of the corner: at a right
            // angle `square` is 2 and the side 1.41 long. Turns of 120 degrees or more go to the
            // other branch, so a side stays shorter than 2.
            cuts.push_back({points[i], sum * (2 / square), half});
        } else {  // a sharp turn gets a flat corner
            cuts.push_back({points[i], before, half});
            cuts.push_back({points[i], after, half});
        }
    }
    const Vec2 last = Direction(points[points.size() - 2], points.back());
    AddEnd(cuts, points.back(), last, LeftOf(last), half, false);
    return cuts;
}

}  // namespace

void AddStroke(Batch& batch, std::span<const Vec2> points, float width, uint32_t color) {
    if (points.size() < 2 || !(width > 0)) return;
    if (width < 1) {  // a hair line is a faint line of one pixel
        color = Scale(color, static_cast<uint32_t>(width * 255));
        width = 1;
    }
    std::optional<uint16_t> before;
    for (const Cut& cut : CutsOf(points, width / 2)) {
        // The edge fades over one pixel: at width 3 the colour is full up to 1 from the middle and
        // gone at 2.
        const float inner = std::max(cut.half - 0.5f, 0.0f), outer = cut.half + 0.5f;
        const uint16_t now = batch.AddVertex({cut.middle + cut.side * outer, {}, 0});
        batch.AddVertex({cut.middle + cut.side * inner, {}, color});
        batch.AddVertex({cut.middle - cut.side * inner, {}, color});
        batch.AddVertex({cut.middle - cut.side * outer, {}, 0});
        // Does nothing at the first cut, which has no neighbour yet. The indices count on the four
        // vertices of a cut being numbered in a row.
        for (uint16_t i = 0; before && i < 3; ++i) {
            batch.AddTriangle(*before + i, now + i, now + i + 1);
            batch.AddTriangle(*before + i, now + i + 1, *before + i + 1);
        }
        before = now;
    }
}

std::vector<Vec2> FirstPart(std::span<const Vec2> points, float part) {
    std::vector<Vec2> result(points.begin(), points.end());
    if (part >= 1 || points.size() < 2) return result;
    float left = 0;
    for (size_t i = 1; i < points.size(); ++i) left += (points[i] - points[i - 1]).Length();
    left *= std::max(part, 0.0f);
    for (size_t i = 1; i < points.size(); ++i) {
        const float length = (points[i] - points[i - 1]).Length();
        // With (0,0), (10,0), (10,10) and part 0.75, 15 of 20 are wanted: the first piece leaves
        // 5, and the line ends at (10,5). As `left` is never negative here, a piece of length 0
        // can't get to the division.
        if (length > left) {
            result.resize(i + 1);
            result[i] = points[i - 1] + (points[i] - points[i - 1]) * (left / length);
            return result;
        }
        left -= length;
    }
    return result;
}

std::vector<Vec2> ArcPoints(Vec2 centre, float radius, float from, float sweep, float pixels_per_unit) {
    const float pixels = std::abs(sweep) / 360 * 2 * kPi * radius * pixels_per_unit;
    // About one piece for every 4 pixels: half a circle of radius 20 at scale 1 is 62.8 pixels
    // long and gets 15 pieces, so 16 points.
    const int steps = std::clamp(static_cast<int>(pixels / 4), 2, 360);
    std::vector<Vec2> points;
    for (int i = 0; i <= steps; ++i) {
        const float angle = (from + sweep * static_cast<float>(i) / static_cast<float>(steps)) * kPi / 180;
        points.push_back(centre + Vec2{std::sin(angle), -std::cos(angle)} * radius);
    }
    return points;
}

}  // namespace engine
