/*
 * Reads the server's flat list of extras and answers the machine's questions: how high the tide
 * is, what lies on a cell, where the wilds go and whether a link was over as soon as it began.
 * currentFeature, which the machine sets, decides from which part of the list a cell is read.
 * SetExtras has to come before SetLinkRespin, whose test for a full board looks at the coins. A
 * fixed link is then led from start to end by the flags here, and LeaveLink clears them.
 */
#include "slots/machines/1052/slot_machine_info_1052.h"

#include "slots/framework/info/extras.h"

namespace slots::machine1052 {
namespace {

// Of the base game's cells.
constexpr Extra kBadges{.index = 0, .count = 15};
// The ranges lie end to end: these coins take 15 to 29, and the points follow at 30. A longer
// range would run into its neighbour.
constexpr Extra kBaseCoins{.index = 15, .count = 15};
// The tide, and where the wheels stop, from 1 on.
constexpr Extra kPoints{.index = 30}, kGoal{.index = 31}, kInner{.index = 33}, kOuter{.index = 34};
constexpr Extra kBetSum{.index = 35}, kBetCount{.index = 36};
// Of the cells in free games and links, which have up to four rows.
constexpr Extra kCoins{.index = 37, .count = 20};
// The three ranges for links and free games run in parallel. Cell 7 has its coin at 44, its
// jackpot at 64 and its wheel at 84.
constexpr Extra kJackpots{.index = 57, .count = 20};
constexpr Extra kWheels{.index = 77, .count = 20};
constexpr Extra kRestore{.index = 97, .count = 15};

// Five columns of four rows; the base game has 15 cells.
constexpr int32 kSuperCells = 20;

}  // namespace

void SlotMachineInfo1052::SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn,
                                  int32 reelRow, bool includeFeatureToLineWin) {
    // Raised only while the base class works through a spin's data. SetLinkRespin called at
    // another time, as on entering, can't make a fixed link.
    isSpinResult = true;
    SlotMachineInfo::SetData(spinData, machineCount, reelColumn, reelRow, includeFeatureToLineWin);
    isSpinResult = false;
}

void SlotMachineInfo1052::SetExtras(const packets::Extras& data) {
    SlotMachineInfo::SetExtras(data);
    const ExtrasReader read(extras);
    // -1 means that nothing has been read yet; then both values start equal and nothing counts as
    // a rise. If 12 points come first and 15 next, Prev is 12 and Current 15. The old value must
    // be saved before the next line overwrites it.
    PrevBonusPoint = PrevBonusPoint < 0 ? read.Get(kPoints) : CurrentBonusPoint;
    CurrentBonusPoint = read.Get(kPoints);
    SuperFreeBonusPoint = read.Get(kGoal);
    // At high tide, 0 means that it goes on as it began.
    const bool keeps = currentFeature == FeatureKind::SuperFree || currentFeature == FeatureKind::SuperLink;
    // The server counts from 1: a 3 becomes index 2, and outside high tide a 0 becomes -1, for
    // none.
    if (!keeps || read.Get(kInner) != 0) WheelInnerIndex = int32(read.Get(kInner) - 1);
    if (!keeps || read.Get(kOuter) != 0) WheelOuterIndex = int32(read.Get(kOuter) - 1);
    const int64 sum = read.Get(kBetSum), count = read.Get(kBetCount);
    // Avoids a division by zero and keeps the average known so far.
    if (sum < 1 || count < 1) return;
    constexpr int64 kHundredths = 100;  // of the total bet, in which coins are paid
    const int64 first = DirectPayData.pays.empty() ? kHundredths : DirectPayData.pays.front();
    // A sum of 50000 over 10 bets gives 5000, then 50, and with a first pay of 40 an average bet
    // of 2000. These are whole-number divisions, so remainders are dropped before the
    // multiplication.
    AvarageBet = sum / count / kHundredths * first;
}

// --- Cells

RespinInfo SlotMachineInfo1052::GetRespinInfo(int32 cell) const {
    const ExtrasReader read(extras);
    // In the base game a coin has no jackpot or wheel value; both stay 0.
    if (currentFeature == FeatureKind::Normal)
        return {.BedgeCount = int32(read.Get(kBadges, cell)), .PayValue = read.Get(kBaseCoins, cell)};
    RespinInfo info{.PayValue = read.Get(kCoins, cell),
                    .JackpotValue = read.Get(kJackpots, cell),
                    .WheelValue = read.Get(kWheels, cell)};
    // A board that one spin has filled may still have its coins where the base game has them.
    if (IsFixedLink && info.PayValue == 0) info.PayValue = read.Get(kBaseCoins, cell);
    return info;
}

std::vector<int32> SlotMachineInfo1052::RestoreSymbols() const {
    const auto all = ExtrasReader(extras).All(kRestore);
    // The board ends at the first 0. If the list begins with one, the result is empty, and
    // ChangeFeatureState then leaves the reels as they are.
    return {all.begin(), std::find(all.begin(), all.end(), 0)};
}

// --- The tide

// Without points, as after its last spin, the grid's size tells.
bool SlotMachineInfo1052::IsSuperFreeFeature() const {
    // Says nothing about free spins, which IsSuper() checks as well. With 0 points, a board of 20
    // cells still counts as high tide and one of 15 doesn't.
    if (CurrentBonusPoint >= SuperFreeBonusPoint) return true;
    return CurrentBonusPoint == 0 && int32(GetSyms().size()) == kSuperCells;
}

void SlotMachineInfo1052::ClearBonusPoints() {
    CurrentBonusPoint = 0;
    // Without an outer index there is no wedge either, so IsWedge is false for every cell from now
    // on.
    WheelInnerIndex = WheelOuterIndex = -1;
}

const std::vector<SymbolPosition>& SlotMachineInfo1052::GetWedgeInfo(int32 outerIndex) {
    // Pairs of column and row, both from 0: {4, 3} is the fourth row of the last column. The lists
    // are static, so the references handed out stay valid.
    static const std::vector<SymbolPosition> none,
        all[] = {{{1, 2}, {3, 2}},
                 {{2, 1}, {2, 2}, {4, 0}, {4, 1}, {4, 2}, {4, 3}},
                 {{1, 1}, {1, 2}, {3, 1}, {3, 2}},
                 {{1, 0}, {1, 1}, {1, 2}, {1, 3}, {3, 0}, {3, 1}, {3, 2}, {3, 3}},
                 {{1, 1}, {1, 2}, {2, 1}, {2, 2}, {3, 1}, {3, 2}},
                 {{1, 2}, {2, 2}, {3, 2}},
                 {{2, 0}, {2, 1}, {2, 2}, {2, 3}},
                 {{1, 1}, {1, 3}, {2, 2}, {3, 1}, {3, 3}}};
    // The cast turns -1 into a huge number, so one comparison catches both ends.
    return size_t(outerIndex) < std::size(all) ? all[outerIndex] : none;
}

const std::vector<SymbolPosition>& SlotMachineInfo1052::GetCurrentWedgeInfo() const {
    return GetWedgeInfo(WheelOuterIndex);
}

bool SlotMachineInfo1052::IsWedge(SymbolPosition cell) const {
    const auto& wedge = GetCurrentWedgeInfo();
    return std::find(wedge.begin(), wedge.end(), cell) != wedge.end();
}

// --- Links

bool SlotMachineInfo1052::IsBoardFull() const {
    const FeatureKind kind = currentFeature;
    if (kind != FeatureKind::Normal && kind != FeatureKind::Free && kind != FeatureKind::SuperFree)
        return false;
    // Jackpots and wheels are below 0 and count as coins. An empty board passes the loop without a
    // test, hence the last line.
    for (int32 cell = 0; cell < int32(GetSyms().size()); ++cell)
        if (GetRespinInfo(cell).PayValue == 0) return false;
    return !GetSyms().empty();
}

// The extras have come before it.
void SlotMachineInfo1052::SetLinkRespin(int32 respinCount, int32 respinRemainCount) {
    IsFixedLink = isSpinResult && respinRemainCount == 0 && IsBoardFull();
    SlotMachineInfo::SetLinkRespin(respinCount, respinRemainCount);
    if (!IsFixedLink) return;
    // Set after the base class has drawn its own conclusions from 0 remaining respins: the link
    // has yet to be shown, so it must look like one that is starting.
    IsLinkRespinStart = true;
    IsLinkRespinEnd = IsLinkRespin = false;
}

void SlotMachineInfo1052::OnEndFixedLink() {
    // LinkRespinStartState calls this before it collects, and LeaveLink clears the flags
    // afterwards.
    IsLinkRespinStart = false;
    IsLinkRespinEnd = true;
}

void SlotMachineInfo1052::OnInitFixedLink() { IsLinkRespinStart = IsLinkRespinEnd = IsFixedLink = false; }

// What a link has won stays on show until it is presented. A new bet has other jackpots.
void SlotMachineInfo1052::SetJackpotCoins(const std::vector<int64>& jackpots,
                                          const std::vector<int64>& averageJackpots,
                                          const SpinResult* result) {
    // Copied before the base class overwrites them. Collect pays the amount on display when the
    // server names none, so a link that has ended must still find the old ones.
    const auto shown = jackpotCoins, averageShown = averageJackpotCoins;
    SlotMachineInfo::SetJackpotCoins(jackpots, averageJackpots, nullptr);
    if (!result || (!IsLinkRespinEnd && !IsFixedLink)) return;
    jackpotCoins = shown;
    averageJackpotCoins = averageShown;
}

int64 SlotMachineInfo1052::ShownJackpot(int32 grade) const {
    const std::vector<int64>& shown = GetSuggestJackpotCoins();
    // A negative grade becomes huge in the cast and gives 0, like one past the end.
    return size_t(grade) < shown.size() ? shown[size_t(grade)] : 0;
}

}  // namespace slots::machine1052
