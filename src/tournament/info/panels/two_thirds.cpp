/*
 * Lays children out at one and a half times the widget's size, then scales them back to fit.
 */
#include "tournament/info/panels/two_thirds.h"

#include "engine/ui/container.h"

namespace tournament {
namespace {

constexpr float kScale = 2.f / 3;

}  // namespace

void TwoThirds::OnSized() {
    for (const auto& child : GetObject().Children())
        child->SetPlace({.size = GetObject().Size() * (1 / kScale), .scale = {kScale, kScale}});
}

// At width 600 a child is measured at 900; if it wants 300, that makes 200. The tallest child
// decides.
std::optional<engine::Wish> TwoThirds::WantsHeight(float width) {
    float height = 0;
    for (const auto& child : GetObject().Children())
        height = std::max(height, engine::WantedSize(*child, width / kScale).y * kScale);
    return engine::Wish{height, height};
}

}  // namespace tournament
