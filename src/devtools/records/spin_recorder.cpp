/*
 * Keeps running totals of one machine's spins, apart from the machine's own spin record, from
 * which it reads just the target RTP. Setup subscribes to two events: paying coins adds a spin and
 * its bet, the end of a spin adds the win. Either one rewrites the text.
 */
#include "devtools/records/spin_recorder.h"

#include "engine/data/text_pattern.h"
#include "slots/framework/core/spin_record.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/spin_result.h"
#include "slots/framework/machine/slot_machine.h"

namespace devtools {

void SpinRecorder::Setup(slots::SlotMachine& machine) {
    slot = machine;
    machine.OnStateChange.Add(this, &SpinRecorder::OnSlotMachineStateChange);
    machine.OnPayCoins.Add(this, &SpinRecorder::OnSlotMachinePayCoins);
    ResetData();
}

void SpinRecorder::ResetData() {
    spinCount = freeEnterCount = 0;
    totalBet = totalWin = 0;
    UpdateText();
}

void SpinRecorder::OnSlotMachinePayCoins(int64 coins) {
    ++spinCount;
    totalBet += coins;
    UpdateText();
}

void SpinRecorder::OnSlotMachineStateChange(const std::string& state) {
    if (state != "SpinEndState") return;
    const slots::SlotMachineInfo& info = slot->Info();
    totalWin += info.GetSpinResult().WinCoinsTotal;
    // Free spins and link respins share one count, and a spin that starts both adds 1.
    if (info.IsFreespinStart || info.IsLinkRespinStart) ++freeEnterCount;
    UpdateText();
}

void SpinRecorder::UpdateText() {
    const float target = slot ? slot->GetSpinRecord().TargetRTP : 0;
    // Without a bet the rate is 0, not a division by zero. A win of 950 on a bet of 1000 gives 95.
    const float current = totalBet < 1 ? 0 : float(totalWin) / float(totalBet) * 100;
    text->Set(
        engine::FillText("{0} : SPIN\n{1} : FREE GAME\n{2:#,##0} : BET\n{3:#,##0} : WIN\n"
                         "{4} : TARGET RTP\n{5:0.00} : CURRENT RTP",
                         spinCount, freeEnterCount, totalBet, totalWin, target, current));
}

}  // namespace devtools
