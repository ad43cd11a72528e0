#pragma once

#include "slots/framework/effects/anticipation/reel_effect.h"
#include "slots/kit/coin_link_machine.h"
#include "slots/kit/mini_reels.h"

namespace slots::machine1023 {

// In free spins one big symbol stands over the three middle reels, which show the same below it.
class SlotMachine1023 : public CoinLinkMachine {
public:
    engine::Routine EnterState() override;
    engine::Routine IdleState() override;
    engine::Routine SpinStartState() override;
    engine::Routine SpinStopState() override;
    engine::Routine HitState() override;
    engine::Routine FreespinStartState() override;
    std::string GetStateBeforeEnd() override;

protected:
    void ReelStripJumpToStartIndex(const EnterData& enterData) override;
    void OnReelModeChanged(ReelMode mode) override;
    void ReadCoins() override;
    void OpenGrid() override;
    void SetLinkLook(bool on) override;
    void HitScatterSymbols() override;
    // What a link has won is shown in full, in turbo play too.
    bool IsWinPopupSkip() const override {
        return CurrentState() != "LinkFeatureEndState" && SlotMachine::IsWinPopupSkip();
    }

private:
    bool IsBig() const { return CurrentReelMode() == ReelMode::Free; }
    std::string BigID() const;
    std::string ResultBigID() const;  // of the spin that runs
    Symbol& Big() const;
    void ShowBigReel(bool on);
    void FadeBigReel(float alpha, float time);
    void ShowBig();
    void ShowBigValue();
    void StopBigReel();
    void OnBigReelStateEnd(int32 reelIndex, ReelState state, BaseReel& reel);
    bool IsLinkFeatureConditionInFree() const;
    bool IsLinkFeatureConditionInRegular() const;
    void MoveJackpotHUD();

    float fadeReelTime = 0.4f, bindHUDmoveTime = 0.6f, bindHUDwaitTime = 3;  // seconds
    engine::Ref<engine::Object> bigPlace;
    engine::Ref<MiniReels> bigReel;
    engine::Ref<ReelEffect> reelEffect;
    engine::RoutineSlot bigStop;
    EXPOSE(SlotMachine1023, fadeReelTime, bindHUDmoveTime, bindHUDwaitTime, bigPlace, bigReel, reelEffect)
};

}  // namespace slots::machine1023
