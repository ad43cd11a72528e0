#pragma once

#include "engine/anim/animator.h"
#include "slots/kit/side_reel_machine.h"

namespace slots::machine1070 {

// Its free spins begin on reels of their own choice.
class SlotMachine1070 : public SideReelMachine {
public:
    SlotMachine1070();
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenResultWinPopup(std::string name, float alpha) override;

protected:
    void OnExtraReelTurns(bool on) override { sidecar->Play(on ? "Drive" : "Bump"); }

private:
    void ChangeSymbolsWithFreePreset();

    engine::Ref<engine::Animator> sidecar;
    std::vector<IdList> freeSymbolsPreset;  // for each reel, from the top; "r" is any of the pictures
    EXPOSE(SlotMachine1070, sidecar, freeSymbolsPreset)
};

}  // namespace slots::machine1070
