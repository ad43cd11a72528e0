/*
 * Plays the piggy bank's clips by name and passes the animation's end event on to the callback
 * given to Init.
 */
#include "table/modes/fx_piggy_jackpot.h"

#include "table/model/currency.h"

namespace table {

void FxPiggyJackpot::Init(MoneyType money, std::function<void()> endCallback) {
    mOnAnimationEventEndCallback = std::move(endCallback);
    for (const auto& item : _imgItems) Currency(money).SetIcon(item);
}

void FxPiggyJackpot::Play(const std::string& clipName) {
    if (clipName.empty()) return;
    // An empty name leaves the kept clip, and what is playing, as they were.
    clip_ = clipName;
    _animator->SetEnabled(true);
    _animator->Rebind();
    _animator->Play(clipName);
}

void FxPiggyJackpot::OnEventEnd() {
    if (mOnAnimationEventEndCallback) mOnAnimationEventEndCallback();
}

}  // namespace table
