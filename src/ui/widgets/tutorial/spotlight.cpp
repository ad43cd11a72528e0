/*
 * Shades the screen with a single mesh that has a hole in it. The rounded outline of the area is
 * walked corner by corner, and each point on it is paired with one far outside, so the band
 * between the two outlines covers everything else. The area gets no triangles, only a "focus"
 * surface of the same radius drawn over it last.
 */
#include "ui/widgets/tutorial/spotlight.h"

#include <numbers>

#include "engine/draw/canvas.h"

namespace ui {

using engine::Vec2;

void Spotlight::OnDraw(engine::Canvas& canvas) {
    constexpr int kSteps = 8;     // of a round corner
    constexpr float kFar = 4000;  // beyond every screen's edge
    const engine::Rect area = DrawArea();
    const float radius = std::min({corner, area.w / 2, area.h / 2});
    // Also keeps a zero width or height out of the division below.
    if (radius <= 0) return;
    const engine::Color shade = engine::Styles::Color("black 70%");

    // A ring from the area's rim to the same shape far outside.
    std::vector<engine::MeshPoint> points;
    std::vector<uint16_t> triangles;
    // For an area of 200 x 100 this is 40, so even the nearest rim point, 50 from the centre,
    // lands 2000 away.
    const float grow = kFar / std::min(area.w, area.h);
    for (int quarter = 0; quarter < 4; ++quarter) {
        const Vec2 side{quarter == 0 || quarter == 3 ? 1.f : -1.f, quarter < 2 ? 1.f : -1.f};
        const Vec2 middle = area.Centre() + side * (area.Size() * 0.5f - Vec2{radius, radius});
        for (int step = 0; step <= kSteps; ++step) {
            const float angle = std::numbers::pi_v<float> / 2 *
                                (static_cast<float>(quarter) + static_cast<float>(step) / kSteps);
            const Vec2 rim = middle + Vec2{std::cos(angle), std::sin(angle)} * radius;
            points.push_back({rim, {}, shade});
            points.push_back({area.Centre() + (rim - area.Centre()) * grow, {}, shade});
        }
    }
    const size_t count = points.size();
    // Rim and far points alternate. The remainder closes the ring: with 72 points, i = 70 joins
    // back to 0 and 1.
    for (size_t i = 0; i < count; i += 2)
        for (const size_t corner_of : {i, i + 1, i + 3, i, i + 3, i + 2})
            triangles.push_back(static_cast<uint16_t>(corner_of % count));
    canvas.DrawMesh({}, points, triangles);

    engine::SurfaceStyle ring = engine::Styles::SurfaceStyle("focus");
    ring.radius = radius;
    canvas.DrawSurface(area, ring);
}

}  // namespace ui
