#include "slots/machines/1051/slot_machine_info_1051.h"

#include "slots/framework/info/extras.h"

namespace slots::machine1051 {

constexpr Extra kGage{.index = 0}, kSpinCounts{.index = 2, .count = 5}, kAverageBet{.index = 8};
constexpr Extra kTotalWin{.index = 7};     // while the rooms play,
constexpr Extra kUnlockIndex{.index = 7};  // and at all other times
constexpr Extra kDiamondJackpots{.index = 9, .count = 5}, kBetOfJackpots{.index = 14};

void SlotMachineInfo1051::SetData(const EnterData& enterData) {
    SlotMachineInfo::SetData(enterData);
    TotalMiniSlotCoins = IsRespin ? ExtrasReader(extras).Get(kTotalWin) : 0;
}

void SlotMachineInfo1051::SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn,
                                  int32 reelRow, bool includeFeatureToLineWin) {
    SlotMachineInfo::SetData(spinData, machineCount, reelColumn, reelRow, includeFeatureToLineWin);
    if (IsMiniSlotResult()) TotalMiniSlotCoins += GetSpinResult().WinCoinsTotal;
}

// Rooms and free spins that come together begin a new total, also without a win.
void SlotMachineInfo1051::SetTotalWin(int64 coinsWon, int64 pearls, int64 tickets) {
    if (IsRespinStart && IsFreespinStart) TotalWinCoins = 0;
    SlotMachineInfo::SetTotalWin(coinsWon, pearls, tickets);
}

// A room's jackpot isn't one of the machine's.
void SlotMachineInfo1051::SetJackpotCoins(const std::vector<int64>& jackpots,
                                          const std::vector<int64>& averageJackpots,
                                          const SpinResult* result) {
    SlotMachineInfo::SetJackpotCoins(jackpots, averageJackpots, IsMiniSlotResult() ? nullptr : result);
}

std::span<const int64> SlotMachineInfo1051::MiniSlotSpinCounts() const {
    return ExtrasReader(extras).All(kSpinCounts);
}

int32 SlotMachineInfo1051::SuperBonusGage() const { return int32(ExtrasReader(extras).Get(kGage)); }

// What the entry says of the bets holds while the rooms play, too, for which the value has another meaning.
int32 SlotMachineInfo1051::SuperBonusUnlockIndex() const {
    if (IsRespin) return GetBenefitRangeCount() > 0 ? GetBenefitIndex(0) : 0;
    const int64 index = ExtrasReader(extras).Get(kUnlockIndex);
    return int32(std::clamp<int64>(index, 0, std::max(GetTotalBetCount() - 1, 0)));
}

int64 SlotMachineInfo1051::SuperBonusAverageBet() const {
    const bool waits = IsRespin && IsBeforeFreespins();  // for the rooms, which play at the usual bet
    return IsFreespin && !waits && IsSuperFreeSpin() ? ExtrasReader(extras).Get(kAverageBet) : 0;
}

int64 SlotMachineInfo1051::DiamondJackpotCoins(int32 index) const {
    const ExtrasReader reader(extras);
    const int64 coins = reader.Get(kDiamondJackpots, index), bet = reader.Get(kBetOfJackpots);
    return bet > 0 ? coins / bet * CurrentTotalBet() : coins;
}

}  // namespace slots::machine1051
