/*
 * Drives the star counter, which lights stars and slides aside, and the bet panel, which closes by
 * itself. The panel's timer doubles as its shown flag: Show sets it and Hide clears it before the
 * closing animation starts.
 */
#include "slots/machines/1041/views.h"

#include "engine/anim/tween.h"

namespace slots::machine1041 {

void SuperBonusHUD1041::SetCount(int32 count, bool useAnimation, bool playTitleAnimation) {
    starList->Set(count, !useAnimation);
    // Reads the count back from the row, so the row must be set first.
    countText->Set(fmt::format("{} / {}", GetCount(), starList->Count()));
    if (playTitleAnimation)
        title->Play(count <= 0 ? "empty" : count < 5 ? "shot1" : count < 10 ? "shot2" : "shot3");
}

void SuperBonusHUD1041::Fold(bool isFolded, bool immediately) {
    Animate(*this, engine::Tween::X(isFolded ? freeMoveDistance : 0),
            {.seconds = immediately ? 0 : moveDuration, .ease = engine::Ease::InOutQuad});
}

void BetInfoView1041::Show() {
    // A zero timer can also mean that the panel is still closing; switching it off and on starts
    // it afresh.
    if (!IsShow()) {
        GetObject().SetActive(false);
        GetObject().SetActive(true);
    }
    CancelCall(timer);
    timer = After(duration, [this] { Hide(); });
}

void BetInfoView1041::Hide() {
    CancelCall(std::exchange(timer, 0));
    GetObject().Get<engine::Animator>()->Play("Close");
    After(closeDuration, [this] {
        // A Show during the closing animation has set the timer again, and the panel must then
        // stay.
        if (!IsShow()) GetObject().SetActive(false);
    });
}

}  // namespace slots::machine1041
