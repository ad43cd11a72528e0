#pragma once

#include "slots/framework/info/slot_machine_info.h"

namespace slots::machine1082 {

// The total win counts a sequence of tumbles as one win, which grows with each result.
class SlotMachineInfo1082 : public SlotMachineInfo {
public:
    using SlotMachineInfo::SetData;
    using SlotMachineInfo::SlotMachineInfo;

    void SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn, int32 reelRow,
                 bool includeFeatureToLineWin) override;
    void SetTotalWin(int64 coins, int64 pearls, int64 tickets) override;

    int64 GetTumbleTotalPay() const { return tumbleTotalPay; }  // of the sequence that runs or has just ended
    int32 GetFreeTotalMulti() const;

    bool IsTumbleStep() const { return IsRespinEnd || (IsRespin && !IsRespinStart); }
    bool AwardsSpins() const { return IsFreespinStart || IsExtraSpin; }

private:
    int64 tumbleTotalPay = 0;
};

}  // namespace slots::machine1082
