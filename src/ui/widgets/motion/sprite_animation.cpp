/*
 * Picks the picture from the time passed since Play, not by counting frames, so a slow frame skips
 * pictures and the pace holds. OnFilled must have read the names first; with no pictures nothing
 * is drawn.
 */
#include "ui/widgets/motion/sprite_animation.h"

#include "engine/core/world.h"
#include "engine/ui/image.h"

namespace ui {

void SpriteAnimation::OnFilled() {
    pictures_.clear();
    std::istringstream names(frames);
    for (std::string name; names >> name;) {
        const size_t slash = std::min(name.find('/'), name.size());
        pictures_.push_back(engine::Sprites::Find(name.substr(0, slash), name.substr(slash + 1)));
    }
}

void SpriteAnimation::Play() {
    began_ = engine::World::Get().clock.GameTime();
    // Shows the first picture at once, or the old one would stay until the next frame.
    OnFrame();
}

void SpriteAnimation::OnFrame() {
    if (pictures_.empty()) return;
    const double passed = engine::World::Get().clock.GameTime() - began_ + engine::Clock::kGrace;
    // At 15 a second, 0.4 seconds make about step 6. A negative FPS counts as 0 and stays on the
    // first picture.
    const auto step = static_cast<size_t>(passed * std::max(0.f, FPS));
    const size_t last = pictures_.size() - 1;
    // With four pictures step 5 shows the second when repeating, otherwise the last.
    GetObject().Get<engine::Image>()->Set(
        pictures_[isrepeat ? step % pictures_.size() : std::min(step, last)]);
}

}  // namespace ui
