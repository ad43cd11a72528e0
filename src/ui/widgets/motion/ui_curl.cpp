/*
 * Bends an image between a lower and an upper cubic curve, given in shares of its area with y
 * upwards. Drawing lays a grid over the flat image, sends each point through the two curves and
 * draws the result as a mesh. A curl can also take its curves from another one, so that both bend
 * as one sheet.
 */
#include "ui/widgets/motion/ui_curl.h"

#include "engine/draw/canvas.h"

namespace ui {

using engine::Vec2;

namespace {

Vec2 PointOf(const UICurl::Curve& curve, float t) {
    const float s = 1 - t;
    return curve[0] * (s * s * s) + curve[1] * (3 * s * s * t) + curve[2] * (3 * s * t * t) +
           curve[3] * (t * t * t);
}

// The curve that goes through these points after none, a quarter, three quarters and all of its way.
UICurl::Curve CurveThrough(const UICurl::Curve& points) {
    // At a quarter, 64 times the point is 27, 27, 9 and 1 times the four control points. Without
    // the ends 27 and 9 times the inner ones remain, and 9 and 27 times at three quarters.
    const Vec2 quarter = points[1] * 64 - points[0] * 27 - points[3];
    const Vec2 three_quarters = points[2] * 64 - points[0] - points[3] * 27;
    // Three times one sum less the other leaves 72 times a single inner point.
    return {points[0], (quarter * 3 - three_quarters) * (1 / 72.f),
            (three_quarters * 3 - quarter) * (1 / 72.f), points[3]};
}

}  // namespace

void UICurl::Set(const Curve& up, const Curve& down) {
    std::tie(pointUp1, pointUp2, pointUp3, pointUp4) = std::tuple_cat(up);
    std::tie(pointDown1, pointDown2, pointDown3, pointDown4) = std::tuple_cat(down);
}

void UICurl::Restore() {
    // With the inner points at thirds x runs evenly, so each flat point maps to itself.
    const auto flat = [](float y) { return Curve{{{0, y}, {1 / 3.f, y}, {2 / 3.f, y}, {1, y}}}; };
    Set(flat(1), flat(0));
}

Vec2 UICurl::GetBCurveSandwichSpacePoint(Vec2 flat) const {
    // Height 0 lies on the lower curve, 1 on the upper one, and those between on a straight line
    // from one to the other.
    return PointOf(Down(), flat.x) * (1 - flat.y) + PointOf(Up(), flat.x) * flat.y;
}

void UICurl::ReferenceCUIForBCurves(const UICurl& reference) {
    const engine::Rect own = GetObject().Area(), other = reference.GetObject().Area();
    // Local positions are compared directly, so both objects need the same parent. Both areas are
    // divided by, so neither may be empty.
    const Vec2 from = GetObject().LocalPosition() + Vec2{own.x, own.y};
    const Vec2 to = reference.GetObject().LocalPosition() + Vec2{other.x, other.y};
    const auto curve = [&](float height) {
        Curve through;
        const float parts[] = {0, 0.25f, 0.75f, 1};
        for (size_t i = 0; i < through.size(); ++i) {
            const Vec2 at = from + Vec2{own.w * parts[i], own.h * height} - to;
            const Vec2 bent = reference.GetBCurveSandwichSpacePoint({at.x / other.w, at.y / other.h});
            const Vec2 seen = to + bent * other.Size() - from;
            through[i] = {seen.x / own.w, seen.y / own.h};
        }
        // The samples lie on the bent edge, but Set wants control points.
        return CurveThrough(through);
    };
    Set(curve(1), curve(0));
}

void UICurl::OnDraw(engine::Canvas& canvas) {
    if (!isCurved || GetSprite().Empty()) return Image::OnDraw(canvas);
    const engine::Rect area = DrawArea();
    // A resolution of 5 gives cells of 20 units, so a width of 250 takes 13 columns. Values below
    // 1 count as 1.
    const float step = 100 / std::max(1.f, resolution);
    const auto pieces = [step](float length) {
        // 200 pieces each way make at most 201 * 201 = 40,401 points, which 16-bit indices can
        // still number.
        return std::clamp(static_cast<int>(std::ceil(length / step)), 1, 200);
    };
    const int columns = pieces(area.w), rows = pieces(area.h);

    std::vector<engine::MeshPoint> points;
    std::vector<uint16_t> triangles;
    for (int row = 0; row <= rows; ++row) {
        for (int column = 0; column <= columns; ++column) {
            const Vec2 flat{static_cast<float>(column) / static_cast<float>(columns),
                            static_cast<float>(row) / static_cast<float>(rows)};
            const Vec2 bent = GetBCurveSandwichSpacePoint(flat);
            // The curves count y upwards and the canvas downwards, hence the distance from the
            // bottom and the turned picture coordinate.
            points.push_back(
                {{area.x + bent.x * area.w, area.Bottom() - bent.y * area.h}, {flat.x, 1 - flat.y}, Tint()});
            // The last row and column only close cells; none begins there.
            if (row == rows || column == columns) continue;
            // With 13 columns a row has 14 points: row 1, column 2 gives low 16 and high 30, and
            // the triangles 16, 17, 31 and 16, 31, 30.
            const auto low = static_cast<uint16_t>(row * (columns + 1) + column);
            const auto high = static_cast<uint16_t>(low + columns + 1);
            for (const int corner : {low + 0, low + 1, high + 1, low + 0, high + 1, high + 0})
                triangles.push_back(static_cast<uint16_t>(corner));
        }
    }
    canvas.DrawMesh(GetSprite(), points, triangles);
}

}  // namespace ui
