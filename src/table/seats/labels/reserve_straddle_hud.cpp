/*
 * Pops a badge in and out by scaling it, with mIsShow keeping repeated calls from restarting the
 * pop.
 */
#include "table/seats/labels/reserve_straddle_hud.h"

#include "engine/anim/tween.h"
#include "table/seats/seat_tools.h"

namespace table {

using namespace engine;

void ReserveStraddleHUD::Show(bool isShow, bool isImmediate) {
    if (isShow == mIsShow) return;
    TweenOptions pop{.seconds = isImmediate ? 0 : 0.3, .ease = Ease::OutBack};
    if (isShow) {
        Reset();
        SetShown(_goBase, true);
    } else {
        pop.done = [this] { Reset(); };
    }
    // Set after Reset, which clears the flag; set earlier, a later hide would be ignored.
    mIsShow = isShow;
    Animate(*this, Tween::Scale(isShow ? 1 : 0), pop);
}

void ReserveStraddleHUD::Reset() {
    Tween::StopAll(*this);
    GetObject().SetScale(0);
    SetShown(_goBase, false);
    mIsShow = false;
}

}  // namespace table
