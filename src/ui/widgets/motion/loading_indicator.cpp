/*
 * Runs two nested routines: the outer one starts the rows one after the other, and each row lights
 * its dots by itself. Starting a row again replaces the walk it is on.
 */
#include "ui/widgets/motion/loading_indicator.h"

namespace ui {

void DotAnimation::Play(float totalAnimTime) {
    AllDeactive();
    // Without dots there is no step to work out, and the division would be by zero.
    if (!dots.empty()) routain_anim.Restart(*this, Walk(totalAnimTime / static_cast<float>(dots.size())));
}

void DotAnimation::AllDeactive() {
    for (const engine::Ref<engine::Object>& dot : dots) dot->SetActive(false);
}

engine::Routine DotAnimation::Walk(float step) {
    for (size_t i = 0; i < dots.size(); ++i) {
        AllDeactive();
        // Four dots in 0.8 seconds get 0.2 each, and in the fourth step none is lit.
        if (i + 1 < dots.size()) dots[i]->SetActive(true);
        co_await engine::Seconds(step);
    }
}

void LoadingIndicator::OnShown() {
    for (const engine::Ref<DotAnimation>& row : dotAnimations) row->AllDeactive();
    routain_loop.Restart(*this, Loop());
}

engine::Routine LoadingIndicator::Loop() {
    while (true) {
        for (const engine::Ref<DotAnimation>& row : dotAnimations) {
            row->Play(_dotAnimTime);
            // Shorter than a row's own time, so rows overlap: three rows begin at 0, 0.2 and 0.4
            // seconds, and the next round at 1.2.
            co_await engine::Seconds(_animTime);
        }
        co_await engine::Seconds(_delay);
    }
}

}  // namespace ui
