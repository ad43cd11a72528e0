/*
 * Switches the glow on or off and picks its clip. It remembers the running clip in state_, which
 * is cleared when the glow is hidden, so each turn starts afresh.
 */
#include "table/seats/effects/fx_my_turn_effect.h"

#include "engine/anim/animator.h"

namespace table {

void FxMyTurnEffect::Show(bool isShow, bool isTimeChip, bool is5Sec) {
    constexpr std::string_view CLIP_NAME_TURN_NORMAL = "FX_MyTurnCircle";
    constexpr std::string_view CLIP_NAME_TURN_TIMECHIP = "FX_MyTurnCircle_TimeChip";
    GetObject().SetActive(isShow);
    const auto animator = GetObject().Get<engine::Animator>();
    if (!animator || !IsActive()) return;
    // A time chip's look lasts for the rest of the turn.
    if (state_ == CLIP_NAME_TURN_TIMECHIP && !isTimeChip) return;
    const std::string_view wanted = isTimeChip ? CLIP_NAME_TURN_TIMECHIP : CLIP_NAME_TURN_NORMAL;
    // Show may be called repeatedly during a turn; only a change of clip starts the animation, or
    // each call would throw it back to its beginning.
    if (std::exchange(state_, wanted) != wanted) animator->Play(std::string(wanted));
    animator->SetBool("is5Sec", is5Sec);
}

}  // namespace table
