#pragma once

#include "engine/anim/animator.h"
#include "slots/framework/popups/free_spin_popup.h"
#include "slots/framework/popups/result_popups.h"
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

class ResultWinPopup1074 : public ResultWinPopup {
public:
    using ResultWinPopup::Initialize;
    void Initialize(int64 coins, int32 totalFreeSpins, bool enableAutoClose, std::function<void()> onShare);

private:
    engine::Ref<engine::Text> totalFreeSpinText;
    EXPOSE(ResultWinPopup1074, totalFreeSpinText)
};

}  // namespace slots::machine1074
