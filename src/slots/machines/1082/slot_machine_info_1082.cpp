#include "slots/machines/1082/slot_machine_info_1082.h"

#include "slots/framework/info/slot_machine_utils.h"
#include "slots/machines/1082/values.h"

namespace slots::machine1082 {

int32 SlotMachineInfo1082::GetFreeTotalMulti() const {
    const int64 told = ExtrasReader(extras).Get(EXTRA_FREE_TOTAL_MULTI);
    return int32(std::clamp<int64>(told, 0, std::numeric_limits<int32>::max()));
}

// The win is what the list of pays says, also where the server's sum has another meaning.
void SlotMachineInfo1082::SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn,
                                  int32 reelRow, bool includeFeatureToLineWin) {
    SpinData data = spinData;
    data.earn = -data.max_win_cut;
    for (const Pay& pay : data.pays) data.earn = SlotMachineUtils::Add(data.earn, pay.pay);
    SlotMachineInfo::SetData(data, machineCount, reelColumn, reelRow, includeFeatureToLineWin);
}

// Only who comes back into a sequence needs the server's sum: the results add up to the same.
void SlotMachineInfo1082::SetTotalWin(int64 coins, int64 pearls, int64 tickets) {
    const bool enters = GetSpinResult().UpdatedCount == 0;
    if (enters)
        tumbleTotalPay = IsRespin ? ExtrasReader(extras).Get(EXTRA_TUMBLE_TOTAL_PAY) : 0;
    else
        tumbleTotalPay = SlotMachineUtils::Add(IsTumbleStep() ? tumbleTotalPay : 0, coins);
    SlotMachineInfo::SetTotalWin(coins, pearls, tickets);
    if (!InFreespins() && (IsRespin || IsRespinEnd)) TotalWinCoins = tumbleTotalPay;
    if (IsRespin || IsFreespinStart) IsStackedTotalWin = true;
    // What the moons pay that bring a free game is part of its sum: no first spin or win replaces it.
    if (IsFreespinStart) isReadyForFirstSpinInFreeGame = isFirstWinInFreeGame = false;
}

}  // namespace slots::machine1082
