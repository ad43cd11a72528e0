#pragma once

#include <functional>

#include "engine/core/component.h"
#include "engine/ui/alpha_group.h"

namespace ui {

// A black screen for changes that nobody shall see, such as moving to another table.
class FadeScreen : public engine::Component {
public:
    void FadeOut(bool at_once = false);  // to black
    void FadeIn(bool at_once = false);
    // Black at once; in again after so many seconds. `done` is called when that begins.
    void FadeAuto(double seconds, std::function<void()> done = {});

    void OnHidden() override;

private:
    void Fade(float opacity, bool at_once);
    engine::Routine CorFadeAuto(double seconds, std::function<void()> done);

    engine::Ref<engine::AlphaGroup> _canvasGroup;
    engine::RoutineSlot mCorFadeAuto;
    EXPOSE(FadeScreen, _canvasGroup)
};

}  // namespace ui
