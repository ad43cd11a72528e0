#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/stage/shake.h"

namespace slots::machine1074 {

// Its bottles crack in an order that nobody knows, as the clip calls CrackBottle.
class FreeSpinPopup1074 : public FreeSpinPopup {
public:
    void OnShown() override {
        FreeSpinPopup::OnShown();
        ResetBottles();
    }
    void ResetBottles();
    void CrackBottle();

private:
    std::string bottleCrackTriggerName = "Crack", bottleShakeID = "ShakePopup", crackSFX = "slot_1074_cork";
    std::vector<engine::Ref<engine::Animator>> bottleAnimList, bottleAnimQueue;
    EXPOSE(FreeSpinPopup1074, bottleCrackTriggerName, bottleShakeID, crackSFX, bottleAnimList, CrackBottle)
};

}  // namespace slots::machine1074
