/*
 * Shows the waiting card with its idle clip, then the clip that brings out the drawn multiple. Set
 * must come before PlayStartAnimation, which uses the multiple and the callback stored there.
 */
#include "tournament/spin/game/pick_and_go_box.h"

#include <fmt/format.h>

namespace tournament {

void PickAndGoBoxSound::OnSetSoundEvent(int soundIndex) {
    // An index of -1 stands for no sound.
    if (soundIndex != -1 && _onSound) _onSound(soundIndex);
}

void PickAndGoBox::OnCreated() { _pagSound = _boxMain->GetObject().Get<PickAndGoBoxSound>(); }

void PickAndGoBox::SetIdleCardImage(int64_t buyin) {
    constexpr int64_t kHighestBuyinFor500 = 1'000'000'00;
    // A buy-in of exactly the limit still shows ×500; one unit more shows ×200.
    SpineSet(buyin > kHighestBuyinFor500 ? 200 : 500);
}

void PickAndGoBox::SpineSet(int jackpotMultiple) { _textIdleCard->Set(fmt::format("×{}", jackpotMultiple)); }

void PickAndGoBox::PlayWaitingAnimation() {
    _boxMain->Stop();
    _boxMain->Play("PickAndGo_Box_Idle");
}

void PickAndGoBox::Set(int multiple, std::function<void()> onAnimationEnd) {
    _multitotal = multiple;
    _onAnimationEnd = std::move(onAnimationEnd);
    _textPickCard->Set(fmt::format("×{}", multiple));
    _imagePickCard->SetStyle(IsHigh(multiple) ? "spin-card-high" : "spin-card");
}

void PickAndGoBox::PlayStartAnimation() {
    _boxMain->Play("PickAndGo_Box_CardInBox", _onAnimationEnd);
    // Tells the animator which kind of card comes out: 49 gives false, 50 gives true.
    if (const auto animator = _boxMain->GetObject().Get<engine::Animator>())
        animator->SetBool("ishigh", IsHigh(_multitotal));
}

}  // namespace tournament
