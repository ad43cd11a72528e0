/*
 * Reads this machine's extras on top of the common result: a symbol grid that can replace the one
 * on the reels, and the count of the comb.
 */
#pragma once

#include "slots/framework/info/extras.h"
#include "slots/framework/info/slot_machine_info.h"

namespace slots::machine1083 {

constexpr Extra kFreespinSyms{.index = 0, .count = 20}, kCollectCount{.index = 20};

// Free spins show the grid of the extras, if there is one.
class SlotMachineInfo1083 : public SlotMachineInfo {
public:
    using SlotMachineInfo::SetData;
    using SlotMachineInfo::SlotMachineInfo;

    void SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn, int32 reelRow,
                 bool includeFeatureToLineWin) override {
        SlotMachineInfo::SetData(spinData, machineCount, reelColumn, reelRow, includeFeatureToLineWin);
        // The base has to run first, as the size check reads its symbols; a single missing or zero
        // id keeps them.
        const auto shown = ExtrasReader(extras).All(kFreespinSyms);
        const bool isWhole =
            shown.size() == GetSyms().size() && std::ranges::all_of(shown, [](int64 id) { return id > 0; });
        if (InFreespins() && isWhole) SetSyms({shown.begin(), shown.end()}, spinData.multi_result);
    }
    int32 CollectCount() const {
        // Clamped while still 64 bits wide, so that a huge value becomes 15, the collector's
        // maximum, and doesn't wrap.
        return int32(std::clamp<int64>(ExtrasReader(extras).Get(kCollectCount), 0, 15));
    }
};

}  // namespace slots::machine1083
