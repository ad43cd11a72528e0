/*
 * Draws a row of coloured bars from the right edge leftwards, then a line across the middle, from
 * fields that the owner has to fill beforehand.
 */
#include "devtools/records/bar_graph.h"

#include "engine/draw/canvas.h"

namespace devtools {

static engine::Color ColorOf(slots::SpinRecord::SpinType type) {
    // The kind's number is the index here, so the order must follow SpinType.
    static constexpr const char* kColors[] = {"dev-base", "dev-base", "dev-free", "dev-link", "dev-respin"};
    return engine::Styles::Color(kColors[size_t(type)]);
}

void BarGraph::OnDraw(engine::Canvas& canvas) {
    const engine::Rect area = DrawArea();
    // At least one place, so that the width is never divided by zero.
    const float width = area.w / float(std::max(places, 1));
    for (size_t i = 0; i < bars.size(); ++i) {
        const float height = bars[i].height * area.h;
        canvas.FillRect({area.Right() - width * float(i + 1), area.Bottom() - height, width, height},
                        ColorOf(bars[i].type));
    }
    canvas.FillRect({area.x, area.Centre().y - 0.75f, area.w, 1.5f}, engine::Styles::Color("ivory 60%"));
}

}  // namespace devtools
