#pragma once

#include <deque>
#include <map>
#include <string>
#include <vector>

#include "slots/framework/base/records.h"
#include "slots/framework/base/types.h"

namespace slots {

// One win of a spin.
struct WinInfo {
    int32 paylineIndex = 0;                              // -1: no line
    std::vector<std::vector<int32>> hitSymbolPositions;  // main rows of each reel, from the bottom
    int64 oriPos = 0;                                    // the server's mask
    int32 paylineHitLength = 0;                          // in cells
    int64 oriCoins = 0;                                  // before multipliers
    int64 winCoins = 0;
    int32 multiply = 0;
    int32 jackpot = -1;
    int32 feature = 0;  // 0: an ordinary win
    bool reversePayline = false;
    std::map<std::string, int32> hitSymbolIdList;  // how many cells show each symbol

    void Clear();
};

// The wins of one of the machine's grids.
struct WinInfoGroup {
    std::vector<WinInfo*> winInfoList;
    int32 highestPaylineIndex = -1;
    int32 lowestPaylineIndex = -1;
};

// What the machine reads from a spin's record: its wins with their cells, and the amounts that decide how
// they are shown. Wins are reused: each is valid until the next record.
class SpinResult {
public:
    explicit SpinResult(JackpotWinType jackpotWinType) : JackpotWinType(jackpotWinType) {}
    SpinResult(const SpinResult&) = delete;

    void SetData(const SpinData& spinData, int64 currentTotalBet, int32 machineCount, int32 reelColumn,
                 int32 reelRow, bool includeFeature);
    void Clear();
    // Once more from the present wins, for a machine that has changed them.
    void UpdateWin(int64 currentTotalBet);
    void SetupWinGrade(int64 currentTotalBet);
    const SpinData& GetData() const { return data; }

    // Null, or 0, for what isn't there.
    int32 GetWinInfoCount(int32 machineIndex) const;
    WinInfo* GetWinInfo(int32 machineIndex, int32 index) const;
    const WinInfoGroup* GetWinInfoGroup(int32 machineIndex) const;
    int32 GetWinInfoCountOfAllMachines() const { return int32(totalWinInfoList.size()); }
    WinInfo* GetWinInfoFromAllMachines(int32 index) const;
    int32 GetFeatureWinInfoCount() const { return int32(featureWinInfoList.size()); }
    WinInfo* GetFeatureWinInfo(int32 featureID) const;
    std::vector<WinInfo*> GetFeatureWinInfoList(int32 featureID) const;
    // The cells of a mask, for wins that a machine makes itself.
    void SetHitSymbols(WinInfo& winInfo, int64 pos, int32 reelColumn, int32 reelRow) const;

    void AddStopInfo(const ReelStopInfo& stopInfo) { ReelStopInfoList.push_back(stopInfo); }
    ReelStopInfo GetStopInfo(int32 reelIndex, int32 machineIndex) const;
    void SetStopInfo(const ReelStopInfo& stopInfo);

    bool IsBigWin() const { return WinGrade >= slots::WinGrade::Big; }
    bool IsMiniWin() const { return WinGrade == slots::WinGrade::Mini; }
    // Also before the first spin, so that the first amounts count as a reset.
    bool IsJackpot() const { return JackpotGrade >= 0; }

    int64 WinCoinsTotal = 0;          // less what the highest win cuts off
    int64 WinCoinsTotalOriginal = 0;  // before multipliers
    int64 WinCoinsHit = 0;            // of lines; the grade is taken from it
    int64 WinCoinsHitOriginal = 0;
    int64 WinCoinsJackpot = 0;
    int64 WinCoinsFeature = 0;
    slots::WinGrade WinGrade = slots::WinGrade::None;
    const slots::JackpotWinType JackpotWinType;
    int32 JackpotGrade = 0;
    int64 WinPearlTotal = 0, WinTicketTotal = 0;
    int32 AllWinsMultiplay = 0;
    std::vector<ReelStopInfo> ReelStopInfoList;  // filled by the machine
    std::map<int32, std::vector<WinInfo*>> featureWinInfoList;
    std::vector<WinInfo*> totalWinInfoList;
    int64 earn = 0;  // the server's total
    int64 UpdatedCount = 0;
    bool includeFeatureToLineWin = false;

private:
    WinInfo& TakeWinInfo();
    void AddWin(WinInfoGroup& group, const Pay& pay, int32 reelColumn, int32 reelRow);
    void SetupWinCoins();

    SpinData data;
    std::vector<WinInfoGroup> winInfoGroupList;
    std::deque<WinInfo> winInfoPool;  // the first ones are in use
    size_t winInfosInUse = 0;
};

}  // namespace slots
