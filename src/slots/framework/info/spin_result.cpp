/*
 * Turns the record of a spin into wins, sums and a grade. SetData clears the last result, stores
 * the record, lets AddWin make a WinInfo for each pay, and ends with UpdateWin, which computes the
 * amounts from these. The WinInfos live in a pool that is used again for each spin, while the
 * groups, the features and the list of all wins point to the same ones. A pointer from a getter is
 * therefore good only until the next SetData or Clear.
 */
#include "slots/framework/info/spin_result.h"

#include <algorithm>

#include "engine/base/log.h"
#include "slots/framework/info/slot_machine_utils.h"

namespace slots {

void WinInfo::Clear() {
    // The lists keep their memory.
    auto positions = std::move(hitSymbolPositions);
    for (auto& rows : positions) rows.clear();
    *this = {};
    // The outer list comes back with its old length, so AddWin still has to fit it to the present
    // number of reels.
    hitSymbolPositions = std::move(positions);
}

void SpinResult::SetData(const SpinData& spinData, int64 currentTotalBet, int32 machineCount,
                         int32 reelColumn, int32 reelRow, bool includeFeature) {
    Clear();
    // Must be stored before AddWin runs, which finds symbol ids in data.syms. The multiplier, earn
    // and the feature switch must likewise be set before UpdateWin.
    data = spinData;
    UpdatedCount++;
    WinPearlTotal = data.earn_pearl;
    WinTicketTotal = data.earn_ticket;
    AllWinsMultiplay = data.allwins_mul;
    includeFeatureToLineWin = includeFeature;
    earn = data.earn;

    winInfoGroupList.resize(size_t(std::max(machineCount, 0)));
    for (size_t machine = 0; machine < winInfoGroupList.size(); ++machine)
        for (const Pay& pay : data.GetPaysAt(machine))
            AddWin(winInfoGroupList[machine], pay, reelColumn, reelRow);
    UpdateWin(currentTotalBet);
}

void SpinResult::Clear() {
    // Only the count goes back: the records stay in the pool, and TakeWinInfo empties each one as
    // it hands it out again.
    winInfosInUse = 0;
    winInfoGroupList.clear();
    ReelStopInfoList.clear();
    featureWinInfoList.clear();
    totalWinInfoList.clear();
    JackpotGrade = -1;
    WinCoinsTotal = WinCoinsTotalOriginal = WinCoinsHit = WinCoinsHitOriginal = WinCoinsJackpot = 0;
    WinCoinsFeature = WinPearlTotal = WinTicketTotal = 0;
}

WinInfo& SpinResult::TakeWinInfo() {
    // Grows only when all records are in use. The lists already point to earlier ones, so the
    // pool's container must not move its elements.
    if (winInfosInUse == winInfoPool.size()) winInfoPool.emplace_back();
    WinInfo& win = winInfoPool[winInfosInUse++];
    win.Clear();
    return win;
}

void SpinResult::AddWin(WinInfoGroup& group, const Pay& pay, int32 reelColumn, int32 reelRow) {
    WinInfo& win = TakeWinInfo();
    // Lines count from 1 in the record and from 0 here: 3 becomes 2, while 0 or less becomes -1.
    win.paylineIndex = int32(std::max<int64>(int64(pay.line) - 1, -1));
    win.oriPos = pay.pos;
    win.oriCoins = pay.ori;
    win.winCoins = pay.pay;
    win.multiply = pay.mul;
    win.jackpot = pay.jp;
    win.feature = pay.feature;
    win.reversePayline = pay.r == 1;
    win.hitSymbolPositions.resize(size_t(reelColumn));
    SetHitSymbols(win, pay.pos, reelColumn, reelRow);

    const bool first = group.winInfoList.empty();
    // The first win sets both bounds alone, so the group's starting values never take part in the
    // comparison.
    group.highestPaylineIndex =
        first ? win.paylineIndex : std::max(group.highestPaylineIndex, win.paylineIndex);
    group.lowestPaylineIndex =
        first ? win.paylineIndex : std::min(group.lowestPaylineIndex, win.paylineIndex);
    group.winInfoList.push_back(&win);
    totalWinInfoList.push_back(&win);
    if (win.feature > 0) featureWinInfoList[win.feature].push_back(&win);
}

void SpinResult::SetHitSymbols(WinInfo& winInfo, int64 pos, int32 reelColumn, int32 reelRow) const {
    winInfo.hitSymbolPositions.resize(size_t(reelColumn));
    for (const SymbolPosition cell :
         SlotMachineUtils::ConvertBinaryPosAsSymbolPos(reelColumn, reelRow, pos)) {
        winInfo.hitSymbolPositions[size_t(cell.reelIndex)].push_back(cell.mainIndex);
        // Counts cells, not reels: two on one reel add 2. A cell that data.syms lacks counts too,
        // but gets no id below.
        winInfo.paylineHitLength++;
        const auto id = SlotMachineUtils::ConvertSymbolIDFromSyms(data.syms, reelColumn, reelRow,
                                                                  cell.reelIndex, cell.mainIndex);
        if (id) winInfo.hitSymbolIdList[*id]++;
    }
}

void SpinResult::UpdateWin(int64 currentTotalBet) {
    SetupWinCoins();
    // Comes second because the grade is measured from WinCoinsHit.
    SetupWinGrade(currentTotalBet);
}

void SpinResult::SetupWinCoins() {
    constexpr auto Add = SlotMachineUtils::Add;
    int64 hit = 0, hitOriginal = 0, feature = 0;
    WinCoinsJackpot = 0;
    JackpotGrade = -1;
    for (const WinInfo* win : totalWinInfoList) {
        const bool isJackpot = win->jackpot >= 0;
        if (win->feature >= 1 || (isJackpot && JackpotWinType == slots::JackpotWinType::Feature)) {
            feature = Add(feature, win->winCoins);
        } else {
            hit = Add(hit, win->winCoins);
            hitOriginal = Add(hitOriginal, win->oriCoins);
        }
        if (!isJackpot) continue;
        // Of several jackpots, the last in the list sets both the grade and the coins.
        JackpotGrade = win->jackpot;
        WinCoinsJackpot = win->winCoins;
    }

    WinCoinsFeature = feature;
    // Hits of 300 with a multiplier of 3 and a feature win of 200 make a hit of 900 and a total of
    // 1100; with includeFeatureToLineWin the hit is 1100 as well. A multiplier of 0 or 1 leaves
    // the hits as they are.
    WinCoinsHit = AllWinsMultiplay >= 2 ? SlotMachineUtils::Multiply(hit, AllWinsMultiplay) : hit;
    WinCoinsHitOriginal = hitOriginal;
    WinCoinsTotal = Add(feature, WinCoinsHit);
    WinCoinsTotalOriginal = Add(feature, hitOriginal);
    if (includeFeatureToLineWin) {
        WinCoinsHit = WinCoinsTotal;
        WinCoinsFeature = 0;
    }
    // Takes the jackpot out of the hit, and so out of the grade, but leaves it in the total.
    if (IsJackpot() && JackpotWinType == slots::JackpotWinType::ExcludeHitWin)
        WinCoinsHit = Add(WinCoinsHit, SlotMachineUtils::Multiply(WinCoinsJackpot, -1));
    if (data.max_win_cut > 0) {
        WinCoinsTotal = Add(WinCoinsTotal, -data.max_win_cut);
        WinCoinsHit = Add(WinCoinsHit, -data.max_win_cut);
    }
    // Compared after the cut. A difference is only logged, and the client's sums stay.
    if (WinCoinsTotal != earn)
        engine::LogWarning("coins mismatch!! - Client : {} , Server : {}", WinCoinsTotal, earn);
}

void SpinResult::SetupWinGrade(int64 currentTotalBet) {
    WinGrade = SlotMachineUtils::GetWinGrade(WinCoinsHit, currentTotalBet);
}

const WinInfoGroup* SpinResult::GetWinInfoGroup(int32 machineIndex) const {
    // A negative index becomes a huge size_t, so one comparison turns away both ends.
    return size_t(machineIndex) < winInfoGroupList.size() ? &winInfoGroupList[size_t(machineIndex)] : nullptr;
}

int32 SpinResult::GetWinInfoCount(int32 machineIndex) const {
    const WinInfoGroup* group = GetWinInfoGroup(machineIndex);
    return group ? int32(group->winInfoList.size()) : 0;
}

WinInfo* SpinResult::GetWinInfo(int32 machineIndex, int32 index) const {
    const bool exists = index >= 0 && index < GetWinInfoCount(machineIndex);
    return exists ? winInfoGroupList[size_t(machineIndex)].winInfoList[size_t(index)] : nullptr;
}

WinInfo* SpinResult::GetWinInfoFromAllMachines(int32 index) const {
    return size_t(index) < totalWinInfoList.size() ? totalWinInfoList[size_t(index)] : nullptr;
}

WinInfo* SpinResult::GetFeatureWinInfo(int32 featureID) const {
    const auto wins = featureWinInfoList.find(featureID);
    // AddWin makes a feature's entry together with its first win, so front() has something to
    // return.
    return wins == featureWinInfoList.end() ? nullptr : wins->second.front();
}

std::vector<WinInfo*> SpinResult::GetFeatureWinInfoList(int32 featureID) const {
    const auto wins = featureWinInfoList.find(featureID);
    return wins == featureWinInfoList.end() ? std::vector<WinInfo*>() : wins->second;
}

ReelStopInfo SpinResult::GetStopInfo(int32 reelIndex, int32 machineIndex) const {
    for (const ReelStopInfo& stop : ReelStopInfoList)
        if (stop.reelIndex == reelIndex && stop.machineIndex == machineIndex) return stop;
    return {};
}

// Replaces what is already listed for this reel and machine; a pair without an entry changes
// nothing.
void SpinResult::SetStopInfo(const ReelStopInfo& stopInfo) {
    for (ReelStopInfo& stop : ReelStopInfoList)
        if (stop.reelIndex == stopInfo.reelIndex && stop.machineIndex == stopInfo.machineIndex)
            stop = stopInfo;
}

}  // namespace slots
