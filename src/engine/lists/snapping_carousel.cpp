/*
 * Adds a timer to the pager: waited_ grows with each frame, starts anew when a finger holds the
 * view or the page has changed, and calls Next at advance_time_.
 */
#include "engine/lists/snapping_carousel.h"

namespace engine {

Object& SnappingCarousel::Append(const Object& original) {
    Object& page = original.Clone(GetObject());
    // Active before Rebuild, because IsPage counts active children only and a template may be
    // hidden.
    page.SetActive(true);
    Rebuild();
    return page;
}

void SnappingCarousel::Remove(int page) {
    const Ref<Object> gone = PageAt(page);
    if (!gone) return;
    gone->Destroy();
    Rebuild();
}

void SnappingCarousel::SetAutoAdvance(bool on) {
    advances_ = on;
    waited_ = 0;
}

void SnappingCarousel::OnShown() {
    SwipePager::OnShown();
    waited_ = 0;
}

void SnappingCarousel::OnFrame() {
    SwipePager::OnFrame();
    if (Held() || std::exchange(waited_on_, Page()) != Page()) waited_ = 0;
    waited_ += World::Get().clock.RealStep();
    if (!advances_ || PageCount() < 2 || advance_time_ <= 0 || waited_ < advance_time_) return;
    waited_ = 0;
    Next();
}

}  // namespace engine
