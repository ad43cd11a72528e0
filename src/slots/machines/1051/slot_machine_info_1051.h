#pragma once

#include <span>

#include "slots/framework/info/slot_machine_info.h"

namespace slots::machine1051 {

// What the server tells of the rooms, their jackpots and the super free spins.
class SlotMachineInfo1051 : public SlotMachineInfo {
public:
    static constexpr int32 SUPER_FREESPIN_GAGE = 10;

    using SlotMachineInfo::SetData;
    using SlotMachineInfo::SlotMachineInfo;
    void SetData(const EnterData& enterData) override;
    void SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn, int32 reelRow,
                 bool includeFeatureToLineWin) override;
    void SetTotalWin(int64 coins, int64 pearls, int64 tickets) override;
    void SetJackpotCoins(const std::vector<int64>& jackpots, const std::vector<int64>& averageJackpots,
                         const SpinResult* result) override;
    void ClearMiniSlotCoins() { TotalMiniSlotCoins = 0; }

    bool IsMiniSlotResult() const { return (IsRespin && !IsRespinStart) || IsRespinEnd; }
    bool IsBeforeFreespins() const { return FreespinTotalCount > 0 && FreespinCurrentCount == 0; }
    std::span<const int64> MiniSlotSpinCounts() const;  // that each room has left
    int32 SuperBonusGage() const;
    int32 SuperBonusUnlockIndex() const;  // the bet from which the gauge fills
    bool IsSuperFreeSpin() const { return SuperBonusGage() == SUPER_FREESPIN_GAGE; }
    int64 SuperBonusAverageBet() const;            // at which the next spin is played; else 0
    int64 DiamondJackpotCoins(int32 index) const;  // at the present bet

    int64 TotalMiniSlotCoins = 0;  // that the rooms have won so far
};

}  // namespace slots::machine1051
