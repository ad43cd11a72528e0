#pragma once

#include "engine/anim/animator.h"
#include "slots/kit/side_reel_machine.h"

namespace slots::machine1070 {

// Its free spins begin on reels of their own choice.
class SlotMachine1070 : public SideReelMachine {
public:
    SlotMachine1070();
    engine::Routine EnterState() override;
    engine::Routine SpinStartState() override;
    engine::Routine HitState() override;
    engine::Routine FreespinEndState() override;
    engine::Routine OpenResultWinPopup(std::string name, float alpha) override;
    engine::Routine OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string name,
                                     float alpha) override;

protected:
    engine::Routine OnPotFired() override;  // off it goes
    void OnExtraReelTurns(bool on) override { sidecar->Play(on ? "Drive" : "Bump"); }
    void DressFreeReels() override;

private:
    void OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);

    engine::Ref<engine::Animator> sidecar, bike;
    engine::Ref<SoundPlayer> freeSpinSound, bigwinHitSound;
    std::vector<IdList> freeSymbolsPreset;  // for each reel, from the top; "r" is any of the pictures
    IdList jackpotSFX;                      // of the first cup of a spin, the second and the third
    int32 jackpotSymbolAppearCount = 0;     // in this spin
    float freeGameOverDelay = 0.5f;         // seconds, before free spins end without a win or in a hurry
    EXPOSE(SlotMachine1070, sidecar, bike, freeSpinSound, bigwinHitSound, freeSymbolsPreset, jackpotSFX,
           freeGameOverDelay)
};

}  // namespace slots::machine1070
