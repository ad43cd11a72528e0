/*
 * Sets the carousel's advance time and keeps automatic advance off until a drag ends; each new
 * drag pauses it again.
 */
#include "ui/widgets/parts/banner_controller.h"

namespace ui {

void BannerController::OnCreated() {
    SnappingCarousel::OnCreated();
    SetAdvanceTime(_showTime);
    SetAutoAdvance(false);
    DragBegan.Add(this, [this](const engine::Gesture&) { SetAutoAdvance(false); });
    DragEnded.Add(this, [this](const engine::Gesture&) { SetAutoAdvance(true); });
}

}  // namespace ui
