#include "engine/draw/raster_scales.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/marks.h"

namespace engine {
namespace {

// Powers of two. Large sizes cost the most, and the eye doesn't see a little blur in what moves.
float Coarse(float scale) {
    constexpr float kMostStretch = 1.75f;
    return std::exp2(std::ceil(std::log2(scale <= 1 ? scale : scale / kMostStretch)));
}

}  // namespace

void RasterScales::NextFrame(float base_scale) {
    base_ = base_scale;
    ++frames_;
    std::swap(now_, before_);
    now_.settled.clear();
    now_.moving.clear();
}

float RasterScales::For(const Affine& m) {
    const bool is_back = now_.settled.empty() && now_.moving.empty();
    if (IsScale(m, base_)) {
        if (is_back) now_.settled.push_back(base_);
        return base_;
    }
    const float scale = std::sqrt(std::max(m.a * m.a + m.b * m.b, m.c * m.c + m.d * m.d));
    const auto is_scale = [scale](float other) { return std::abs(other - scale) < 0.001f * scale; };
    if (is_scale(base_) || !(scale > 0)) return base_;
    if (std::ranges::any_of(now_.settled, is_scale)) return scale;
    // The scale alone doesn't tell: cards that are dealt one after the other pass through the same ones.
    // A first frame may be the only one, as for a screenshot.
    const uint64_t place = HashOf(m);
    if (frames_ == 1 || std::ranges::any_of(before_.settled, is_scale) ||
        std::ranges::count(before_.moving, place) > 0) {
        now_.settled.push_back(scale);
        return scale;
    }
    now_.moving.push_back(place);
    // At the back lies a scene's ground, which moves only while the window is being sized: in each frame
    // then.
    if (is_back && before_.moving.empty()) {
        now_.settled.push_back(scale);
        return scale;
    }
    return base_ * Coarse(scale / base_);
}

}  // namespace engine
