#include "tournament/info/panels/two_thirds.h"

namespace tournament {

void TwoThirds::OnSized() {
    constexpr float kScale = 2.f / 3;
    for (const auto& child : GetObject().Children())
        child->SetPlace({.size = GetObject().Size() * (1 / kScale), .scale = {kScale, kScale}});
}

}  // namespace tournament
