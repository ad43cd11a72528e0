#pragma once

#include "slots/framework/machine/slot_machine.h"
#include "slots/kit/held_symbols.h"
#include "slots/machines/1073/pinata_feature_1073.h"

namespace slots::machine1073 {

// Nine paper horses say how many free spins there are. In these, wilds on the middle reels stay.
class SlotMachine1073 : public SlotMachine {
public:
    void StopSpin(const SpinData& spinData) override;
    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine SpinStartState() override;
    engine::Routine HitState() override;
    engine::Routine ScatterState() override;
    std::string GetStateAfterScatter() override { return "IdleState"; }  // which lets the horses in
    engine::Routine PinataState();
    engine::Routine FreespinStartState() override;
    engine::Routine FreespinEndState() override;

private:
    void PostInitialize(const EnterData& enterData) override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;
    engine::Routine OpenResultWinPopup(std::string name, float alpha) override;
    engine::Routine LeaveFreespins() override;
    engine::Routine HitNormal(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                              bool hitSymbols) override;
    engine::Routine HitBigwin(WinGrade grade, int64 winCoins, int64 totalWinCoins, bool dispatchWinCoins,
                              bool hitSymbols) override;
    void Dance(const char* trigger);

    // --- Wilds that stay
    void SetIsHitWildSymbol(const SpinData& spinData);
    void HideBelowWilds(SpinData& spinData) const;
    void AddStickyWildSymbol(int32 reelIndex, BaseReel& reel);

    // --- Reels that stop
    void OnReelState(int32 reelIndex, ReelState state, BaseReel& reel);
    void CountScatters(int32 reelIndex, const BaseReel& reel);
    void OnReelEffectAppear();
    void OnReelEffectDisappear();

    engine::Ref<PinataFeature1073> pinataFeature;
    engine::Ref<HeldSymbols> wilds;
    engine::Ref<engine::Animator> rootAnimator, machineEffectAnimator;
    engine::Ref<SoundPlayer> sfxGameIntro, sfxAppearScatters, sfxWildAppear, sfxWildHit, sfxScatterBell,
        sfxPinataExplosion;
    // Seconds: before the horses swing, before the first bursts, before each, after the last, before each
    // number flies, before the popup, and after it.
    float pinataBeforDelayTime = 2, pinataFirstDelayTime = 2, pinataTermDelayTime = 1,
          pinataLastDelayTime = 1, pinataAddCountDelayTime = 1, freespinPopupDelayTime = 1,
          freespinSpinStartDelayTime = 1;

    bool isPinataState = false;  // free spins have been won, and the horses wait
    bool isHitWildSymbol = false, isLongspin = false;
    std::optional<int32> pinataTotalCount;
    std::vector<engine::Ref<Symbol>> scatterList;  // of this spin
    EXPOSE(SlotMachine1073, pinataFeature, wilds, rootAnimator, machineEffectAnimator, sfxGameIntro,
           sfxAppearScatters, sfxWildAppear, sfxWildHit, sfxScatterBell, sfxPinataExplosion,
           pinataBeforDelayTime, pinataFirstDelayTime, pinataTermDelayTime, pinataLastDelayTime,
           pinataAddCountDelayTime, freespinPopupDelayTime, freespinSpinStartDelayTime, PinataState)
};

}  // namespace slots::machine1073
