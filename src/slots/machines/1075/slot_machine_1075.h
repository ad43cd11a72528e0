#pragma once

#include <map>

#include "engine/anim/animator.h"
#include "slots/framework/base/sound/sound_player.h"
#include "slots/framework/machine/slot_machine.h"
#include "slots/machines/1075/expand_pay_1075.h"

namespace slots::machine1075 {

// Free spins have a lead that fills reels. After the ordinary wins these pay on all lines.
class SlotMachine1075 : public SlotMachine {
public:
    void SkipResult() override;
    engine::Routine EnterState() override;
    engine::Routine SpinEndState() override;
    engine::Routine ResultStartState() override;
    engine::Routine HitNormalState() override;
    engine::Routine HitBigwinState() override;
    engine::Routine ScatterState() override;
    engine::Routine FreespinStartState() override;
    engine::Routine FreespinEndState() override;

private:
    void PostInitialize(const EnterData& enterData) override;
    void HitScatterSymbols() override;
    engine::Routine OpenFreespinPopup(std::string name, std::optional<int32> freeSpinCount) override;

    // --- The lead
    void ShowLead();
    engine::Routine ChangeBonusSymbol();  // points out those that lie on the reels
    engine::Routine ExpandingPay();
    void CountExpandWin(float duration);

    // --- Two tickets make the stage tremble until the last reel stops
    void OnReelState(int32 reelIndex, ReelState state, BaseReel& reel);
    void PlayLockLoop(int32 currentReelIndex);
    void ResetLockLoop();

    engine::Ref<engine::Animator> rootAnimator;
    engine::Ref<engine::Object> leadPlace, shakeTrigger;
    engine::Ref<ExpandPay1075> expandPay;
    engine::Ref<SoundPlayer> sfxIntro, sfxAppearBonusSymbol, sfxChangeBonusSymbol, sfxScatterHit;
    // Seconds: around each symbol that is pointed out and after the last, before the reels fill, and after
    // the popup.
    float changeBonusSymbolDelay = 0.5f, changeBonusAfterSpinDelay = 1, expandPayBeforeDelayTime = 1,
          freespinIntroDelay = 2.367f;

    engine::Ref<Symbol> lead;            // over the reels
    std::map<int32, int32> scatterInfo;  // the row of each reel's scatter, before the lead covers it
    EXPOSE(SlotMachine1075, rootAnimator, leadPlace, shakeTrigger, expandPay, sfxIntro, sfxAppearBonusSymbol,
           sfxChangeBonusSymbol, sfxScatterHit, changeBonusSymbolDelay, changeBonusAfterSpinDelay,
           expandPayBeforeDelayTime, freespinIntroDelay)
};

}  // namespace slots::machine1075
