/*
 * Turns the server's result into what the respin and free spin features show. Extra values of each
 * result hold the wild reels, their multipliers and the wilds that stay, at fixed places given by
 * the constants. Link fields are moved to respin fields, which the total win then relies on. Wild
 * reels are remembered between results, so that a newly wild reel can be told from an old one.
 */
#include "slots/machines/1090/slot_machine_info_1090.h"

#include <algorithm>
#include <cstdlib>

#include "slots/framework/info/extras.h"

namespace slots::machine1090 {
namespace {

constexpr int32 kRows = 4, kCells = 20, kFirstWild = 11;
// By symbol id from 11 on: id 11 is ×1, id 16 is ×10 and id 24 is ×200. The largest must stay
// last, as SetupWildReels takes its upper limit from there.
constexpr int32 kMultiples[] = {1, 2, 3, 4, 5, 10, 15, 20, 25, 50, 75, 100, 150, 200};

// sandbox/slots/machines/1090 has the same table.
constexpr Extra kIsWildReels{.index = 1, .count = 3};
constexpr Extra kWildReelMultipliers{.index = 4, .count = 3, .missing = 1};
// Takes places 10 to 29, so the next block starts at 30.
constexpr Extra kRespinWildSymbolIndices{.index = 10, .count = kCells};
constexpr Extra kInitWildReelSyms{.index = 30, .count = 3 * kRows};

}  // namespace

WildGrade GetWildGrade(int32 wildMultiple) {
    // 4 is Low, 5 to 20 are Middle, and 25 or more is High.
    if (wildMultiple < int32(WildGrade::Middle)) return WildGrade::Low;
    return wildMultiple < int32(WildGrade::High) ? WildGrade::Middle : WildGrade::High;
}

int32 GetMultiple(const std::string& symbolID) {
    // An id below 11, or text without a number, wraps to a huge size_t and so fails the range
    // check.
    const size_t place = size_t(std::atoi(symbolID.c_str()) - kFirstWild);
    return place < std::size(kMultiples) ? kMultiples[place] : 0;
}

void SlotMachineInfo1090::SetData(const EnterData& enterData) {
    SlotMachineInfo::SetData(enterData);
    IsRespinEnd = false;  // that is over for who comes back
    if (!IsFreespin) return;
    // Marks the reels that are wild already, so that SetupWildReels does not take them for new
    // ones.
    for (size_t place = 0; place < WILD_REEL_COUNT; ++place) isInitWildReels[place] = IsWildReel(place);
    SetupWildReels();
}

void SlotMachineInfo1090::SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn,
                                  int32 reelRow, bool includeFeatureToLineWin) {
    SlotMachineInfo::SetData(spinData, machineCount, reelColumn, reelRow, includeFeatureToLineWin);
    if (IsFreespinSpin()) SetupWildReels();
}

// --- Respins

void SlotMachineInfo1090::SetRespin(bool, int32) {
    // Each link flag is cleared as it is moved, so that the same respins are not played as a link
    // too.
    IsRespinStart = std::exchange(IsLinkRespinStart, false);
    IsRespinEnd = std::exchange(IsLinkRespinEnd, false);
    IsRespin = std::exchange(IsLinkRespin, false);
    IsExtraLinkRespin = false;
    RespinRemainingCount = LinkRespinRemainCount;
    CurrentRespinResultType = RespinResultType::AllSpins;
}

void SlotMachineInfo1090::SetTotalWin(int64 coinsWon, int64 pearls, int64 tickets) {
    // The first respin starts the total from zero, without the win of the spin before.
    if (LinkRespinCurrentCount == 1) TotalWinCoins = TotalWinPearls = TotalWinTickets = 0;
    // Free spins that begin with the last respin have won nothing yet.
    if (IsRespinEnd) isFirstWinInFreeGame = false;
    SlotMachineInfo::SetTotalWin(coinsWon, pearls, tickets);
    if (IsRespinStart) IsStackedTotalWin = false;
}

std::map<int32, std::string> SlotMachineInfo1090::RespinWildSymbols() const {
    std::map<int32, std::string> wilds;
    const ExtrasReader values(extras);
    for (int32 cell = 0; cell < kCells; ++cell) {
        const std::string id = std::to_string(values.Get(kRespinWildSymbolIndices, cell));
        // Cells without a wild are left out, so the map can be empty.
        if (GetMultiple(id) > 0) wilds[cell] = id;
    }
    return wilds;
}

// --- Free spins

bool SlotMachineInfo1090::IsWildReel(size_t place) const {
    return ExtrasReader(extras).Get(kIsWildReels, int32(place)) == 1;
}

void SlotMachineInfo1090::SetupWildReels() {
    const ExtrasReader values(extras);
    for (size_t place = 0; place < WILD_REEL_COUNT; ++place) {
        const bool isWild = IsWildReel(place);
        // Must be read before the next line changes the memory. A reel wild in two results running
        // is new in the first only, and it stays marked even if a later result no longer names it.
        isFirstInitWildReels[place] = isWild && !isInitWildReels[place];
        isInitWildReels[place] = isInitWildReels[place] || isWild;
        const int64 multiple = values.Get(kWildReelMultipliers, int32(place));
        // Keeps the multiplier within 1 to 200, so a 0 becomes 1.
        wildMultipleByReels[place] = int32(std::clamp<int64>(multiple, 1, std::end(kMultiples)[-1]));
        if (isFirstInitWildReels[place]) ShowInitWildReelSyms(place);
    }
}

// What the reel stops on, before its giraffe stretches.
void SlotMachineInfo1090::ShowInitWildReelSyms(size_t place) {
    const ExtrasReader values(extras);
    std::vector<int32> syms = GetSyms();
    if (!values.Has(kInitWildReelSyms) || syms.size() != size_t(kCells)) return;
    for (size_t row = 0; row < size_t(kRows); ++row) {
        // The extras go reel by reel, the symbols row by row. With five columns, place 1 and row 2
        // read value 6 and write symbol 2 × 5 + 1 + 1 = 12.
        const int64 id = values.Get(kInitWildReelSyms, int32(place * kRows + row));
        if (id > 0) syms[row * size_t(ReelColumn) + place + 1] = int32(id);
    }
    SetSyms(syms);
}

}  // namespace slots::machine1090
