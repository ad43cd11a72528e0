/*
 * Uncovers a button over a given time by moving the cover's left edge to the right, then switches
 * the cover off.
 */
#include "table/input/filling_cover.h"

#include "engine/anim/tween.h"

namespace table {

using engine::Tween;

void FillingCover::Play(double seconds) {
    SetFilled(0);
    GetObject().SetActive(true);
    Animate(
        GetObject(), Tween::Number(0, 1, [this](double part) { SetFilled(part); }),
        {.seconds = seconds, .ease = engine::Ease::Linear, .done = [this] { GetObject().SetActive(false); }});
}

void FillingCover::SetFilled(double part) {
    auto place = GetObject().Place();
    place.anchor_min.x = float(part);
    // At 0.25 the left quarter of the button is free and the rest still covered.
    GetObject().SetPlace(place);
}

// A button that comes back later is ready at once.
void FillingCover::OnHidden() {
    Tween::StopAll(GetObject());
    if (GetObject().Active()) GetObject().SetActive(false);
}

}  // namespace table
