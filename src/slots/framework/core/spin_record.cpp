/*
 * Keeps totals of bets and wins by kind of spin, and a short history of results. Payments arrive
 * through an event and lower the balance; a final result is classified, counted under its kind,
 * added to the balance and put into the history, and then listeners are told. The two paths share
 * only the balance, so the owner has to call UpdateWin for the results itself.
 */
#include "slots/framework/core/spin_record.h"

#include "slots/framework/core/machine_base.h"
#include "slots/framework/info/slot_machine_info.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots {

SpinRecord::SpinRecord(MachineBase& machine) : SpinRecord(machine, machine.Info()) {}

SpinRecord::SpinRecord(MachineEvents& events, const SlotMachineInfo& machineInfo) : info(machineInfo) {
    events.OnPayCoins.Add(this, &SpinRecord::OnPayCoins);
}

void SpinRecord::OnPayCoins(int64 cost) {
    coins = SlotMachineUtils::Add(coins, -cost);
    TotalBet += cost;
}

// Works in whole hundredths and rounds a tie to the even one: 1 of 8 is 12 with a rest of 4, a
// tie, and gives 0.12, while 3 of 8 is 37 with a rest of 4 and gives 0.38.
float SpinRecord::Ratio(Total sum, Total count) {
    if (count <= 0) return 0;
    const Total hundredths = sum * 100 / count, rest = sum * 100 % count;
    const bool up = rest * 2 > count || (rest * 2 == count && hundredths % 2 != 0);
    return float(double(hundredths + up) / 100);
}

SpinRecord::SpinType SpinRecord::Classify() const {
    if (info.isPaid) return SpinType::Base;
    // The start of a link feature, unless it is also an end, falls through and counts as whatever
    // the later checks find.
    if ((info.IsLinkRespin && !info.IsLinkRespinStart) || info.IsLinkRespinEnd) return SpinType::Link;
    if (info.IsRespin || info.IsRespinEnd) return SpinType::Respin;
    if (info.IsFreespin || (info.IsFreespinEnd && !info.IsFreespinRestart)) return SpinType::Free;
    return SpinType::None;
}

void SpinRecord::Count(SpinType type, int64 win) {
    switch (type) {
        case SpinType::Base:
            BaseSpinCount++;
            BaseWin += win;
            break;
        case SpinType::Free:
            if (FreeTriggerCount == 0) FreeTriggerCount = 1;  // the recording began in the middle of it
            FreeSpinCount++;
            FreeWin += win;
            break;
        case SpinType::Link:
            if (LinkTriggerCount == 0) LinkTriggerCount = 1;
            LinkSpinCount++;
            LinkWin += win;
            break;
        case SpinType::Respin:
            RespinCount++;
            RespinWin += win;
            break;
        case SpinType::None:
            break;
    }
}

void SpinRecord::UpdateWin() {
    const SpinResult& result = info.GetSpinResult();
    if (result.UpdatedCount == 0) return;

    const SpinType type = Classify();
    const int64 win = result.WinCoinsTotal;
    TotalSpinCount++;
    TargetRTP = float(result.GetData().rtp);
    TotalWin += win;
    // Must come before the trigger counts: if the recording began inside a free feature and this
    // spin starts another, Count sets 1 for the running one and the increment below makes it 2.
    Count(type, win);
    // The triggering spin itself counts as what it was.
    if (info.IsFreespinStart) {
        FreeTriggerCount++;
    } else if (info.IsLinkRespinStart) {
        LinkTriggerCount++;
    }

    coins = SlotMachineUtils::Add(coins, win);
    spinRecordHistories.push_front({type, win, coins});
    // New entries go in front, so the 301st pushes out the oldest.
    if (GetHistoryCount() > MAX_HISTORY) spinRecordHistories.pop_back();
    OnUpdate.Raise();
}

void SpinRecord::Reset() {
    CoinsAtStartOfRecording = 0;
    TargetRTP = 0;
    TotalBet = TotalWin = BaseWin = FreeWin = LinkWin = RespinWin = 0;
    TotalSpinCount = BaseSpinCount = FreeTriggerCount = FreeSpinCount = LinkTriggerCount = LinkSpinCount =
        RespinCount = 0;
    spinRecordHistories.clear();
}

SpinRecord::SpinRecordHistory SpinRecord::GetHistory(int32 index) const {
    // A negative index becomes a huge size_t and so gets the empty record too.
    return size_t(index) < spinRecordHistories.size() ? spinRecordHistories[size_t(index)]
                                                      : SpinRecordHistory();
}

}  // namespace slots
