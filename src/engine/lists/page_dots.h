#pragma once
#include "engine/lists/swipe_pager.h"

namespace engine {

// One dot per page of the nearest pager, the shown page's a bright one. Nothing for a single page.
class PageDots : public Widget {
public:
    void OnShown() override;
    void OnDraw(Canvas& canvas) override;
    std::optional<Wish> WantsHeight(float width) override;

private:
    Ref<SwipePager> pager_;
    std::string style_ = "knob";
    EXPOSE(PageDots, style_)
};

}  // namespace engine
