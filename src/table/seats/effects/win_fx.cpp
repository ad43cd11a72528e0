/*
 * Plays the win flash as one sequence, which can be started again at any moment because Play first
 * stops it and resets the circle.
 */
#include "table/seats/effects/win_fx.h"

#include "engine/anim/tween.h"
#include "table/seats/seat_tools.h"

namespace table {

using namespace engine;

void WinFX::Play() {
    Tween::StopAll(*this);
    GetObject().SetActive(true);
    SetShown(_goParticles, true);
    _imageCircle->SetTint({});
    _imageCircle->GetObject().SetScale(1);
    // With the default times the circle grows until 0.8 seconds, the sparks go at 1.3 and the fade
    // ends at 2.1.
    Sequence()
        .Then(*_imageCircle, Tween::Scale(_targetScale), {.seconds = _scaleTime, .ease = Ease::OutExpo})
        .Wait(_fadeStartDelay)
        .Call([this] { SetShown(_goParticles, false); })
        .Then(*_imageCircle, Tween::Tint(Color{}.WithAlpha(0)), {.seconds = _fadeTime})
        .Start(*this);
}

void WinFX::OnHidden() { Tween::StopAll(*this); }

}  // namespace table
