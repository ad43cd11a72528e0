/*
 * Fades a covering screen in and out on the real clock. FadeOut and FadeIn share Fade, while
 * FadeAuto runs a routine that covers at once, waits and uncovers. Hiding the component stops the
 * routine and resets the cover.
 */
#include "ui/popup/fade_screen.h"

#include "engine/anim/tween.h"
#include "engine/core/world.h"

namespace ui {

namespace {
constexpr double MAX_FADE_TIME = 0.25;
}

void FadeScreen::FadeOut(bool at_once) { Fade(1, at_once); }
void FadeScreen::FadeIn(bool at_once) { Fade(0, at_once); }

void FadeScreen::Fade(float opacity, bool at_once) {
    if (!_canvasGroup || !IsActive()) return;
    engine::Object& screen = _canvasGroup->GetObject();
    // Activated before the fade to black, or there would be nothing to see. On the way back it
    // stays active until `done` switches it off.
    if (opacity > 0) screen.SetActive(true);
    const auto done = [&screen, opacity] { screen.SetActive(opacity > 0); };
    engine::Animate(screen, engine::Tween::Fade(opacity),
                    {.seconds = at_once ? 0 : MAX_FADE_TIME,
                     .ease = engine::Ease::Linear,
                     .clock = engine::CallClock::Real,
                     .done = done});
}

void FadeScreen::FadeAuto(double seconds, std::function<void()> done) {
    mCorFadeAuto.Restart(*this, CorFadeAuto(seconds, std::move(done)));
}

engine::Routine FadeScreen::CorFadeAuto(double seconds, std::function<void()> done) {
    FadeOut(true);
    if (seconds > 0) co_await engine::RealSeconds(seconds);
    FadeIn();
    if (done) done();
}

void FadeScreen::OnHidden() {
    mCorFadeAuto.Stop();
    if (!_canvasGroup || engine::World::Get().Quitting()) return;
    // The fade is stopped first, so that it can't write over the opacity set next.
    engine::Tween::StopAll(*_canvasGroup);
    _canvasGroup->SetOpacity(0);
    _canvasGroup->Hide();
}

}  // namespace ui
