#pragma once

#include "slots/framework/info/slot_machine_info.h"

namespace slots::machine1052 {

ENUM(FeatureKind, int,
     Normal = 0,     // base game
     Link = 1,       // respins that began in the base game or in free spins
     Free = 2,       // free spins
     Wheel = 3,      // the wheel before high tide
     SuperLink = 4,  // respins at high tide
     SuperFree = 5,  // high tide: free spins with a fourth row
     None = 6)

// What the server says of a cell. A pay value below 0 is a jackpot from the grand one down, or a wheel.
struct RespinInfo {
    static constexpr int64 kWheel = -6;

    int32 BedgeCount = 0;  // spins for which a coin of the base game stays
    int64 PayValue = 0;    // 0: no coin
    int64 JackpotValue = 0;
    int64 WheelValue = 0;  // what the wheel shows at last: an amount, or a jackpot

    bool IsWheel() const { return PayValue == kWheel; }
    static int32 GradeOf(int64 value) { return int32(-value - 1); }
};

// High Tide's state on the server. Cells are the server's: row by row, from the top left.
class SlotMachineInfo1052 : public SlotMachineInfo {
public:
    using SlotMachineInfo::SetData;
    using SlotMachineInfo::SlotMachineInfo;

    void SetData(const SpinData& spinData, int32 machineCount, int32 reelColumn, int32 reelRow,
                 bool includeFeatureToLineWin) override;
    void SetExtras(const packets::Extras& data) override;
    void SetLinkRespin(int32 respinCount, int32 respinRemainCount) override;
    void SetJackpotCoins(const std::vector<int64>& jackpots, const std::vector<int64>& averageJackpots,
                         const SpinResult* result) override;

    RespinInfo GetRespinInfo(int32 cell) const;
    // The base game's board, for when a feature has ended. Empty: it is as it was.
    std::vector<int32> RestoreSymbols() const;
    int64 GetJackpotCoins(int32 grade, int64 won) const { return won != 0 ? won : ShownJackpot(grade); }

    // --- The tide, which wilds raise
    bool IsBonusPointIncreased() const { return PrevBonusPoint < CurrentBonusPoint; }
    bool IsSuperFreeFeature() const;  // it is high
    void ClearBonusPoints();
    int64 PrevBonusPoint = -1, CurrentBonusPoint = 0, SuperFreeBonusPoint = 0;
    int32 WheelInnerIndex = -1, WheelOuterIndex = -1;  // how many spins, and which wilds. -1: none
    const std::vector<SymbolPosition>& GetCurrentWedgeInfo() const;
    static const std::vector<SymbolPosition>& GetWedgeInfo(int32 outerIndex);
    bool IsWedge(SymbolPosition cell) const;
    int64 AvarageBet = 0;  // at which high tide is played

    // A coin on every cell: the link's result is in the spin that filled the board.
    bool IsFixedLink = false;
    void OnEndFixedLink();  // as if its last respin had come
    void OnInitFixedLink();

    FeatureKind currentFeature = FeatureKind::Normal;  // the machine's

private:
    bool IsBoardFull() const;
    int64 ShownJackpot(int32 grade) const;

    bool isSpinResult = false;
};

}  // namespace slots::machine1052
