/*
 * Flies a won amount along a short path and fades it out. Play clears what is left of an earlier
 * flight, fixes the text and starts CorPlay, which waits, moves the group and ends in Reset.
 */
#include "table/seats/effects/acquired_chips_fx.h"

#include "app/text/amounts.h"
#include "engine/anim/tween.h"
#include "table/model/table_common.h"
#include "table/model/test_manager.h"

namespace table {

using engine::Tween;

void AcquiredChipsFX::Play(int64 gcKey, int64 chips, int64 bigBlind, MoneyType moneyType, bool isMySeat,
                           bool isPlus, float delay) {
    // An amount below 1 returns ahead of Reset, so a flight already under way goes on.
    if (chips < 1) return;
    Reset();
    // Reset has just switched the object off, so it must come on again before the routine starts.
    GetObject().SetActive(true);
    const std::string amount =
        app::DisplayChipText(chips, moneyType, TableCommonFuction::IsShowBBChip(gcKey), bigBlind);
    mCorPlay.Restart(*this, CorPlay(isPlus ? "+" + amount : amount, isMySeat, delay));
}

engine::Routine AcquiredChipsFX::CorPlay(std::string text, bool isMySeat, float delay) {
    if (delay > 0) co_await engine::Seconds(delay);
    _textAcquiredChips->Set(text);
    _parent->SetOpacity(1);
    _parent->Show();
    _parent->GetObject().SetLocalPosition(_acquiredChipsAnimationPath[0]->LocalPosition());
    const engine::Vec2 end = _acquiredChipsAnimationPath[isMySeat ? 1 : 2]->LocalPosition();
    const double seconds = TestManager::Instance()->GetDisplayAcquiredChipsTime();
    Animate(*_parent, Tween::Local(end), {.seconds = seconds, .ease = engine::Ease::OutExpo});
    // The fade waits for as long as the move lasts: with a display time of 2 seconds it runs from
    // 2 to 2.75.
    Animate(*_parent, Tween::Fade(0),
            {.seconds = 0.75, .delay = seconds, .ease = engine::Ease::Linear, .done = [this] { Reset(); }});
}

void AcquiredChipsFX::Reset() {
    Tween::StopAll(*_parent);
    _parent->Hide();
    GetObject().SetActive(false);
}

}  // namespace table
