#pragma once
#include "engine/lists/snapping_carousel.h"

namespace ui {

// Shows its children in turn. It stands still until the player has dragged it once.
class BannerController : public engine::SnappingCarousel {
public:
    void OnCreated() override;

private:
    float _showTime = 3;  // seconds for each banner
    EXPOSE(BannerController, _showTime)
};

}  // namespace ui
