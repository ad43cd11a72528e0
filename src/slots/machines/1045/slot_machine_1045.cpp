/*
 * Ties the side reel machine to the gauge and the bet lock. The gauge's state comes from the
 * extras of the result: it is restored on entry, moved on when the pot fires and upgraded after
 * the free spins. After each of these, and when the lock changes, the pot's background is chosen
 * anew.
 */
#include "slots/machines/1045/slot_machine_1045.h"

#include "slots/framework/info/slot_machine_info.h"

namespace slots::machine1045 {

constexpr Extra kEpicStep{.index = 3}, kEpicClearCount{.index = 4}, kPotState{.index = 5},
    kBetIndex{.index = 6};

SlotMachine1045::SlotMachine1045() : SideReelMachine(kPotState) {}

engine::Routine SlotMachine1045::EnterState() {
    betLock->SetUnlockIndex(int32(Value(kBetIndex)));
    // The gauge must have its step before SetPotStepBG asks it what comes next.
    megaBonus->OnEnter(int32(Value(kEpicClearCount)), int32(Value(kEpicStep)));
    betLock->OnChanged.Add(this, [this](bool) { SetPotStepBG(); });
    SetPotStepBG();
    co_await SideReelMachine::EnterState();
}

// The pot glows before a refill that brings longer free spins.
void SlotMachine1045::SetPotStepBG() {
    const int32 next = betLock->IsLocked() ? 0 : megaBonus->GetNexStep();
    for (size_t i = 0; i < potStepBG.size(); ++i) potStepBG[i]->SetActive(int32(i) == next);
}

engine::Routine SlotMachine1045::OnPotFired() {
    co_await megaBonus->UpdateStep(int32(Value(kEpicStep)));
    SetPotStepBG();
    const int32 spins = Info().FreespinTotalCount;
    // So 8 spins take the first title, 12 the second and 20 the third. If the list is too short
    // for the title, the fanfare stays as it was.
    const size_t title = spins >= 20 ? 2 : spins >= 12 ? 1 : 0;
    if (title < freeIntro_title_Sound.size()) freespinFanfare = freeIntro_title_Sound[title];
}

engine::Routine SlotMachine1045::FreespinEndState() {
    co_await SideReelMachine::FreespinEndState();
    co_await megaBonus->UpgradeStep(int32(Value(kEpicClearCount)), int32(Value(kEpicStep)));
    SetPotStepBG();
}

}  // namespace slots::machine1045
