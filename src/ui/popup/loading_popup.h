#pragma once

#include "engine/core/component.h"

namespace ui {

// Covers the screen and takes all touches while something is waited for. Only after three seconds it says so,
// with a spinner; in the intro it never does.
class LoadingPopup : public engine::Component {
public:
    void Show(bool show, bool image = true, bool force = false);
    bool IsShow() const { return GetObject().Active() && !GetObject().OutOfSight(); }

private:
    engine::Routine ShowLoadingImage();
    void ShowImage();

    engine::Ref<engine::Object> _goLoadingImage;
    engine::RoutineSlot mCorShowLoadingImage;
    EXPOSE(LoadingPopup, _goLoadingImage)
};

}  // namespace ui
