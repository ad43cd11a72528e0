/*
 * Keeps the wins of a run of respins apart from the total, so that the machine can count them on a
 * panel and book them in one go. SetTotalWin gathers them in runWin as results arrive.
 * SetTotalWinCoin and AddTotalWInCoin are how the machine corrects the total itself.
 */
#include "slots/machines/1071/slot_machine_info_1071.h"

#include "engine/base/log.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots::machine1071 {

// Who comes back is told the sum. From then on it is what the results earn.
void SlotMachineInfo1071::SetTotalWin(int64 coinsWon, int64 pearls, int64 tickets) {
    if (GetSpinResult().UpdatedCount == 0) {
        runWin = Value(EXTRA_GOLD_POT_START_TOTAL_WIN) + Value(EXTRA_COLLECT_TOTAL_WIN);
    } else if (IsRespin || IsRespinEnd) {
        // The old sum is kept until a new run starts, since the end of a run still reads it.
        if (IsRespinStart) runWin = 0;
        // The exchange hands the coins to runWin and leaves 0 for the base call below, so they
        // aren't counted twice. Wins of 100, 50 and 0 make a sum of 150, while pearls and tickets
        // pass through untouched.
        runWin = SlotMachineUtils::Add(runWin, std::exchange(coinsWon, 0));
    }
    SlotMachineInfo::SetTotalWin(coinsWon, pearls, tickets);
}

void SlotMachineInfo1071::SetTotalWinCoin(int64 coin) {
    engine::LogInfo("[SlotMachineInfo1071] SetTotalWinCoin : coin = {}", coin);
    TotalWinCoins = coin;
}

// The amount may be negative: EnterRun takes the run's win out this way.
void SlotMachineInfo1071::AddTotalWInCoin(int64 coin) {
    isFirstWinInFreeGame = false;
    engine::LogInfo("[SlotMachineInfo1071] AddTotalWInCoin : TotalCoin = {} / coin = {}", TotalWinCoins,
                    coin);
    TotalWinCoins = SlotMachineUtils::Add(TotalWinCoins, coin);
    engine::LogInfo("[SlotMachineInfo1071] AddTotalWInCoin : Result TotalCoin = {}", TotalWinCoins);
}

}  // namespace slots::machine1071
