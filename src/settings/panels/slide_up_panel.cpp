/*
 * Slides a panel up from below a popup and down again, and reports the chosen value on
 * confirmation. Open keeps the callback and shows the object, OnShown starts the way up, and Close
 * starts the way down and hides the object at its end. Until then isClose makes a further
 * confirmation do nothing.
 */
#include "settings/panels/slide_up_panel.h"

#include "engine/anim/tween.h"

namespace settings {

// Above and below the lower edge of the popup.
constexpr float kUp = 24, kDown = -1500;
constexpr double kSeconds = 0.5;

void SlideUpPanel::Open(std::function<void(int)> done) {
    _done = std::move(done);
    isClose = false;
    // Switching it off first makes OnShown run even if the object was active, so the slide starts
    // from below each time.
    GetObject().SetActive(false);
    GetObject().SetActive(true);
}

void SlideUpPanel::OnShown() {
    back_key_.Take();
    if (_obstacle) _obstacle->SetActive(true);
    if (!_panel) return;
    _panel->SetAnchoredPosition({_panel->AnchoredPosition().x, kDown});
    Slide(kUp, {});
}

void SlideUpPanel::OnLateFrame() {
    if (back_key_.WentDown()) Close();
}

void SlideUpPanel::OnClickConfirm() {
    if (isClose) return;
    if (_done) _done(Chosen());
    Close();
}

void SlideUpPanel::Close() {
    isClose = true;
    // Given up before the slide begins, so a second press on the way down can't start Close again.
    back_key_.Release();
    if (_obstacle) _obstacle->SetActive(false);
    Slide(kDown, [this] {
        isClose = false;
        GetObject().SetActive(false);
    });
}

void SlideUpPanel::Slide(float to, std::function<void()> done) {
    // Comparing floats with == works here because the callers pass kUp or kDown itself, not a
    // computed value.
    const auto ease = to == kUp ? engine::Ease::OutCubic : engine::Ease::InCubic;
    if (_panel)
        engine::Animate(*_panel, engine::Tween::Y(to),
                        {.seconds = kSeconds, .ease = ease, .done = std::move(done)});
}

}  // namespace settings
