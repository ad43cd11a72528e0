/*
 * Gives a side-reel machine its own sounds, animations and popups. Most of the state overrides do
 * a small thing of their own and then hand over to the base state, which carries on the spin. The
 * cup count ties two of them together: it is cleared when a spin starts and goes up as reels slow
 * down, so it tells whether the cups have come without a gap.
 */
#include "slots/machines/1070/slot_machine_1070.h"

#include "engine/data/random.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/reels/base_reel.h"
#include "slots/framework/reels/symbol.h"
#include "slots/kit/jackpots.h"

namespace slots::machine1070 {

using engine::Routine;

constexpr Extra kPotState{.index = 3};

SlotMachine1070::SlotMachine1070() : SideReelMachine(kPotState) {}

Routine SlotMachine1070::EnterState() {
    reelGroup->OnStateEnd.Add(this, &SlotMachine1070::OnReelStateEnd);
    co_await SideReelMachine::EnterState();
}

// On the middle row, where the jackpots' line is: as long as each reel has brought a cup, or where one wins.
void SlotMachine1070::OnReelStateEnd(int32 reelIndex, ReelState state, BaseReel& reel) {
    constexpr int32 kMiddle = 1;
    Symbol& symbol = *reel.GetMainSymbol(kMiddle);
    if (state != ReelState::Slowdown || !symbol.isJackpot) return;
    const size_t sound = size_t(jackpotSymbolAppearCount++);
    // The count has gone up already, even if this cup stays silent below. With cups on reels 0 and
    // 2 only, reel 2 makes it 2 where 3 is needed, so that cup shows only if it wins.
    const std::vector<int32> rows = HitPositions(0)[size_t(reelIndex)];
    const bool wins = Info().GetSpinResult().IsJackpot() || std::ranges::count(rows, kMiddle) > 0;
    if (!wins && jackpotSymbolAppearCount != reelIndex + 1) return;
    if (sound < jackpotSFX.size()) SoundSystem::PlayEffect(jackpotSFX[sound]);
    symbol.SetVisual(SymbolVisualType::Appear);
}

Routine SlotMachine1070::SpinStartState() {
    // Cleared before the base starts the reels, or cups of the last spin would shift both the
    // sound and the comparison with the reel index.
    jackpotSymbolAppearCount = 0;
    if (Info().IsFreespin) freeSpinSound->Play();
    co_await SideReelMachine::SpinStartState();
}

Routine SlotMachine1070::HitState() {
    if (Info().GetSpinResult().IsBigWin()) bigwinHitSound->Play();
    co_await SideReelMachine::HitState();
}

Routine SlotMachine1070::FreespinEndState() {
    if (Info().TotalWinCoins == 0 || IsForceStop()) co_await engine::Seconds(freeGameOverDelay);
    co_await SideReelMachine::FreespinEndState();
}

Routine SlotMachine1070::OnPotFired() {
    constexpr float kUntilItIsGone = 0.9f;
    freeSpinSound->Play();
    bike->Play("RideOff");
    co_await engine::Seconds(kUntilItIsGone);
}

void SlotMachine1070::DressFreeReels() {
    constexpr int32 kFirstPicture = 3, kLastPicture = 6;
    for (size_t column = 0; column < std::min(freeSymbolsPreset.size(), size_t(reelGroup->Column()));
         ++column) {
        const IdList& ids = freeSymbolsPreset[column];
        BaseReel& reel = *reelGroup->GetReel(int32(column));
        for (int32 row = 0; row < std::min(reel.mainSymbolsLength, int32(ids.size())); ++row) {
            const std::string& id = ids[size_t(row)];
            const int64 any = engine::RandomInteger(kFirstPicture, kLastPicture + 1);
            // Presets run from the top while main symbols count from the bottom: with three of
            // them, the first id goes to index 2.
            reel.ChangeMainSymbol(reel.mainSymbolsLength - 1 - row, id == "r" ? std::to_string(any) : id);
        }
    }
}

Routine SlotMachine1070::OpenResultWinPopup(std::string, float) {
    // The name and alpha passed in are ignored, and the call goes straight to SlotMachine, past
    // SideReelMachine.
    co_await SlotMachine::OpenResultWinPopup("ResultWinPopup1070", 0.7f);
}

Routine SlotMachine1070::OpenJackpotPopup(int32 jackpotGrade, int64 winCoins, std::string, float) {
    co_await PresentJackpot(*this, jackpotGrade, winCoins);
}

}  // namespace slots::machine1070
