/*
 * Draws a centred row of dots for a pager, which is looked up when the dots are shown and asked
 * for its count and page at each draw.
 */
#include "engine/lists/page_dots.h"

#include "engine/draw/canvas.h"

namespace engine {
namespace {

constexpr float kDot = 10;
constexpr float kGap = 12;

}  // namespace

void PageDots::OnShown() {
    for (Object* above = &GetObject(); above && !pager_; above = above->Parent())
        pager_ = above->GetBelow<SwipePager>(true);
}

std::optional<Wish> PageDots::WantsHeight(float) { return Wish{kDot, 2 * kDot}; }

void PageDots::OnDraw(Canvas& canvas) {
    const int count = pager_ ? pager_->DotCount() : 0;
    if (count < 2) return;
    const Rect area = DrawArea();
    const float length = static_cast<float>(count) * (kDot + kGap) - kGap;
    Rect dot{area.Centre().x - length / 2, area.Centre().y - kDot / 2, kDot, kDot};
    for (int i = 0; i < count; ++i) {
        // The remainder folds doubled pages onto the same dots: with 4 pages and 2 dots, page 3
        // lights dot 1.
        canvas.DrawSurface(dot, Styles::SurfaceStyle(style_, i == pager_->Page() % count ? "selected" : ""));
        dot.x += kDot + kGap;
    }
}

}  // namespace engine
