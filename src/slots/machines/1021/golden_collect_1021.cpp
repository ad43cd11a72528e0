/*
 * Counts golden symbols on two rows of lamps: four lit circles become one lit panel.
 */
#include "slots/machines/1021/golden_collect_1021.h"

#include "engine/anim/tween.h"

namespace slots::machine1021 {

void GoldenCollect1021::RestoreCollect(int64 collectCount) {
    // The cap is 4 * 5 - 1 = 19, four panels and three circles. A count of 9 gives two panels and
    // one circle.
    const int64 count = std::clamp<int64>(collectCount, 0, MAX_COUNT * (MAX_COUNT + 1) - 1);
    IsCollected = false;
    circles->Set(int32(count % MAX_COUNT));
    panels->Set(int32(count / MAX_COUNT));
    Animate(*circles, engine::Tween::Fade(panels->Lit() < MAX_COUNT ? 1 : 0), {});
}

engine::Routine GoldenCollect1021::Collecting_Open() {
    circles->Set(circles->Lit() + 1, false);
    co_await engine::Seconds(circleOnTime);
    // Once all panels are lit, circles no longer turn into one.
    if (circles->Lit() < MAX_COUNT || panels->Lit() == MAX_COUNT) co_return;
    circles->Set(0);
    panels->Set(panels->Lit() + 1, false);
    IsCollected = true;
    if (panels->Lit() == MAX_COUNT) Animate(*circles, engine::Tween::Fade(0), {.seconds = holeFadeTime});
    co_await engine::Seconds(pannelOnTime);
}

}  // namespace slots::machine1021
