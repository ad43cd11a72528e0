#pragma once

#include "slots/kit/bet_lock.h"
#include "slots/kit/side_reel_machine.h"
#include "slots/machines/1045/mega_bonus.h"

namespace slots::machine1045 {

// With a gauge of the refills, which low bets don't have.
class SlotMachine1045 : public SideReelMachine {
public:
    SlotMachine1045();
    engine::Routine EnterState() override;
    engine::Routine FreespinEndState() override;

protected:
    engine::Routine OnPotFired() override;

private:
    void SetPotStepBG();

    engine::Ref<MegaBonus1045> megaBonus;
    engine::Ref<BetLock> betLock;
    std::vector<engine::Ref<engine::Object>> potStepBG;  // for each answer of GetNexStep
    IdList freeIntro_title_Sound;                        // for 8, 12 and 20 free spins
    EXPOSE(SlotMachine1045, megaBonus, betLock, potStepBG, freeIntro_title_Sound)
};

}  // namespace slots::machine1045
