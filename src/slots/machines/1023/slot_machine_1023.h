#pragma once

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

protected:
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
    Symbol& Big() const;
    void ShowBigReel(bool on);
    void ShowBig();

    engine::Ref<engine::Object> bigPlace;
    engine::Ref<MiniReels> bigReel;
    EXPOSE(SlotMachine1023, bigPlace, bigReel)
};

}  // namespace slots::machine1023
