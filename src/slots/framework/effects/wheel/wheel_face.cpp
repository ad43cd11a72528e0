/*
 * Paints the disc from the sectors of the Wheel above it: first the coloured fans, then the edges
 * with the texts, and the rim last. The texts are laid out beforehand by SetTexts and belong to
 * the sectors by index; sectors beyond the last text stay without one.
 */
#include "slots/framework/effects/wheel/wheel_face.h"

#include <numbers>

#include "engine/draw/canvas.h"
#include "engine/draw/styles.h"
#include "slots/framework/effects/wheel/wheel.h"

namespace slots {

using engine::Vec2;

void WheelFace::SetTexts(IdList list) {
    texts = std::move(list);
    // Starts anew, as the index of a layout has to match that of its sector.
    layouts.clear();
    for (const std::string& text : texts)
        layouts.push_back(
            engine::TextLayout(text, engine::Styles::TextStyle(textStyle),
                               {.width = 200, .align = engine::TextAlign::Centre, .wrap = false}));
}

void WheelFace::OnDraw(engine::Canvas& canvas) {
    const engine::Ref<Wheel> wheel = GetObject().GetAbove<Wheel>();
    if (!wheel || colors.empty()) return;
    const engine::Rect area = DrawArea();
    const Vec2 middle = area.Centre();
    const float radius = std::min(area.w, area.h) / 2;
    const auto at = [&](float degrees) {
        const float angle = degrees * std::numbers::pi_v<float> / 180;
        return middle + Vec2{std::cos(angle), std::sin(angle)} * radius;
    };
    for (size_t i = 0; i < wheel->Items().size(); ++i) {
        const Wheel::WheelItem& item = wheel->Items()[i];
        // Neighbours differ, also the last and the first one.
        size_t color = i % colors.size();
        // With 4 colours and 5 sectors the last one would get colour 0 like the first, and takes 1
        // instead. With a single colour it stays 0.
        if (i > 0 && i + 1 == wheel->Items().size() && color == 0)
            color = std::min<size_t>(1, colors.size() - 1);
        // About one step for 4 degrees keeps the rim round: 90 degrees give 22.
        const int steps = std::max(2, int((item.endAngle - item.startAngle) / 4));
        std::vector<engine::MeshPoint> points{{.at = middle, .color = colors[color]}};
        std::vector<uint16_t> triangles;
        for (int step = 0; step <= steps; ++step) {
            const float share = float(step) / float(steps);
            points.push_back({.at = at(item.startAngle + (item.endAngle - item.startAngle) * share),
                              .color = colors[color]});
            // Point 0 is the middle and the rim starts at 1, so step 1 joins points 0, 1 and 2.
            if (step > 0) triangles.insert(triangles.end(), {0, uint16_t(step), uint16_t(step + 1)});
        }
        canvas.DrawMesh({}, points, triangles);
    }
    // A pass of its own, since a later sector would otherwise cover half of the edge before it.
    for (size_t i = 0; i < wheel->Items().size(); ++i) {
        const Vec2 edge[] = {middle, at(wheel->Items()[i].startAngle)};
        canvas.DrawLine(edge, 4, {255, 233, 173, 255});
        if (i >= layouts.size()) continue;
        canvas.Save();
        // The sector at the top has its centre at -90, so its text isn't turned at all.
        canvas.Transform(engine::Affine::Translation(middle) *
                         engine::Affine::Rotation(wheel->Items()[i].centerAngle + 90));
        // 100 is half of the width given to the layout, which centres the text on the sector's
        // axis.
        canvas.DrawText(layouts[i], {-100, -radius * 0.86f});
        canvas.Restore();
    }
    canvas.DrawArc(middle, radius, 0, 360, 10, {224, 187, 106, 255});
}

}  // namespace slots
