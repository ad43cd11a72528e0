/*
 * Turns a list of points into a polyline that can be sampled evenly. The constructor cuts smooth
 * curves into short straight pieces, and Add keeps each point with the distance travelled up to
 * it, so lengths_ never falls. At looks its distance up in that table, which is why equal shares
 * cover equal distances however far apart the points lie.
 */
#include "engine/anim/tween_path.h"

namespace engine {
namespace {

// Between b and c, bent so that it also fits to the neighbours (a Catmull-Rom curve).
Vec2 Bend(Vec2 a, Vec2 b, Vec2 c, Vec2 d, float t) {
    return b + ((c - a) + ((a * 2 - b * 5 + c * 4 - d) + (b * 3 - a - c * 3 + d) * t) * t) * (t / 2);
}

}  // namespace

TweenPath::TweenPath(const std::vector<Vec2>& points, bool smooth) {
    constexpr int kPieces = 16;  // of a curve between two points
    const auto point = [&](size_t i) { return points[std::min(i, points.size() - 1)]; };
    Add(point(0));
    for (size_t i = 1; i < points.size(); ++i) {
        for (int piece = 1; smooth && piece < kPieces; ++piece)
            Add(Bend(point(i == 1 ? 0 : i - 2), point(i - 1), point(i), point(i + 1),
                     float(piece) / kPieces));
        Add(point(i));
    }
}

void TweenPath::Add(Vec2 point) {
    lengths_.push_back(points_.empty() ? 0 : lengths_.back() + (point - points_.back()).Length());
    points_.push_back(point);
}

Vec2 TweenPath::At(float share) const {
    const float travelled = share * Length();
    const auto next = std::upper_bound(lengths_.begin(), lengths_.end(), travelled);
    // Past the end, or exactly on it. With lengths 0, 10 and 40, a share of 0.5 travels 20, finds
    // 40 at i = 2, and goes (20 - 10) / 30, a third, into the last piece.
    if (next == lengths_.end()) return points_.back();
    if (next == lengths_.begin()) return points_.front();
    const size_t i = static_cast<size_t>(next - lengths_.begin());
    const float part = (travelled - lengths_[i - 1]) / (lengths_[i] - lengths_[i - 1]);
    return points_[i - 1] + (points_[i] - points_[i - 1]) * part;
}

}  // namespace engine
