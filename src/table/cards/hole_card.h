#pragma once

#include "table/cards/card_base.h"

namespace table {

// A hole card on its way from the dealer to a seat.
class HoleCard : public CardBase {
public:
    using Anchor = engine::Ref<engine::Object>;
    static constexpr float kFlightTime = 0.325f;

    // Flies to `trDest1`, taking on its size and tilt, and then rests at `trDest2`, a sibling. It is unseen
    // during the delay. isShow: the player looks at this table, so the card may be heard.
    void PlayAnimationCardDealing(bool isShow, Anchor trOrigin, Anchor trDest1, float delay, int32 cardIndex,
                                  OnDealingEnd lpDealingEndCallback, Anchor trDest2, bool isMyCard);
    void PlayOpenAnimation();  // turns the card that was set face up
    void StopOpenAnimation() { ResetRotate(); }
    void ResetPosition();

    void OnHidden() override;

private:
    engine::Routine CorCardDealing(bool isShow, Anchor trOrigin, Anchor trDest, float delay);

    Anchor rest_;
    engine::RoutineSlot dealing_;
    EXPOSE(HoleCard)
};

}  // namespace table
