/*
 * Draws a countdown by moving the bar's right anchor to its remaining part, so half the time gives
 * 0.5.
 */
#include "table/offers/time_left_bar.h"

#include "ui/widgets/parts/countdown.h"

namespace table {

void TimeLeftBar::Show(const ui::Countdown& countdown) {
    auto place = _imageRemainTime->Place();
    place.anchor_max.x = countdown.Part();
    _imageRemainTime->SetPlace(place);
    _textRemainTime->Set(std::to_string(countdown.Seconds()) + unit_);
}

}  // namespace table
