/*
 * Declares the display of a multiplier, which is switched on or off as a whole, set directly or
 * counted up. The owner awaits the count to hold back what follows.
 */
#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "slots/framework/base/types.h"

namespace slots::machine1008 {

// The multiplier of the free spins.
class MultipleHUD : public engine::Component {
public:
    void OnCreated() override;

    void SetOn(bool isOn);  // at X1
    // Also false while a parent is hidden.
    bool IsOn() const { return onRoot && onRoot->ActiveInTree(); }
    void SetCount(int64 count);
    engine::Routine CountAnimation(int64 count);  // upwards, one by one

private:
    engine::Routine Lift(bool up);

    // Speeds up the lift only. The steps of the count keep their own time.
    float animationSpeed = 2;
    std::string multipleSFX;
    engine::Ref<engine::Object> onRoot, offRoot, multipleObject, multipleTextRoot;
    engine::Ref<engine::Text> multipleText;
    engine::Ref<engine::Image> highlightBg;
    engine::Ref<engine::Animator> multipleAnimator;

    engine::Vec2 defaultMultipleObjectLocalPos, defaultMultipleTextLocalPos;
    // The value last shown, from which CountAnimation goes on.
    int64 currentCount = 1;
    EXPOSE(MultipleHUD, animationSpeed, multipleSFX, onRoot, offRoot, multipleObject, multipleTextRoot,
           multipleText, highlightBg, multipleAnimator)
};

}  // namespace slots::machine1008
